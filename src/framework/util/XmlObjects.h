// XML documents as plain objects, for configuration that is read by names.
#pragma once

#include <nlohmann/json.hpp>
#include <string>
#include <vector>

namespace XML2Object {

// Whether names tell their namespace, as in "http://x::name", or elements are in none.
enum class Namespaces { Told, Ignored };

// One member, named like the root. Every value is a text; an element's own text is its member
// `value`; a name that stands several times is a list. Nothing for a broken document.
nlohmann::json to(const std::string& xml, Namespaces namespaces = Namespaces::Told);

}  // namespace XML2Object

// The root's own value, with numbers and truth values where a text reads as one. The named children
// are always lists. A text with attributes has it as the member `value`.
nlohmann::json XmlToObject(const std::string& xml, const std::vector<std::string>& listNames = {});
