#include "platform/core/Report.h"

#include <cstdio>
#include <exception>
#include <utility>

#include "platform/core/Scope.h"

namespace {

Reporter& reporter() {
  static Reporter reporter = [](Severity severity, std::string_view source, std::string_view text) {
    const char* const names[] = {"debug", "warning", "error", "FATAL"};
    std::fprintf(stderr, "%s [%.*s] %.*s\n", names[static_cast<int>(severity)],
                 static_cast<int>(source.size()), source.data(), static_cast<int>(text.size()),
                 text.data());
  };
  return reporter;
}

}  // namespace

void setReporter(Reporter next) { reporter() = std::move(next); }

void report(Severity severity, std::string_view source, std::string_view text) {
  const Reporter present = reporter();  // it may be replaced while it writes
  present(severity, source, text);
}

void guarded(const std::function<void()>& call) {
  const Dispatch dispatch;
  try {
    call();
  } catch (const std::exception& error) {
    report(Severity::Fatal, "System", error.what());
  } catch (...) {
    report(Severity::Fatal, "System", "unknown error");
  }
}
