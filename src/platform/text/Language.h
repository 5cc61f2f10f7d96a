// The languages of the game's editions, for the game and for the tools that make and serve them.
#pragma once

#include <string>
#include <string_view>

struct Language {
  std::string_view code;
  std::string_view texts;  // "zh" or "en": what its edition starts with

  static const Language& of(std::string_view code);  // English for those that nobody knows
};

inline constexpr Language LANGUAGES[] = {{"en_US", "en"}, {"vi_VN", "en"}, {"ko_KR", "en"},
                                         {"th_TH", "en"}, {"zh_CN", "zh"}, {"zh_TW", "zh"},
                                         {"ja_JP", "zh"}};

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
