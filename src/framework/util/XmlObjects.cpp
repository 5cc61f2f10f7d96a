#include "framework/util/XmlObjects.h"

#include <cmath>

#include "platform/data/Numbers.h"
#include "platform/data/Xml.h"

using nlohmann::json;

namespace {

void append(json& owner, const std::string& name, json value) {
  json& member = owner[name];
  if (member.is_array()) {
    member.push_back(std::move(value));
  } else if (member.is_null()) {
    member = std::move(value);
  } else {
    member = json::array({member, std::move(value)});
  }
}

json membersOf(const Xml& element) {
  if (element.attributes.empty() && element.children.empty()) return "";
  json value = json::object();
  for (const auto& [name, text] : element.attributes) value[name] = text;
  if (element.children.empty() && !value.contains("value")) value["value"] = "";
  for (const Xml& child : element.children) {
    if (child.isText()) {
      value["value"] = child.text;
    } else {
      append(value, child.name, membersOf(child));
    }
  }
  return value;
}

json simpleType(const std::string& text) {
  if (text == "NaN") return std::nan("");
  if (text == "true" || text == "false") return text == "true";
  if (text == "null" || text == "undefined") return nullptr;
  const double number = realOf(text);
  if (std::isnan(number)) return text;
  if (textOf(number) != text) return "";
  return number == std::floor(number) && std::abs(number) < 1e15
             ? json(static_cast<std::int64_t>(number))
             : json(number);
}

std::string localName(const std::string& name) { return name.substr(name.find(':') + 1); }

json valueOf(const Xml& element, const std::vector<std::string>& listNames) {
  json value;
  const auto isElement = [](const Xml& child) { return !child.isText(); };
  const bool hasElements = std::ranges::any_of(element.children, isElement);
  const bool hasText = !element.children.empty() && !hasElements;
  if (hasText) value = simpleType(element.text);
  for (const Xml& child : element.children) {
    if (!hasElements || child.isText()) continue;
    const std::string name = localName(child.name);
    const bool isList = std::ranges::count(listNames, name) > 0;
    json converted = valueOf(child, listNames);
    if (isList && !value.contains(name)) value[name] = json::array();
    append(value, name, std::move(converted));
  }
  for (const auto& [name, text] : element.attributes) {
    if (!value.is_object()) value = hasText ? json{{"value", value}} : json::object();
    value[localName(name)] = simpleType(text);
  }
  return value;
}

}  // namespace

json XML2Object::to(const std::string& xml) {
  const auto root = Xml::read(xml);
  return root ? json{{root->name, membersOf(*root)}} : json();
}

json XmlToObject(const std::string& xml, const std::vector<std::string>& listNames) {
  const auto root = Xml::read(xml);
  if (!root) return nullptr;
  json value = valueOf(*root, listNames);
  if (value.is_object()) value["name"] = localName(root->name);
  return value;
}
