// What comes by itself never takes away what the player is doing. It waits here until he has seen
// the battle's result, closed the line-up, sent the line or answered the question, and looked at
// what he has just opened or won; then one comes after the other.
//
//   whenAtLeisure([] { WindowManager::showWindow(WindowType::WINDOW_CROSS_REWARD); });
#pragma once

#include <functional>

#include "platform/core/Scope.h"

void watchPlayer();   // from now on it knows what he has just opened
bool isPlayerBusy();  // with what nothing may cover or close

// At once, if nothing keeps him. What a lost link finds waiting never comes.
void whenAnswered(std::function<void()> come);            // a question refuses the one before it
void whenFree(Scope& scope, std::function<void()> come);  // whatever he looks at
void whenAtLeisure(Scope& scope, std::function<void()> come);
void whenAtLeisure(std::function<void()> come);
