// Where the device layer says what went wrong. The game's log takes the place of the console.
#pragma once

#include <functional>
#include <string_view>

enum class Severity { Debug, Warning, Error, Fatal };

using Reporter = std::function<void(Severity, std::string_view source, std::string_view text)>;

void setReporter(Reporter reporter);
void report(Severity severity, std::string_view source, std::string_view text);

// Runs what the loop calls: a mistake is written down, and the game goes on.
void guarded(const std::function<void()>& call);
