// What Pango is to heed in one text. Those that are added later win.
#pragma once

#include <pango/pango.h>

#include "platform/text/Typesetter.h"

class TextAttributes {
 public:
  TextAttributes() = default;
  TextAttributes(const TextAttributes&) = delete;
  TextAttributes& operator=(const TextAttributes&) = delete;
  ~TextAttributes() { pango_attr_list_unref(list_); }

  void add(std::size_t begin, std::size_t end, PangoAttribute* attribute);
  void add(const TextSpan& span, const TextFormat& format, float lineHeight);
  void keepWords(const std::string& text);
  void keepClauses(const std::string& text);
  void partWords(const std::string& text);

  PangoAttrList* list() const { return list_; }

 private:
  PangoAttrList* list_ = pango_attr_list_new();
};
