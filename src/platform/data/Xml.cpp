#include "platform/data/Xml.h"

#include <pugixml.hpp>
#include <sstream>

#include "platform/core/Report.h"
#include "platform/data/Text.h"

namespace {

constexpr int DEEPEST = 64;

bool take(const pugi::xml_node& node, Xml& xml, int depth) {
  if (depth > DEEPEST) return false;
  xml.name = node.name();
  for (const pugi::xml_attribute attribute : node.attributes()) {
    xml.attributes.emplace_back(attribute.name(), attribute.value());
  }
  for (const pugi::xml_node child : node.children()) {
    const bool isText = child.type() == pugi::node_pcdata || child.type() == pugi::node_cdata;
    if (isText) {
      const std::string text(trimmed(child.value()));
      if (text.empty()) continue;
      xml.text += text;
      xml.children.push_back({{}, text, {}, {}});
    } else if (child.type() == pugi::node_element) {
      if (!take(child, xml.children.emplace_back(), depth + 1)) return false;
    }
  }
  return true;
}

void put(const Xml& xml, pugi::xml_node parent) {
  if (xml.isText()) {
    parent.append_child(pugi::node_pcdata).set_value(xml.text.c_str());
    return;
  }
  pugi::xml_node node = parent.append_child(xml.name.c_str());
  for (const auto& [name, value] : xml.attributes) {
    node.append_attribute(name.c_str()).set_value(value.c_str());
  }
  for (const Xml& child : xml.children) put(child, node);
}

}  // namespace

std::optional<Xml> Xml::read(std::string_view markup) {
  pugi::xml_document document;
  const auto result = document.load_buffer(markup.data(), markup.size(),
                                           pugi::parse_default | pugi::parse_ws_pcdata_single);
  Xml root;
  if (result && document.document_element() && take(document.document_element(), root, 0))
    return root;
  report(Severity::Warning, "Xml", std::string("a broken document: ") + result.description());
  return std::nullopt;
}

std::string Xml::markup() const {
  pugi::xml_document document;
  put(*this, document);
  std::ostringstream out;
  document.save(out, "  ", pugi::format_indent | pugi::format_no_declaration);
  return out.str();
}

const Xml* Xml::child(std::string_view wanted) const {
  const auto found = std::ranges::find(children, wanted, &Xml::name);
  return found == children.end() ? nullptr : &*found;
}

std::vector<const Xml*> Xml::all(std::string_view wanted) const {
  std::vector<const Xml*> found;
  for (const Xml& child : children) {
    if (child.name == wanted) found.push_back(&child);
  }
  return found;
}

const std::string* Xml::find(std::string_view wanted) const {
  for (const auto& [key, value] : attributes) {
    if (key == wanted) return &value;
  }
  return nullptr;
}

std::string Xml::attribute(std::string_view wanted, const std::string& otherwise) const {
  const std::string* value = find(wanted);
  return value ? *value : otherwise;
}

std::string Xml::childText(std::string_view wanted) const {
  const Xml* found = child(wanted);
  return found ? found->text : "";
}
