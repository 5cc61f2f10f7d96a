// The languages of the game's editions, for the game and for the tools that make and serve them.
#pragma once

#include <string>
#include <string_view>

// How an edition's texts are set.
struct Letters {
  float larger;              // than the text styles say
  float titles;              // the size of a battle's or a chapter's
  float onButtons, spacing;  // on coloured buttons
  bool isBold;               // there, too
  std::string_view brush;    // the fonts of brushed words
};
// The first brush has Latin letters too, but nobody can read them on a button.
inline constexpr Letters CHINESE{0, 30, 30, -2, false, "Ma Shan Zheng, LXGW WenKai"},
    LATIN{-2, 22, 24, 0, true, "LXGW WenKai"};

enum class Amounts { Full, Thousands, TenThousands };  // 123456, 123.45k, 12万

struct Language {
  std::string_view code;
  std::string_view texts;  // "zh" or "en": what its edition starts with
  Letters letters;         // of those
  const char* font;        // for what players write, too
  bool bringsFont;         // one that the chat's newer layout doesn't know
  Amounts amounts;
  const char *tenThousand = "", *hundredMillion = "";
  bool hasShortNames = false;

  static const Language& of(std::string_view code);  // English for those that nobody knows
};

inline constexpr Language LANGUAGES[] = {
    {"en_US", "en", LATIN, "Arial", false, Amounts::Thousands},
    {"vi_VN", "en", LATIN, "Arial", false, Amounts::Thousands},
    {"th_TH", "en", LATIN, "Font_th_TH", true, Amounts::Full},
    {"ko_KR", "en", LATIN, "Font_ko_KR", true, Amounts::TenThousands, "만", "억", true},
    {"zh_CN", "zh", CHINESE, "SimHei", false, Amounts::TenThousands, "万", "亿", true},
    {"zh_TW", "zh", CHINESE, "SimHei", false, Amounts::TenThousands, "萬", "億", true},
    {"ja_JP", "zh", CHINESE, "SimHei", false, Amounts::TenThousands, "万", "億", true}};

inline const Language& Language::of(std::string_view code) {
  for (const Language& language : LANGUAGES) {
    if (language.code == code) return language;
  }
  return LANGUAGES[0];
}

inline bool readsChinese(std::string_view code) { return Language::of(code).texts == "zh"; }

// What "[中文|English]" says, wherever it stands in a text.
inline std::string inLanguage(std::string text, std::string_view code) {
  const bool isChinese = readsChinese(code);
  for (std::size_t from = 0; (from = text.find('[', from)) != text.npos;) {
    const std::size_t bar = text.find('|', from), end = text.find(']', from);
    if (end == text.npos) break;
    if (bar > end) {
      from = end;
      continue;
    }
    const std::string said =
        isChinese ? text.substr(from + 1, bar - from - 1) : text.substr(bar + 1, end - bar - 1);
    text.replace(from, end - from + 1, said);
    from += said.size();
  }
  return text;
}
