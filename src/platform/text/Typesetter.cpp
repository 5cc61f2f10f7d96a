#include "platform/text/Typesetter.h"

#include <pango/pangofc-font.h>
#include <pango/pangoft2.h>

#include <span>
#include <unordered_map>

namespace {

float units(int pango) { return static_cast<float>(pango) / PANGO_SCALE; }
int pangoUnits(float units) { return static_cast<int>(std::lround(units * PANGO_SCALE)); }

using Attributes = std::unique_ptr<PangoAttrList, decltype(&pango_attr_list_unref)>;

struct Look {
  FontFace face;
  float size;
  bool bold;
};

std::vector<std::string>& fontFolders() {
  static std::vector<std::string> folders;
  return folders;
}

struct Pango {
  PangoFontMap* fonts = nullptr;
  PangoContext* context = nullptr;
  PangoLayout* layout = nullptr;
  bool breaksWords = true;
  std::unordered_map<PangoFont*, Look> looks;

  void open();
  const Look& lookOf(PangoFont* font);
  void lay(const Paragraph& paragraph);
  void add(const PangoLayoutRun& run, const PangoRectangle& box, int baseline, Color color,
           TextLayout& result);
};

Pango& pango() {
  static Pango& pango = *new Pango;
  if (!pango.layout) pango.open();
  return pango;
}

void Pango::open() {
  // Only the game's own fonts: with those of the player's system, texts would have other sizes.
  if (fontFolders().empty()) fontFolders() = {"/usr/share/fonts"};
  std::string settings = "<fontconfig>";
  for (const auto& folder : fontFolders()) settings += "<dir>" + folder + "</dir>";
  settings += R"(<cachedir prefix="xdg">fontconfig</cachedir>
      <match target="font">
        <test name="weight" compare="less_eq"><const>medium</const></test>
        <test name="weight" target="pattern" compare="more_eq"><const>bold</const></test>
        <edit name="embolden"><bool>true</bool></edit>
      </match></fontconfig>)";
  FcConfig* config = FcConfigCreate();
  FcConfigParseAndLoadFromMemory(config, reinterpret_cast<const FcChar8*>(settings.c_str()),
                                 FcTrue);
  FcConfigBuildFonts(config);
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

void add(PangoAttrList* list, const TextSpan& span, PangoAttribute* attribute) {
  attribute->start_index = static_cast<guint>(span.begin);
  attribute->end_index = static_cast<guint>(span.end);
  pango_attr_list_insert(list, attribute);  // after those of outer tags, so that inner ones win
}

Attributes attributes(const RichText& content) {
  Attributes list(pango_attr_list_new(), pango_attr_list_unref);
  for (const TextSpan& span : content.spans) {
    if (span.color) {
      const auto [red, green, blue, alpha] = *span.color;
      add(list.get(), span, pango_attr_foreground_new(red * 257, green * 257, blue * 257));
    }
    if (span.size) add(list.get(), span, pango_attr_size_new_absolute(pangoUnits(*span.size)));
    if (!span.font.empty()) add(list.get(), span, pango_attr_family_new(span.font.c_str()));
    if (span.bold) add(list.get(), span, pango_attr_weight_new(PANGO_WEIGHT_BOLD));
    if (span.underline) add(list.get(), span, pango_attr_underline_new(PANGO_UNDERLINE_SINGLE));
  }
  return list;
}

// Koreans break lines between words, Pango between any two syllables. A word too long for that
// stays breakable.
void keepWords(PangoAttrList* list, const std::string& text) {
  for (std::size_t begin = 0, end; begin < text.size(); begin = end + 1) {
    end = std::min(text.find_first_of(" \n", begin), text.size());
    if (end - begin > 40) continue;
    add(list, {.begin = begin, .end = end}, pango_attr_allow_breaks_new(false));
  }
}

void Pango::lay(const Paragraph& paragraph) {
  PangoFontDescription* font = pango_font_description_new();
  pango_font_description_set_family_static(font, paragraph.font.c_str());
  pango_font_description_set_absolute_size(font, pangoUnits(paragraph.size));
  if (paragraph.bold) pango_font_description_set_weight(font, PANGO_WEIGHT_BOLD);
  if (paragraph.italic) pango_font_description_set_style(font, PANGO_STYLE_ITALIC);
  pango_layout_set_font_description(layout, font);
  pango_font_description_free(font);
  const Attributes list = attributes(paragraph.content);
  if (!breaksWords) keepWords(list.get(), paragraph.content.text);
  if (paragraph.underline) {
    ::add(list.get(), {.begin = 0, .end = paragraph.content.text.size()},
        pango_attr_underline_new(PANGO_UNDERLINE_SINGLE));
  }
  pango_layout_set_attributes(layout, list.get());
  pango_layout_set_width(layout, paragraph.width > 0 ? pangoUnits(paragraph.width) : -1);
  pango_layout_set_spacing(layout, pangoUnits(paragraph.leading));
  constexpr PangoAlignment SIDES[] = {PANGO_ALIGN_LEFT, PANGO_ALIGN_CENTER, PANGO_ALIGN_RIGHT};
  pango_layout_set_alignment(layout, SIDES[static_cast<int>(paragraph.align)]);
  pango_layout_set_text(layout, paragraph.content.text.data(),
                        static_cast<int>(paragraph.content.text.size()));
}

void Pango::add(const PangoLayoutRun& run, const PangoRectangle& box, int baseline, Color color,
                TextLayout& result) {
  const Look& look = lookOf(run.item->analysis.font);
  bool underlined = false;
  for (const GSList* entry = run.item->analysis.extra_attrs; entry; entry = entry->next) {
    const auto* attribute = static_cast<const PangoAttribute*>(entry->data);
    underlined |= attribute->klass->type == PANGO_ATTR_UNDERLINE;
    if (attribute->klass->type != PANGO_ATTR_FOREGROUND) continue;
    const PangoColor& own = reinterpret_cast<const PangoAttrColor*>(attribute)->color;
    color = rgb((own.red >> 8) << 16 | (own.green >> 8) << 8 | own.blue >> 8);
  }
  int pen = box.x;
  for (const PangoGlyphInfo& glyph : std::span(run.glyphs->glyphs, run.glyphs->num_glyphs)) {
    const float x = units(pen + glyph.geometry.x_offset);
    const float y = units(baseline + glyph.geometry.y_offset);
    pen += glyph.geometry.width;
    if (glyph.glyph == PANGO_GLYPH_EMPTY) continue;
    const bool unknown = glyph.glyph & PANGO_GLYPH_UNKNOWN_FLAG;
    if (unknown) {
      char character[6];
      const int size = g_unichar_to_utf8(glyph.glyph & ~PANGO_GLYPH_UNKNOWN_FLAG, character);
      result.missing.append(character, size);
    }
    result.letters.push_back(
        {look.face, unknown ? 0 : glyph.glyph, look.size, look.bold, x, y, color});
  }
  if (!underlined) return;
  const float thickness = look.size / 16;
  result.underlines.push_back(
      {{units(box.x), units(baseline) + 2 * thickness, units(box.width), thickness}, color});
}

}  // namespace

void Typesetter::setLanguage(const std::string& code) {
  pango_context_set_language(pango().context, pango_language_from_string(code.c_str()));
  pango().breaksWords = !code.starts_with("ko");
}

void Typesetter::addFonts(const std::string& folder) { fontFolders().push_back(folder); }

TextLayout Typesetter::arrange(const Paragraph& paragraph) {
  pango().lay(paragraph);
  PangoLayout* layout = pango().layout;
  TextLayout result;
  PangoRectangle box;
  pango_layout_get_extents(layout, nullptr, &box);
  result.width = units(box.width);
  result.height = units(box.height);
  PangoLayoutIter* place = pango_layout_get_iter(layout);
  do {
    const PangoLayoutRun* run = pango_layout_iter_get_run_readonly(place);
    if (!run) continue;  // the end of a line
    pango_layout_iter_get_run_extents(place, nullptr, &box);
    pango().add(*run, box, pango_layout_iter_get_baseline(place), paragraph.color, result);
  } while (pango_layout_iter_next_run(place));
  pango_layout_iter_free(place);
  return result;
}

// Touches are rare: laying the text out again is cheaper than keeping a layout for every label.
std::string Typesetter::linkAt(const Paragraph& paragraph, Point point) {
  pango().lay(paragraph);
  int byte = 0, trailing = 0;
  if (!pango_layout_xy_to_index(pango().layout, pangoUnits(point.x), pangoUnits(point.y), &byte,
                                &trailing)) {
    return {};
  }
  const auto at = static_cast<std::size_t>(byte);
  for (const TextSpan& span : paragraph.content.spans) {
    if (!span.link.empty() && at >= span.begin && at < span.end) return span.link;
  }
  return {};
}
