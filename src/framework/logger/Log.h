// The game's log: the last lines in memory, and on the screen for testers.
//
//   Log::fatal(this, "no texture named", name);      // F>9:5:7:42[QuestWindow]:no texture named,x
#pragma once

#include <string>
#include <typeinfo>
#include <vector>

#include "platform/core/Report.h"
#include "platform/core/Scope.h"
#include "platform/data/Numbers.h"
#include "platform/display/Geometry.h"

enum class LogLevel { Log, Debug, Warn, Error, Fatal };

class Log {
 public:
  enum class Trace { Off, Terminal };  // where lines go besides

  // From now on lines are kept, and so are errors that nobody caught; those are told to the
  // function too.
  static void initialize(Trace trace = Trace::Off,
                         std::function<void(const std::string& message)> onError = nullptr);

  template <typename Source, typename... Parts>
  static void log(const Source& source, const Parts&... parts) {
    write(LogLevel::Log, nameOf(source), {partOf(parts)...});
  }
  template <typename Source, typename... Parts>
  static void debug(const Source& source, const Parts&... parts) {
    write(LogLevel::Debug, nameOf(source), {partOf(parts)...});
  }
  template <typename Source, typename... Parts>
  static void warn(const Source& source, const Parts&... parts) {
    write(LogLevel::Warn, nameOf(source), {partOf(parts)...});
  }
  template <typename Source, typename... Parts>
  static void error(const Source& source, const Parts&... parts) {
    write(LogLevel::Error, nameOf(source), {partOf(parts)...});
  }
  template <typename Source, typename... Parts>
  static void fatal(const Source& source, const Parts&... parts) {
    write(LogLevel::Fatal, nameOf(source), {partOf(parts)...});
  }

  static const std::vector<std::string>& getAllLogs() { return lines_; }
  static void clear() { lines_.clear(); }
  static int maxCount() { return maxCount_; }
  static void setMaxCount(int count) { maxCount_ = count; }

  // The console on the screen. Until it is first switched on, only fatal lines are kept.
  static bool showLog();
  static void setShowLog(bool shown);
  static void showLogAt(float scale = 1, Point position = {});

  static void keepAll() { keepsAll_ = true; }  // lines of every level, without the console
  static Callbacks<LogLevel, std::string>& written();

 private:
  static std::string nameOf(std::nullptr_t) { return {}; }
  template <typename Source>
  static std::string nameOf(const Source& source) {
    if constexpr (std::is_pointer_v<Source>) {
      return source ? className(typeid(*source)) : std::string();
    } else {
      return textOf(source);
    }
  }
  // A list gives its elements.
  template <typename Part>
  static std::string partOf(const Part& part) {
    if constexpr (requires { textOf(part); }) {
      return textOf(part);
    } else {
      std::string text;
      for (const auto& item : part) text += partOf(item) + ",";
      return text.substr(0, text.rfind(','));
    }
  }
  static std::string className(const std::type_info& type);
  static void write(LogLevel level, const std::string& source,
                    const std::vector<std::string>& parts);
  static void report(Severity severity, const std::string& source, const std::string& text);

  static inline std::vector<std::string> lines_;
  static inline std::function<void(const std::string&)> onError_;
  static inline int maxCount_ = 200;
  static inline bool works_ = false, keepsAll_ = false;
  static inline Trace trace_ = Trace::Off;
};
