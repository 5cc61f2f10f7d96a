#include "Script.h"

#include <filesystem>
#include <fstream>
#include <set>
#include <stdexcept>

#include "Encoding.h"
#include "platform/text/Language.h"

namespace {

Json looked(const Json& in, const std::string& path) {
  const Json::json_pointer place("/" + path);
  return in.contains(place) ? in[place] : Json();
}

constexpr std::string_view MARKS = "[|]{", HIDDEN = "\1\2\3\4";

std::string exchanged(std::string text, std::string_view from, std::string_view to) {
  for (char& each : text) {
    if (const auto at = from.find(each); at != from.npos) each = to[at];
  }
  return text;
}

std::string translated(std::string text, std::string_view language, const std::string& web) {
  for (std::size_t at = 0; (at = text.find("{web}", at)) != text.npos;) text.replace(at, 5, web);
  return exchanged(inLanguage(text, language), HIDDEN, MARKS);
}

template <typename Change>
Json each(const Json& value, Change change) {
  Json changed = value;
  for (Json& part : changed) part = change(part);
  return changed;
}

Json read(const std::string& path) {
  std::ifstream file(path);
  try {
    return Json::parse(file, nullptr, true, true);
  } catch (const std::exception& error) {
    throw std::runtime_error(path + ": " + error.what());
  }
}

// Lists grow and objects gain keys; nobody changes what another file says.
void join(Json& whole, const Json& part, const std::string& where) {
  if (whole.is_null()) {
    whole = part;
  } else if (whole.is_array() && part.is_array()) {
    whole.insert(whole.end(), part.begin(), part.end());
  } else if (whole.is_object() && part.is_object()) {
    for (const auto& [key, value] : part.items()) join(whole[key], value, where + "/" + key);
  } else {
    throw std::runtime_error(where + " is said by another file as well");
  }
}

void refuseTwins(const Json& answers, const Json& more) {
  for (const auto& [request, answer] : more.items()) {
    if (answers.contains(request)) throw std::runtime_error("two answers to " + request);
  }
}

}  // namespace

Script::Script(const std::string& folder) {
  std::set<std::string> names;  // in their order, "role" before "role-shops"
  for (const auto& entry : std::filesystem::directory_iterator(folder)) {
    const std::string name = entry.path().stem();
    if (entry.path().extension() == ".json") names.insert(name);
    if (entry.path().extension() != ".png") continue;
    std::ifstream file(entry.path(), std::ios::binary);
    tables_[name.substr(0, name.find('-'))][name] = base64({std::istreambuf_iterator(file), {}});
  }
  for (const std::string& name : names) {
    const Json part = read(folder + "/" + name + ".json");
    Json& whole = tables_[name.substr(0, name.find('-'))];
    if (name.starts_with("answers")) refuseTwins(whole, part);
    join(whole, part, name);
  }
}

const Json* Script::answer(const std::string& request, const Json& asked) const {
  const Json& answers = table("answers");
  const auto found = answers.find(request);
  if (found == answers.end()) return nullptr;
  if (found->is_array()) return &*found;
  const Json& by = asked.at(found->at("by").get<std::string>());
  const std::string chosen = by.is_string() ? by.get<std::string>() : by.dump();
  return &(found->contains(chosen) ? (*found)[chosen] : found->at("else"));
}

Json Script::fill(const Json& form, const Json& asked, const Json& role) {
  if (form.is_structured())
    return each(form, [&](const Json& part) { return fill(part, asked, role); });
  if (!form.is_string()) return form;
  const auto& text = form.get_ref<const std::string&>();
  if (text.starts_with('$')) return looked(asked, text.substr(1));
  if (text.starts_with('@')) return looked(role, text.substr(1));
  return form;
}

Json Script::asWritten(const Json& value) {
  if (value.is_structured()) return each(value, &Script::asWritten);
  return value.is_string() ? Json(exchanged(value, MARKS, HIDDEN)) : value;
}

Json Script::inLanguage(const Json& value, std::string_view language, const std::string& web) {
  if (value.is_structured())
    return each(value, [&](const Json& part) { return inLanguage(part, language, web); });
  if (!value.is_string()) return value;
  return translated(value.get<std::string>(), language, web);
}
