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

// What "[中文|English]" says, wherever it stands in a text, also within such another one.
inline std::string inLanguage(std::string_view text, std::string_view code) {
  std::string said;
  for (std::size_t at = 0; at < text.size(); ++at) {
    std::size_t end = at, bar = text.npos;
    for (int depth = 0; end < text.size(); ++end) {
      if (text[end] == '[') ++depth;
      if (text[end] == '|' && depth == 1 && bar == text.npos) bar = end;
      if (depth == 0 || (text[end] == ']' && --depth == 0)) break;
    }
    if (end == text.size() || bar == text.npos) {
      said += text[at];
      continue;
    }
    said += inLanguage(readsChinese(code) ? text.substr(at + 1, bar - at - 1)
                                          : text.substr(bar + 1, end - bar - 1),
                       code);
    at = end;
  }
  return said;
}
