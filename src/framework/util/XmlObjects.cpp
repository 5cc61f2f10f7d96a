/*
 * Turns an XML document into JSON in two different shapes. Both ways parse it with read, which
 * also settles the namespaces through resolve, and then walk the tree recursively. XML2Object::to
 * goes through membersOf and keeps texts as texts, while XmlToObject goes through valueOf and
 * simpleType and gives typed values. Both use append to gather repeated names into a list, and
 * both give null if parsing fails.
 */
#include "framework/util/XmlObjects.h"

#include <cmath>

#include "platform/data/Numbers.h"
#include "platform/data/Xml.h"

using nlohmann::json;

namespace {

using XML2Object::Namespaces;
using Addresses = std::map<std::string, std::string>;  // of namespaces, by their prefixes

// Without a colon rfind gives npos, and npos + 1 is 0, so the whole name stays.
std::string localName(const std::string& name) { return name.substr(name.rfind(':') + 1); }

std::string wholeName(const std::string& name, const Addresses& known) {
  const std::size_t colon = name.find(':');
  const auto space = known.find(colon == name.npos ? "" : name.substr(0, colon));
  const bool isInNone = space == known.end() || space->second.empty();
  return isInNone ? name : space->second + "::" + localName(name);
}

// Puts addresses in the place of prefixes. What declares a prefix is no attribute.
void resolve(Xml& element, Namespaces namespaces, Addresses known) {
  // Declarations are taken out first, since one may stand behind the attribute that uses it.
  // `known` is a copy, so they hold for this element and what is inside it, not for its siblings.
  std::erase_if(element.attributes, [&known](const auto& attribute) {
    const auto& [name, address] = attribute;
    if (name != "xmlns" && !name.starts_with("xmlns:")) return false;
    known[name == "xmlns" ? "" : localName(name)] = address;
    return true;
  });
  for (auto& [name, text] : element.attributes) {
    // By the XML rules a default namespace doesn't reach attributes without a prefix, so those are
    // left alone.
    if (name.find(':') != name.npos) name = wholeName(name, known);
  }
  const bool isTold = namespaces == Namespaces::Told;
  element.name = isTold ? wholeName(element.name, known) : localName(element.name);
  for (Xml& child : element.children) {
    if (!child.isText()) resolve(child, namespaces, known);
  }
}

std::optional<Xml> read(const std::string& xml, Namespaces namespaces) {
  auto root = Xml::read(xml);
  // The prefix xml is bound by the standard and needs no declaration.
  if (root) resolve(*root, namespaces, {{"xml", "http://www.w3.org/XML/1998/namespace"}});
  return root;
}

// The first value stands alone, the second turns the member into a list of two, and later ones are
// added to it.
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

// An element with nothing in it is "", but <a>x</a> is an object whose `value` is "x". A child
// named like an attribute joins it in a list, with the attribute's text first.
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
  // Needs its own test, because below a NaN means that the text is no number.
  if (text == "NaN") return std::nan("");
  if (text == "true" || text == "false") return text == "true";
  if (text == "null" || text == "undefined") return nullptr;
  const double number = realOf(text);
  if (std::isnan(number)) return text;
  if (textOf(number) != text) return "";
  // Whole numbers below 1e15 become integers, so 12 isn't kept as a double. Up to there a double
  // is exact and the cast can't overflow.
  return number == std::floor(number) && std::abs(number) < 1e15
             ? json(static_cast<std::int64_t>(number))
             : json(number);
}

json valueOf(const Xml& element, const std::vector<std::string>& listNames) {
  json value;
  const auto isElement = [](const Xml& child) { return !child.isText(); };
  const bool hasElements = std::ranges::any_of(element.children, isElement);
  const bool hasText = !element.children.empty() && !hasElements;
  if (hasText) value = simpleType(element.text);
  for (const Xml& child : element.children) {
    // Beside child elements, loose text is dropped.
    if (!hasElements || child.isText()) continue;
    const bool isList = std::ranges::count(listNames, child.name) > 0;
    json converted = valueOf(child, listNames);
    // The empty list makes append add to it, so a listed name is a list even if it stands once.
    if (isList && !value.contains(child.name)) value[child.name] = json::array();
    append(value, child.name, std::move(converted));
  }
  for (const auto& [name, text] : element.attributes) {
    // Attributes need an object to stand in, so the text moves into `value` untyped: <a
    // x="1">5</a> gives "5" for `value` and 1 for x.
    if (!value.is_object() && hasText) value = {{"value", value == "" ? "" : element.text}};
    value[localName(name)] = simpleType(text);
  }
  return value;
}

}  // namespace

json XML2Object::to(const std::string& xml, Namespaces namespaces) {
  const auto root = read(xml, namespaces);
  return root ? json{{root->name, membersOf(*root)}} : json();
}

json XmlToObject(const std::string& xml, const std::vector<std::string>& listNames) {
  const auto root = read(xml, Namespaces::Ignored);
  if (!root) return nullptr;
  json value = valueOf(*root, listNames);
  // Set last, so it replaces an attribute or child called name. A root that is plain text stays a
  // bare value.
  if (value.is_object()) value["name"] = root->name;
  return value;
}
