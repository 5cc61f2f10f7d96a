#include "framework/logger/Log.h"

#include <cxxabi.h>

#include <cstdio>
#include <ctime>
#include <thread>

#include "platform/core/Loop.h"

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

void Log::initialize(Trace trace, std::function<void(const std::string&)> onError) {
  if (std::exchange(works_, true)) return;
  trace_ = trace;
  onError_ = std::move(onError);
  setReporter([loop = std::this_thread::get_id()](Severity severity, std::string_view source,
                                                  std::string_view text) {
    const auto take = [severity, source = std::string(source), text = std::string(text)] {
      report(severity, source, text);
    };
    if (std::this_thread::get_id() == loop) return take();
    Loop::post(take);  // loads have threads of their own
  });
}

void Log::report(Severity severity, const std::string& source, const std::string& text) {
  constexpr LogLevel LEVELS[] = {LogLevel::Debug, LogLevel::Warn, LogLevel::Error, LogLevel::Fatal};
  const bool uncaught = severity == Severity::Fatal && source == "System";
  if (!uncaught) return write(LEVELS[static_cast<int>(severity)], source, {text});
  write(LogLevel::Fatal, {}, {source, text});
  const auto tell = std::exchange(onError_, nullptr);  // not of its own errors
  if (tell) guarded([&] { tell(text); });
  onError_ = tell;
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
  result.resize(std::min(result.size(), result.find('<')));
  return result.substr(result.rfind(':') + 1);
}

void Log::write(LogLevel level, const std::string& source, const std::vector<std::string>& parts) {
  std::string message;
  for (const std::string& part : parts) message += (&part == &parts[0] ? "" : ",") + part;
  const std::string line = std::string{MARKS[static_cast<int>(level)], '>'} + localTime() +
                           (source.empty() ? "" : "[" + source + "]:") + message;
  const bool isKept = works_ && (level == LogLevel::Fatal || keepsAll_);
  if (!works_ || (isKept && trace_ == Trace::Terminal)) std::fprintf(stderr, "%s\n", line.c_str());
  if (!isKept) return;
  lines_.push_back(line);
  if (static_cast<int>(lines_.size()) > maxCount_) lines_.erase(lines_.begin());
  written().call(level, line);
}
