/*
 * Pins down the small text functions by tables of input and expected output: amounts and durations
 * for display, placeholders, cutting by width, conversions between numbers and texts, patterns,
 * escaping and Base64. Each call stands alone, except that formatRound depends on the shared
 * NumberFormatter::locale. Bad input yields a plain fallback such as "NaN", 0, false or an empty
 * text.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "framework/util/LoaderUtil.h"
#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "platform/data/Text.h"

namespace {

TEST(Formats, AmountsAreShortInEveryLanguage) {
  // Amounts are cut, not rounded: 999999 gives "999.99k". 1150 gives "1.14k" because 1.15 * 100 is
  // slightly below 115 in floating point. Chinese and Korean units start at 100000, and negative
  // amounts stay as they are.
  const std::tuple<const char*, double, const char*> cases[] = {
      {"zh_CN", 99999, "99999"},     {"zh_CN", 100000, "10万"},    {"zh_CN", 123456, "12万"},
      {"zh_CN", 99999999, "9999万"}, {"zh_CN", 100000000, "1亿"},  {"zh_CN", 1234567890, "12亿"},
      {"zh_TW", 250000, "25萬"},     {"ko_KR", 250000, "25만"},    {"th_TH", 250000, "250000"},
      {"en_US", 999, "999"},         {"en_US", 1000, "1k"},        {"en_US", 1500, "1.5k"},
      {"en_US", 12345, "12.34k"},    {"en_US", 999999, "999.99k"}, {"en_US", 1234567, "1.23m"},
      {"en_US", 2500000000, "2.5b"}, {"en_US", 1150, "1.14k"},     {"zh_CN", -200000, "-200000"},
      {"zh_CN", 0.5, "0.5"},         {"en_US", NAN, "NaN"}};
  for (const auto& [language, amount, text] : cases) {
    NumberFormatter::locale = language;
    EXPECT_EQ(NumberFormatter::formatRound(amount), text) << language;
  }
  // The locale is static and would otherwise stay at the last row's language for later tests.
  NumberFormatter::locale = "zh_CN";
  EXPECT_EQ(NumberFormatter::formatRound("no number"), "NaN");
}

TEST(Formats, DurationsShowHoursOnlyWhenThereAreSome) {
  // Times are in milliseconds, and a part of a second is dropped: 5999 shows as "00:05".
  const std::pair<std::int64_t, const char*> cases[] = {
      {0, "00:00"},          {59000, "00:59"},         {61000, "01:01"},
      {3600000, "01:00:00"}, {360000000, "100:00:00"}, {5999, "00:05"}};
  for (const auto& [time, text] : cases) EXPECT_EQ(NumberFormatter::formatTime(time), text);
  EXPECT_EQ(NumberFormatter::formatTime(3661000, NumberFormatter::Seconds::Dropped), "01:01");
  EXPECT_EQ(NumberFormatter::formatTime(61000, NumberFormatter::Seconds::Shown,
                                        NumberFormatter::Hours::Always),
            "00:01:01");
  EXPECT_EQ(NumberFormatter::formatTime(61000, NumberFormatter::Seconds::Dropped), "01");
}

TEST(Formats, PlaceholdersTakeTheirValues) {
  EXPECT_EQ(StringUtil::substitute("{0}/{1}", 3, 5), "3/5");
  EXPECT_EQ(StringUtil::substitute("{0}/{1}", 3), "3/{1}");
  // Values go in during a single pass, so a "{1}" inside an inserted value isn't replaced in turn.
  // An index without a value stays as written.
  EXPECT_EQ(StringUtil::substitute("{0} {1}{0}{", "{1}", "x"), "{1} x{1}{");  // a player's name
  EXPECT_EQ(StringUtil::substitute("{} {00} {1 {{1}", 3, 5), "{} {00} {1 {5");
  EXPECT_EQ(StringUtil::fillNames("media/{LANG}/{Lang}/x", {{"lang", "zh_CN"}}),
            "media/zh_CN/zh_CN/x");
}

TEST(Formats, NamesAreCutByTheirWidthAndNeverWithinACharacter) {
  EXPECT_EQ(StringUtil::getStringLen("ab中"), 4);
  EXPECT_EQ(StringUtil::getStringLen("é😀"), 5);
  // A Chinese character counts two: two make 4, and a third would make 6, over the limit of 5.
  EXPECT_EQ(StringUtil::getCutString("中文名字很长", 5, ""), "中文");
  EXPECT_EQ(StringUtil::getCutString("abc", 10), "abc");
  EXPECT_EQ(StringUtil::getCutString("abc", 0), "...");
  EXPECT_EQ(StringUtil::getANSILength("ab中"), 4);
  EXPECT_EQ(StringUtil::stripWhitespace("  a\t\tb\n \nc \r\n"), "a b c");
  EXPECT_EQ(StringUtil::stripWhitespace(" a\tb\n  c", StringUtil::NewLines | StringUtil::Spaces),
            "a\tb c");
  // Only the kinds that are named are touched: the tab and the return become spaces, while the
  // newline and the leading space stay.
  EXPECT_EQ(StringUtil::stripWhitespace(" a\tb\r\n", StringUtil::Tabs | StringUtil::Returns),
            " a b \n");
  EXPECT_EQ(StringUtil::createHtmlText("x", "0xf0e1b6"),
            "<font color='#f0e1b6' size='12' font='Arial' >x</font>");
}

TEST(Formats, NumbersAndTextsTurnIntoEachOther) {
  // Exponents appear only from 1e21 upwards and below 1e-6.
  const std::pair<double, const char*> numbers[] = {
      {5, "5"},        {0.1, "0.1"},       {-2.50, "-2.5"},   {1e20, "100000000000000000000"},
      {1e21, "1e+21"}, {1e-6, "0.000001"}, {1.5e-7, "1.5e-7"}};
  for (const auto& [number, text] : numbers) EXPECT_EQ(textOf(number), text);
  // Fractions are cut off, and the whole text must be a number: "12x" gives 0, not 12.
  const std::pair<const char*, int> texts[] = {{"12.9", 12}, {" -7 ", -7},  {"0x10", 16}, {"x", 0},
                                               {"", 0},      {"1e3", 1000}, {"12x", 0}};
  for (const auto& [text, number] : texts) EXPECT_EQ(integerOf(text), number) << text;
}

TEST(Formats, PatternsAndAddressesFromOutsideDoNoHarm) {
  EXPECT_TRUE(matches("^[a-z0-9]{3,8}$", "cao123"));
  EXPECT_FALSE(matches("^[a-z0-9]{3,8}$", "曹操"));
  EXPECT_TRUE(matches("[\\u4e00-\\u9fa5]", "曹"));
  EXPECT_FALSE(matches("([", "anything"));
  // Nested repetition can make a backtracking matcher try exponentially many splits of the 60
  // letters before it fails; the call has to return false in reasonable time.
  EXPECT_FALSE(matches("^(a+)+$", std::string(60, 'a') + "!"));
  EXPECT_EQ(escapedValue("a&b=ü #1"), "a%26b%3D%C3%BC%20%231");
  EXPECT_EQ(escapedAddress("http://x/a b?c=d&e"), "http://x/a%20b?c=d&e");
  EXPECT_EQ(unescaped("a%26b%3d%C3%BC%2"), "a&b=ü%2");
  // %7C is decoded but %26 isn't, so an escaped "&" can't turn into a separator of the address.
  EXPECT_EQ(unescapedAddress("jump%7C7%26x"), "jump|7%26x");
  EXPECT_EQ(md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
  for (const char* name : {"", "../x", "a/b", "a.png", "曹"})
    EXPECT_FALSE(isPlainName(name)) << name;
  EXPECT_TRUE(isPlainName("btn_quest-2"));
  // An address may stand anywhere in the text, but needs a lower-case scheme and something other
  // than a blank right after the slashes.
  const std::pair<std::string, bool> addresses[] = {
      {std::string(2000, ' ') + "see https://x", true},
      {"ftp:// x", false},
      {"ftp://", false},
      {"HTTP://x", false},
      {"udp://a http://b", true}};
  for (const auto& [text, isURL] : addresses) EXPECT_EQ(WebUtil::isURL(text), isURL) << text;
}

}  // namespace

TEST(Formats, OnlyBase64IsReadAsSuch) {
  for (const std::string bytes : {"", "a", "ab", "abc", "\x01\xff\x80z"}) {
    EXPECT_EQ(fromBase64(base64(bytes)), bytes);
  }
  // A line break, a length that isn't a multiple of four, a foreign character or lone padding
  // voids the whole text; no decoded part is returned.
  for (const char* broken : {"YW\nJj", "YWJ", "YW-j", "=", "\xff\xff\xff\xff"}) {
    EXPECT_EQ(fromBase64(broken), "") << broken;
  }
}
