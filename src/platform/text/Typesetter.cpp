#include "platform/text/Typesetter.h"

#include <span>

#include "platform/text/BitmapText.h"
#include "platform/text/Pango.h"
#include "platform/text/TextAttributes.h"

namespace {

// Words that are wider than the line are parted anywhere. Pango ends the program where it then
// meets a place that parts words but no letters, as between two signs that belong together.
PangoWrapMode wrapWithinWords(PangoLayout* layout) {
  int count = 0;
  const PangoLogAttr* places = pango_layout_get_log_attrs_readonly(layout, &count);
  const bool isSafe = std::ranges::all_of(std::span(places, count), [](const PangoLogAttr& place) {
    return place.is_char_break || !place.is_line_break;
  });
  return isSafe ? PANGO_WRAP_WORD_CHAR : PANGO_WRAP_CHAR;
}

PangoLayout* lay(const RichText& text, const TextFormat& format, float wrap) {
  PangoLayout* layout = pango().layout;
  const std::string& families = Fonts::find(format.font).families;
  PangoFontDescription* font = pango_font_description_new();
  pango_font_description_set_family_static(font, families.c_str());
  pango_font_description_set_absolute_size(font, pangoUnits(format.size));
  if (format.bold) pango_font_description_set_weight(font, PANGO_WEIGHT_BOLD);
  if (format.italic) pango_font_description_set_style(font, PANGO_STYLE_ITALIC);
  pango_layout_set_font_description(layout, font);
  pango_font_description_free(font);

  TextAttributes attributes;
  const float height = pango().lineHeight(families);
  const std::size_t end = text.text.size();
  // Equal for all languages, so that labels beside each other stand on one line.
  attributes.add(0, end, pango_attr_line_height_new_absolute(pangoUnits(format.size * height)));
  attributes.add(0, end, pango_attr_insert_hyphens_new(false));  // nobody has written them
  if (format.letterSpacing != 0) {
    attributes.add(0, end, pango_attr_letter_spacing_new(pangoUnits(format.letterSpacing)));
  }
  if (format.underline) attributes.add(0, end, pango_attr_underline_new(PANGO_UNDERLINE_SINGLE));
  for (const TextSpan& span : text.spans) attributes.add(span, format, height);
  if (!pango().breaksWords) attributes.keepWords(text.text);
  if (format.keepsClauses) attributes.keepClauses(text.text);
  attributes.partWords(text.text);
  pango_layout_set_attributes(layout, attributes.list());

  const float margins = format.leftMargin + format.rightMargin;
  pango_layout_set_width(layout, wrap > 0 ? pangoUnits(std::max(1.f, wrap - margins)) : -1);
  pango_layout_set_indent(layout, pangoUnits(format.indent));
  pango_layout_set_spacing(layout, pangoUnits(format.leading));
  constexpr PangoAlignment SIDES[] = {PANGO_ALIGN_LEFT, PANGO_ALIGN_CENTER, PANGO_ALIGN_RIGHT};
  pango_layout_set_alignment(layout, SIDES[static_cast<int>(format.align)]);
  pango_layout_set_wrap(layout, PANGO_WRAP_WORD);
  pango_layout_set_text(layout, text.text.data(), static_cast<int>(end));
  if (wrap <= 0) return layout;
  int widest = 0;
  pango_layout_get_size(layout, &widest, nullptr);
  if (widest > pango_layout_get_width(layout)) {
    pango_layout_set_wrap(layout, wrapWithinWords(layout));
  }
  return layout;
}

// Takes the letters over, moved by so much.
void add(const PangoLayoutRun& run, const PangoRectangle& box, int baseline, Color color, Point by,
         const std::string& font, TextLayout& result) {
  const Pango::Look& look = pango().lookOf(run.item->analysis.font);
  bool underlined = false;
  for (const GSList* entry = run.item->analysis.extra_attrs; entry; entry = entry->next) {
    const auto* attribute = static_cast<const PangoAttribute*>(entry->data);
    underlined |= attribute->klass->type == PANGO_ATTR_UNDERLINE;
    if (attribute->klass->type == PANGO_ATTR_SHAPE) {
      result.rooms.push_back(
          {units(box.x) + by.x, units(box.y) + by.y, units(box.width), units(box.height)});
    }
    if (attribute->klass->type != PANGO_ATTR_FOREGROUND) continue;
    const PangoColor& own = reinterpret_cast<const PangoAttrColor*>(attribute)->color;
    color = rgb((own.red >> 8) << 16 | (own.green >> 8) << 8 | own.blue >> 8);
  }
  int pen = box.x;
  for (const PangoGlyphInfo& glyph : std::span(run.glyphs->glyphs, run.glyphs->num_glyphs)) {
    const float x = units(pen + glyph.geometry.x_offset) + by.x;
    const float y = units(baseline + glyph.geometry.y_offset) + by.y;
    pen += glyph.geometry.width;
    if (glyph.glyph == PANGO_GLYPH_EMPTY) continue;
    const bool unknown = glyph.glyph & PANGO_GLYPH_UNKNOWN_FLAG;
    if (unknown) Fonts::missing().call(font, glyph.glyph & ~PANGO_GLYPH_UNKNOWN_FLAG);
    result.letters.push_back(
        {look.face, unknown ? 0 : glyph.glyph, look.size, look.bold, x, y, color});
  }
  if (!underlined) return;
  const float thickness = look.size / 16;
  result.underlines.push_back(
      {{units(box.x) + by.x, units(baseline) + by.y + 2 * thickness, units(box.width), thickness},
       color});
}

std::vector<TextLine> linesOf(PangoLayout* layout, Point by) {
  std::vector<TextLine> lines;
  PangoLayoutIter* place = pango_layout_get_iter(layout);
  do {
    PangoRectangle box;
    pango_layout_iter_get_line_extents(place, nullptr, &box);
    const PangoLayoutLine* line = pango_layout_iter_get_line_readonly(place);
    const auto begin = static_cast<std::size_t>(line->start_index);
    const float top = units(box.y);
    lines.push_back({top + by.y, units(box.height),
                     units(pango_layout_iter_get_baseline(place)) - top, units(box.x) + by.x,
                     units(box.width), begin, begin + static_cast<std::size_t>(line->length)});
  } while (pango_layout_iter_next_line(place));
  pango_layout_iter_free(place);
  return lines;
}

}  // namespace

void Typesetter::open() {
  if (!pango().layout) pango().open(Fonts::folders());
}

void Typesetter::setLanguage(const std::string& code) {
  open();
  pango().setLanguage(code);
}

TextLayout Typesetter::arrange(const RichText& text, const TextFormat& format, float wrap,
                               float box) {
  open();
  if (Fonts::find(format.font).bitmap) return arrangeBitmapText(text.text, format, wrap, box);
  PangoLayout* layout = lay(text, format, box > 0 ? box : wrap);
  PangoRectangle area;
  pango_layout_get_extents(layout, nullptr, &area);
  // Without a set box, the widest line begins at 0 wherever the others stand.
  const Point by{format.leftMargin - (box > 0 ? 0 : units(area.x)), 0};
  TextLayout result;
  result.width = units(area.width) + format.leftMargin + format.rightMargin;
  result.height = units(area.height);
  result.lines = linesOf(layout, by);
  PangoLayoutIter* place = pango_layout_get_iter(layout);
  do {
    const PangoLayoutRun* run = pango_layout_iter_get_run_readonly(place);
    if (!run) continue;  // the end of a line
    pango_layout_iter_get_run_extents(place, nullptr, &area);
    add(*run, area, pango_layout_iter_get_baseline(place), format.color, by, format.font, result);
  } while (pango_layout_iter_next_run(place));
  pango_layout_iter_free(place);
  return result;
}

// Touches are rare: laying the text out again is cheaper than keeping a layout for every label.
std::optional<std::size_t> Typesetter::byteAt(const RichText& text, const TextFormat& format,
                                              float wrap, Point point, Nearest nearest) {
  open();
  PangoLayout* layout = lay(text, format, wrap);
  int byte = 0, trailing = 0;
  const bool inside = pango_layout_xy_to_index(layout, pangoUnits(point.x - format.leftMargin),
                                               pangoUnits(point.y), &byte, &trailing);
  if (nearest == Nearest::Character && !inside) return std::nullopt;
  if (nearest == Nearest::Gap && trailing > 0) {
    const char* start = text.text.c_str() + byte;
    byte = static_cast<int>(g_utf8_offset_to_pointer(start, trailing) - text.text.c_str());
  }
  return static_cast<std::size_t>(byte);
}

Rect Typesetter::cursorAt(const RichText& text, const TextFormat& format, float wrap,
                          std::size_t byte) {
  open();
  PangoLayout* layout = lay(text, format, wrap);
  const int at = static_cast<int>(std::min(byte, text.text.size()));
  // Behind the letter before it, which is at its left where people write to the left.
  const bool isLeftwards =
      at > 0 && pango_layout_get_direction(layout, at - 1) == PANGO_DIRECTION_RTL;
  PangoRectangle place;
  pango_layout_get_cursor_pos(layout, at, isLeftwards ? nullptr : &place,
                              isLeftwards ? &place : nullptr);
  return {units(place.x) + format.leftMargin, units(place.y), 0, units(place.height)};
}
