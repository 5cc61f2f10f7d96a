/*
 * Picks colours by looking a number up in small tables, and writes colours as markup. The getters
 * for quality, country and multiple each hold their own table and pass it to find with a fallback
 * colour. html turns the result into text for font tags. The grey filter stands apart and works on
 * a display node directly.
 */
#include "game/common/ColorUtil.h"

#include "game/constant/BattleType.h"

namespace ColorUtil {

namespace {

struct Meaning {
  int from, to;
  std::uint32_t color;
};

// Both ends of a range count, and the first match wins. The array's length is deduced from the
// table, so a new row needs no other change.
template <std::size_t count>
Color find(const Meaning (&meanings)[count], int value, std::uint32_t otherwise) {
  for (const auto& [from, to, color] : meanings) {
    if (value >= from && value <= to) return rgb(color);
  }
  return rgb(otherwise);
}

}  // namespace

Color getColorByQuality(int quality) {
  // 11 looks like 6. What isn't listed, such as 0, 1 or 8, is white.
  constexpr Meaning QUALITIES[] = {{2, 2, 0x53bbe3},  {3, 3, 0x73ae46}, {4, 4, 0xe5b54c},
                                   {5, 5, 0xed0000},  {6, 6, 0xd48dff}, {7, 7, 0xb9b9b9},
                                   {11, 11, 0xd48dff}};
  return find(QUALITIES, quality, 0xffffff);
}

std::string getColorByQualityHtml(int quality) { return html(getColorByQuality(quality)); }

Color getColorByCountry(int country) {
  using namespace BattleType;
  constexpr std::uint32_t WEI = 0x2666d1, SHU = 0x0cff00, WU = 0xff7e00;
  // BLUE and HEBEI share WEI's colour, SHUDI has SHU's, and RED and JIANGDONG have WU's. An
  // unlisted country is grey.
  constexpr Meaning COUNTRIES[] = {{COUNTRY_WEI, COUNTRY_WEI, WEI},
                                   {COUNTRY_SHU, COUNTRY_SHU, SHU},
                                   {COUNTRY_WU, COUNTRY_WU, WU},
                                   {COUNTRY_MAN, COUNTRY_MAN, 0xdd54ff},
                                   {COUNTRY_BLUE, COUNTRY_BLUE, WEI},
                                   {COUNTRY_RED, COUNTRY_RED, WU},
                                   {COUNTRY_HEBEI, COUNTRY_HEBEI, WEI},
                                   {COUNTRY_SHUDI, COUNTRY_SHUDI, SHU},
                                   {COUNTRY_JIANGDONG, COUNTRY_JIANGDONG, WU},
                                   {COUNTRY_HUANGJIN, COUNTRY_HUANGJIN, 0xffff00}};
  return find(COUNTRIES, country, 0x999999);
}

Color getColorByMultiple(int multiple) {
  // 3 and 4 share a colour, as do 5 to 10. 0 or 11 falls back to grey.
  constexpr Meaning MULTIPLES[] = {
      {1, 1, 0xffffff}, {2, 2, 0xffcc00}, {3, 4, 0xff5400}, {5, 10, 0xff5ef9}};
  return find(MULTIPLES, multiple, 0x999999);
}

std::string html(Color color) {
  constexpr const char* DIGITS = "0123456789abcdef";
  std::string text = "#";
  for (const int part : {color.red, color.green, color.blue}) {
    // High half first, then the low one: 0xe5 gives 14 and 5, so "e5". Small parts keep their
    // zero, as in "#0cff00". Parts must lie between 0 and 255.
    text += {DIGITS[part >> 4], DIGITS[part & 15]};
  }
  return text;
}

// The colour goes in as given, so it has to bring its own "#".
std::string addHtmlColor(const std::string& color, const std::string& text) {
  return "<font color='" + color + "'>" + text + "</font>";
}

std::string addHtmlColor(Color color, const std::string& text) {
  return addHtmlColor(html(color), text);
}

void addDisplayObjectGrayFilter(Node& node) { node.setEffect(Effect::Grey); }

// Takes away a glow too, whoever set it, though adding the grey look sets none.
void removeDisplayObjectGrayFilter(Node& node) {
  node.setEffect(Effect::None);
  node.setGlow(std::nullopt);
}

}  // namespace ColorUtil
