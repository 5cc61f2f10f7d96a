#include "Script.h"

#include <filesystem>
#include <fstream>

namespace {

Json looked(const Json& in, const std::string& path) {
  const Json::json_pointer place("/" + path);
  return in.contains(place) ? in[place] : Json();
}

std::string translated(std::string text, bool isChinese, const std::string& web) {
  for (std::size_t at = 0; (at = text.find("{web}", at)) != text.npos;) text.replace(at, 5, web);
  for (std::size_t from = 0; (from = text.find('[', from)) != text.npos;) {
    const std::size_t bar = text.find('|', from), end = text.find(']', from);
    if (end == text.npos) break;
    if (bar >= end) {
      from = end;
      continue;
    }
    const std::string word =
        isChinese ? text.substr(from + 1, bar - from - 1) : text.substr(bar + 1, end - bar - 1);
    text.replace(from, end + 1 - from, word);
    from += word.size();
  }
  return text;
}

template <typename Change>
Json each(const Json& value, Change change) {
  Json changed = value;
  for (Json& part : changed) part = change(part);
  return changed;
}

}  // namespace

Script::Script(const std::string& folder) {
  for (const auto& entry : std::filesystem::directory_iterator(folder)) {
    if (entry.path().extension() != ".json") continue;
    std::ifstream file(entry.path());
    const std::string name = entry.path().stem();
    tables_[name] = Json::parse(file, nullptr, true, true);
    if (name.starts_with("answers")) answers_.update(tables_[name]);
  }
}

const Json* Script::answer(const std::string& request, const Json& asked) const {
  const auto found = answers_.find(request);
  if (found == answers_.end()) return nullptr;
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

Json Script::inLanguage(const Json& value, bool isChinese, const std::string& web) {
  if (value.is_structured())
    return each(value, [&](const Json& part) { return inLanguage(part, isChinese, web); });
  if (!value.is_string()) return value;
  return translated(value.get<std::string>(), isChinese, web);
}
