#include "framework/logger/Log.h"

#include <cxxabi.h>

#include <cstdio>
#include <ctime>

#include "platform/core/Loop.h"
#include "platform/core/Report.h"

namespace {

constexpr char MARKS[] = "LDWEF";

std::string localTime() {
  const std::int64_t date = Loop::date();
  const std::time_t seconds = date / 1000;
  std::tm time{};
  localtime_r(&seconds, &time);
  return std::to_string(time.tm_hour) + ":" + std::to_string(time.tm_min) + ":" +
         std::to_string(time.tm_sec) + ":" + std::to_string(date % 1000);
}

}  // namespace

void Log::initialize(std::function<void(const std::string&)> onError) {
  if (std::exchange(works_, true)) return;
  lines_.clear();
  setReporter([onError](Severity severity, std::string_view source, std::string_view text) {
    constexpr LogLevel LEVELS[] = {LogLevel::Debug, LogLevel::Warn, LogLevel::Error,
                                   LogLevel::Fatal};
    const bool uncaught = severity == Severity::Fatal && source == "System";
    const std::string message(text);
    if (!uncaught) return write(LEVELS[static_cast<int>(severity)], std::string(source), {message});
    write(LogLevel::Fatal, {}, {"System", message});
    if (onError) onError(message);
  });
}

Callbacks<LogLevel, std::string>& Log::written() {
  static auto& listeners = *new Callbacks<LogLevel, std::string>;
  return listeners;
}

std::string Log::className(const std::type_info& type) {
  int status = 0;
  char* name = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
  std::string result = name ? name : type.name();
  std::free(name);
  return result.substr(result.rfind(':') + 1);
}

void Log::write(LogLevel level, const std::string& source, const std::vector<std::string>& parts) {
  std::string message;
  for (const std::string& part : parts) message += (&part == &parts[0] ? "" : ",") + part;
  const std::string line = std::string{MARKS[static_cast<int>(level)], '>'} + localTime() +
                           (source.empty() ? "" : "[" + source + "]:") + message;
  if (trace_ || !works_) std::fprintf(stderr, "%s\n", line.c_str());
  if (!works_ || (level != LogLevel::Fatal && !keepsAll_)) return;
  lines_.push_back(line);
  if (static_cast<int>(lines_.size()) > maxCount_) lines_.erase(lines_.begin());
  written().call(level, line);
}
