/*
 * Passes calls by name to one function that plays the vendors, and holds what came back: answers
 * by kit and function, and listeners for news. All of it shares one state. A kit gets into the
 * missing set through a call without vendors or through setMissing, and then its calls return
 * false until setVendors starts afresh.
 */
#include "platform/device/Kits.h"

#include <map>
#include <set>

#include "platform/core/Report.h"

namespace {

struct State {
  Kits::Vendors vendors;
  std::set<std::string> missing;
  std::map<std::pair<std::string, std::string>, std::string> answers;
  Callbacks<Kits::News> news;
  Callbacks<std::vector<std::string>> invoked;
};

State& state() {
  // Made at first use and never destroyed, so code that still runs while the program exits can use
  // it.
  static auto& state = *new State;
  return state;
}

// Once, so that whoever looks learns why an edition can't sign in.
bool noteMissing(const std::string& kit) {
  if (!state().missing.insert(kit).second) return false;
  report(Severity::Error, "Kits", "this edition has no kit " + kit);
  return true;
}

}  // namespace

bool Kits::call(const std::string& kit, const std::string& function, const Json& arguments) {
  // Without vendors the kit is now in the missing set, so the next line returns before an empty
  // function is called, which would throw.
  if (!state().vendors) noteMissing(kit);
  if (state().missing.contains(kit)) return false;
  state().vendors(kit, function, arguments);
  return true;
}

std::string Kits::ask(const std::string& kit, const std::string& function) {
  const auto known = state().answers.find({kit, function});
  return known == state().answers.end() ? "" : known->second;
}

Callbacks<Kits::News>& Kits::news() { return state().news; }
Callbacks<std::vector<std::string>>& Kits::invoked() { return state().invoked; }

void Kits::setVendors(Vendors vendors) {
  state().vendors = std::move(vendors);
  // Answers set before this are lost, so set them after the vendors. Listeners stay.
  state().missing.clear();
  state().answers.clear();
}

void Kits::tell(const News& news) { state().news.call(news); }

void Kits::setAnswer(const std::string& kit, const std::string& function, std::string answer) {
  state().answers[{kit, function}] = std::move(answer);
}

void Kits::setMissing(const std::string& kit) {
  // No news for a kit that an earlier call has already noted as missing.
  if (noteMissing(kit)) tell({kit, MISSING, ""});
}
