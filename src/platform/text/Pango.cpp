#include "platform/text/Pango.h"

#include <pango/pangofc-font.h>
#include <pango/pangoft2.h>

namespace {

constexpr const char* SETTINGS = R"(<cachedir prefix="xdg">fontconfig</cachedir>
  <match target="font">
    <test name="weight" compare="less"><const>medium</const></test>
    <test name="weight" target="pattern" compare="more_eq"><const>bold</const></test>
    <edit name="embolden"><bool>true</bool></edit>
  </match>
  <!-- Its zero looks like its O, so digits come from the next font. -->
  <match target="font">
    <test name="family"><string>Cabin</string></test>
    <edit name="charset" mode="assign"><minus>
      <name>charset</name>
      <charset><range><int>0x30</int><int>0x39</int></range></charset>
    </minus></edit>
  </match>
  <!-- Its letters and digits are hard to read, so they come from the next font too. -->
  <match target="font">
    <test name="family"><string>Ma Shan Zheng</string></test>
    <edit name="charset" mode="assign"><minus>
      <name>charset</name>
      <charset><range><int>0x21</int><int>0x7E</int></range></charset>
    </minus></edit>
  </match>
  <!-- So that its digits stand in the middle of the line like Cabin's letters. -->
  <match target="font">
    <test name="family"><string>PT Sans</string></test>
    <edit name="pixelsize" mode="assign"><times>
      <name>pixelsize</name><double>0.9636</double>
    </times></edit>
  </match></fontconfig>)";

}  // namespace

Pango& pango() {
  static Pango& pango = *new Pango;
  return pango;
}

void Pango::open(std::vector<std::string> folders) {
  // Only the game's own fonts: with those of the player's system, texts would have other sizes.
  if (folders.empty()) folders = {"/usr/share/fonts"};
  std::string settings = "<fontconfig>";
  for (const auto& folder : folders) settings += "<dir>" + folder + "</dir>";
  settings += SETTINGS;
  FcConfig* config = FcConfigCreate();
  FcConfigParseAndLoadFromMemory(config, reinterpret_cast<const FcChar8*>(settings.c_str()),
                                 FcTrue);
  FcConfigBuildFonts(config);
  // Before the font map is made, or that reads the system's fonts first.
  FcConfigSetCurrent(config);
  FcConfigDestroy(config);
  context = pango_font_map_create_context(pango_ft2_font_map_new());
  pango_context_set_round_glyph_positions(context, false);
  layout = pango_layout_new(context);
  pango_layout_set_auto_dir(layout, false);
}

const Pango::Look& Pango::lookOf(PangoFont* font) {
  const auto [entry, isNew] = looks_.try_emplace(font);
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
  float& height = lineHeights_[families];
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

void Pango::setLanguage(const std::string& code) {
  pango_context_set_language(context, pango_language_from_string(code.c_str()));
  breaksWords = !code.starts_with("ko");
  lineHeights_.clear();
}
