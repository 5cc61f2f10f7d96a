#include "platform/text/Typesetter.h"

#include <pango/pangofc-font.h>
#include <pango/pangoft2.h>

#include <span>
#include <unordered_map>

#include "platform/core/Report.h"
#include "platform/text/BitmapText.h"

namespace {

float units(int pango) { return static_cast<float>(pango) / PANGO_SCALE; }
int pangoUnits(float units) { return static_cast<int>(std::lround(units * PANGO_SCALE)); }

struct Look {
  FontFace face;
  float size;
  bool bold;
};

struct Pango {
  PangoFontMap* fonts = nullptr;
  PangoContext* context = nullptr;
  PangoLayout* layout = nullptr;
  bool breaksWords = true;
  std::unordered_map<PangoFont*, Look> looks;
  std::unordered_map<std::string, float> lineHeights;  // of fonts, for size 1

  void open(const std::vector<std::string>& files, std::vector<std::string> folders);
  const Look& lookOf(PangoFont* font);
  float lineHeight(const std::string& families);
};

Pango& pango() {
  static Pango& pango = *new Pango;
  return pango;
}

void Pango::open(const std::vector<std::string>& files, std::vector<std::string> folders) {
  // Only the game's own fonts: with those of the player's system, texts would have other sizes.
  if (files.empty() && folders.empty()) folders = {"/usr/share/fonts"};
  std::string settings = "<fontconfig>";
  for (const auto& folder : folders) settings += "<dir>" + folder + "</dir>";
  settings += R"(<cachedir prefix="xdg">fontconfig</cachedir>
      <match target="font">
        <test name="weight" compare="less_eq"><const>medium</const></test>
        <test name="weight" target="pattern" compare="more_eq"><const>bold</const></test>
        <edit name="embolden"><bool>true</bool></edit>
      </match>
      <match target="font">)"
              // Its zero looks like its O, so digits come from the next font.
              R"(
        <test name="family"><string>Cabin</string></test>
        <edit name="charset" mode="assign"><minus>
          <name>charset</name>
          <charset><range><int>0x30</int><int>0x39</int></range></charset>
        </minus></edit>
      </match>
      <match target="font">)"
              // So that its digits stand in the middle of the line like Cabin's letters.
              R"(
        <test name="family"><string>PT Sans</string></test>
        <edit name="pixelsize" mode="assign"><times>
          <name>pixelsize</name><double>0.9636</double>
        </times></edit>
      </match></fontconfig>)";
  FcConfig* config = FcConfigCreate();
  const auto bytes = [](const std::string& text) {
    return reinterpret_cast<const FcChar8*>(text.c_str());
  };
  FcConfigParseAndLoadFromMemory(config, bytes(settings), FcTrue);
  FcConfigBuildFonts(config);
  for (const auto& file : files) {
    if (!FcConfigAppFontAddFile(config, bytes(file))) {
      report(Severity::Error, "Typesetter", "no font in " + file);
    }
  }
  FcConfigSetCurrent(
      config);  // before the font map is made, or that reads the system's fonts first
  FcConfigDestroy(config);
  fonts = pango_ft2_font_map_new();
  context = pango_font_map_create_context(fonts);
  pango_context_set_round_glyph_positions(context, false);
  layout = pango_layout_new(context);
  pango_layout_set_wrap(layout, PANGO_WRAP_WORD_CHAR);
  pango_layout_set_auto_dir(layout, false);
}

const Look& Pango::lookOf(PangoFont* font) {
  const auto [entry, isNew] = looks.try_emplace(font);
  if (!isNew) return entry->second;
  g_object_ref(font);  // or a later font could get the same address
  FcPattern* pattern = pango_fc_font_get_pattern(PANGO_FC_FONT(font));
  FcChar8* file = nullptr;
  int index = 0;
  double size = 0;
  FcBool bold = FcFalse;
  FcPatternGetString(pattern, FC_FILE, 0, &file);
  FcPatternGetInteger(pattern, FC_INDEX, 0, &index);
  FcPatternGetDouble(pattern, FC_PIXEL_SIZE, 0, &size);
  FcPatternGetBool(pattern, FC_EMBOLDEN, 0, &bold);
  const FontFace face = GlyphAtlas::instance().face(reinterpret_cast<const char*>(file), index);
  return entry->second = {face, static_cast<float>(size), bold == FcTrue};
}

float Pango::lineHeight(const std::string& families) {
  float& height = lineHeights[families];
  if (height > 0) return height;
  PangoFontDescription* font = pango_font_description_new();
  pango_font_description_set_family_static(font, families.c_str());
  pango_font_description_set_absolute_size(font, pangoUnits(100));
  PangoFontMetrics* metrics = pango_context_get_metrics(context, font, nullptr);
  height = units(pango_font_metrics_get_height(metrics)) / 100;
  pango_font_metrics_unref(metrics);
  pango_font_description_free(font);
  return height;
}

// The attributes of one text. Those that are added later win.
class Attributes {
 public:
  ~Attributes() { pango_attr_list_unref(list_); }

  void add(std::size_t begin, std::size_t end, PangoAttribute* attribute) {
    attribute->start_index = static_cast<guint>(begin);
    attribute->end_index = static_cast<guint>(end);
    pango_attr_list_insert(list_, attribute);
  }

  // Small rooms stand on the baseline, others in the middle of the line.
  void add(const TextSpan& span, const TextFormat& format, float lineHeight) {
    const auto put = [&](PangoAttribute* attribute) { add(span.begin, span.end, attribute); };
    if (span.color) {
      const auto [red, green, blue, alpha] = *span.color;
      put(pango_attr_foreground_new(red * 257, green * 257, blue * 257));
    }
    if (span.size) {
      put(pango_attr_size_new_absolute(pangoUnits(*span.size)));
      put(pango_attr_line_height_new_absolute(pangoUnits(*span.size * lineHeight)));
    }
    if (!span.font.empty()) put(pango_attr_family_new(Fonts::find(span.font).families.c_str()));
    if (span.bold) put(pango_attr_weight_new(PANGO_WEIGHT_BOLD));
    if (span.underline) put(pango_attr_underline_new(PANGO_UNDERLINE_SINGLE));
    if (span.room) {
      const auto [width, height] = *span.room;
      const bool isSmall = height < format.size * lineHeight / 2;
      const float above = isSmall ? height : height / 2 + format.size * 0.35f;
      const PangoRectangle room{0, -pangoUnits(above), pangoUnits(width), pangoUnits(height)};
      put(pango_attr_shape_new(&room, &room));
      put(pango_attr_line_height_new_absolute(room.height));
    }
  }

  // Koreans break lines between words, Pango between any two syllables. A word too long for that
  // stays breakable.
  void keepWords(const std::string& text) {
    for (std::size_t begin = 0, end; begin < text.size(); begin = end + 1) {
      end = std::min(text.find_first_of(" \n", begin), text.size());
      if (end - begin <= 40) add(begin, end, pango_attr_allow_breaks_new(false));
    }
  }

  // Pango shapes the rest of a word again for each line that it fills: a very long one is laid out
  // in pieces, each of whole characters.
  void partWords(const std::string& text) {
    constexpr std::size_t LONGEST = 200, PIECE = 100;
    for (std::size_t begin = 0, end; begin < text.size(); begin = end + 1) {
      end = std::min(text.find_first_of(" \n", begin), text.size());
      if (end - begin <= LONGEST) continue;
      bool isOdd = false;
      for (std::size_t from = begin, to; from < end; from = to) {
        const char* next = text.c_str() + std::min(from + PIECE, end);
        while (*next && (g_unichar_iszerowidth(g_utf8_get_char_validated(next, -1)) ||
                         (*next & 0xc0) == 0x80)) {
          ++next;
        }
        to = static_cast<std::size_t>(next - text.c_str());
        if ((isOdd = !isOdd)) add(from, to, pango_attr_fallback_new(true));
      }
    }
  }

  PangoAttrList* list() const { return list_; }

 private:
  PangoAttrList* list_ = pango_attr_list_new();
};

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

  Attributes attributes;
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
  attributes.partWords(text.text);
  pango_layout_set_attributes(layout, attributes.list());

  const float margins = format.leftMargin + format.rightMargin;
  pango_layout_set_width(layout, wrap > 0 ? pangoUnits(std::max(1.f, wrap - margins)) : -1);
  pango_layout_set_indent(layout, pangoUnits(format.indent));
  pango_layout_set_spacing(layout, pangoUnits(format.leading));
  constexpr PangoAlignment SIDES[] = {PANGO_ALIGN_LEFT, PANGO_ALIGN_CENTER, PANGO_ALIGN_RIGHT};
  pango_layout_set_alignment(layout, SIDES[static_cast<int>(format.align)]);
  pango_layout_set_text(layout, text.text.data(), static_cast<int>(end));
  return layout;
}

// Takes the letters over, moved by so much.
void add(const PangoLayoutRun& run, const PangoRectangle& box, int baseline, Color color, Point by,
         const std::string& font, TextLayout& result) {
  const Look& look = pango().lookOf(run.item->analysis.font);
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
  if (!pango().layout) pango().open(Fonts::files(), Fonts::folders());
}

void Typesetter::setLanguage(const std::string& code) {
  open();
  pango_context_set_language(pango().context, pango_language_from_string(code.c_str()));
  pango().breaksWords = !code.starts_with("ko");
  pango().lineHeights.clear();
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
