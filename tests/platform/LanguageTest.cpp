/*
 * Checks how inLanguage chooses from marks like [left|right]: Chinese and Japanese get the left
 * side, the other languages tried, even an unknown one, the right. Brackets without a bar or an
 * end stay as written, and marks may be nested.
 */
#include "platform/text/Language.h"

#include <gtest/gtest.h>

TEST(LanguageTest, ATextSaysInEachLanguageWhatItsReadersUnderstand) {
  const struct {
    const char *language, *text, *said;
  } cases[] = {{"zh_CN", "[许昌|Xuchang]", "许昌"},
               {"ja_JP", "[许昌|Xuchang]", "许昌"},
               {"ko_KR", "[许昌|Xuchang]", "Xuchang"},
               {"xx_XX", "[许昌|Xuchang]", "Xuchang"},
               {"en_US", "to [许昌|Xuchang] by [水|water]!", "to Xuchang by water!"},
               {"en_US", "[1] a|b [甲|c]", "[1] a|b c"},
               {"en_US", "[甲|a", "[甲|a"},
               {"en_US", "[甲[乙|b]|to [丙|c] [1]]!", "to c [1]!"},
               {"zh_CN", "[甲[乙|b]|to [丙|c]]", "甲乙"}};
  for (const auto& [language, text, said] : cases) EXPECT_EQ(inLanguage(text, language), said);
}
