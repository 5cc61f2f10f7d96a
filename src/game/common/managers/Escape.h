// What the escape key takes off the screen, one thing at a time. Each says whether there was any.
#pragma once

#include <functional>

#include "platform/control/Button.h"

bool closeTip();        // a menu or a text that a touch has opened
bool refuseQuestion();  // or closes what only tells something
bool closePanel();
bool closeTopWindow();  // by its close button, if the player could press that

// For what has no close button, while the player could touch it.
void escapeCloses(Scope& scope, const Node& panel, std::function<void()> close);
void escapePresses(Button& wayOut);
