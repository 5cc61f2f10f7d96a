#include <gtest/gtest.h>

#include <nlohmann/json.hpp>
#include <random>

#include "framework/bus/NResponder.h"
#include "game/net/protocol/Aim.h"
#include "protocol/BookCodec.h"
#include "support/ProjectFile.h"

using nlohmann::json;

namespace {

const Book& book() {
  static const Book book = Book::read(projectFile("src/game/net/protocol"));
  return book;
}

class Chance {
 public:
  json fields(const std::vector<BookField>& fields, int depth = 0) {
    json values;
    for (const BookField& field : fields) {
      json& value = values[field.name];
      if (!field.isList) {
        value = item(field.type, depth);
        continue;
      }
      value = json::array();
      for (int n = number(0, depth > 1 ? 1 : 3); n > 0; --n)
        value.push_back(item(field.type, depth + 1));
    }
    return values;
  }

 private:
  int number(int from, int to) { return std::uniform_int_distribution(from, to)(engine_); }

  json item(const std::string& type, int depth) {
    if (type == "i8") return number(-128, 127);
    if (type == "i16") return number(-32768, 32767);
    if (type == "i32") return number(INT32_MIN, INT32_MAX);
    if (type == "float") return number(-1000, 1000) / 8.f;
    if (type == "long") return std::to_string(engine_());
    if (type == "utf")
      return std::vector{"", "洛阳", "a longer text", "{\"desc\":\"x\"}"}[number(0, 3)];
    return fields(book().record(type)->fields, depth);
  }

  std::mt19937_64 engine_{7};
};

TEST(Protocol, NoZeroEndsAText) {
  const std::string_view bytes("\0\3a\0b\0\2\xe4!", 9);
  Reader reader(bytes);
  EXPECT_EQ(reader.utf(), "a\ufffdb");
  EXPECT_EQ(reader.utf(), "\ufffd!");
}

TEST(Protocol, EveryMessageSurvivesTheJourneyAndEveryTruncationIsRefused) {
  Chance chance;
  for (const MessageInfo* info : allMessages()) {
    SCOPED_TRACE(info->name);
    const BookMessage* message = book().message(info->id);
    ASSERT_TRUE(message);
    EXPECT_EQ(message->name, info->name);
    const std::string body = encodeMessage(book(), *message, chance.fields(message->fields));
    std::string again;
    EXPECT_TRUE(info->copy(body, again));
    EXPECT_EQ(again, body);
    for (std::size_t size = 0; size < body.size(); ++size) {
      EXPECT_FALSE(info->copy(std::string_view(body).substr(0, size), again)) << size;
    }
  }
}

TEST(Protocol, TheBookIsComplete) {
  int requests = 0, news = 0, names = 0;
  for (const BookPage& page : book().pages()) {
    for (const BookMessage& message : page.messages) {
      ++names;
      if (message.hasBody) ++(message.isRequest() ? requests : news);
    }
  }
  EXPECT_EQ(names, 979);
  EXPECT_EQ(requests, 397);
  EXPECT_EQ(news, 381);
  EXPECT_EQ(allMessages().size(), 778u);
}

TEST(Protocol, EachModuleTakesItsShare) {
  const std::map<std::string, int> shares{{"Player", 11},
                                          {"Common", 10},
                                          {"Battle", 19},
                                          {"Character", 8},
                                          {"Hero", 21},
                                          {"Item", 11},
                                          {"Chat", 2},
                                          {"Scene", 3},
                                          {"Area", 8},
                                          {"Train", 4},
                                          {"Tower", 4},
                                          {"Shop", 6},
                                          {"World", 15},
                                          {"Material", 9},
                                          {"Official", 13},
                                          {"Quest", 3},
                                          {"Weapon", 3},
                                          {"Technology", 2},
                                          {"Rank", 7},
                                          {"Mail", 5},
                                          {"Buff", 3},
                                          {"Charge", 8},
                                          {"Politics", 3},
                                          {"Dialogue", 1},
                                          {"Newbie", 2},
                                          {"Bonus", 4},
                                          {"Prize", 6},
                                          {"Activity", 23},
                                          {"Engage", 4},
                                          {"Strategy", 1},
                                          {"Arena", 2},
                                          {"Bloc", 8},
                                          {"Drill", 4},
                                          {"Intention", 17},
                                          {"Gem", 6},
                                          {"Cardhero", 13},
                                          {"Slave", 10},
                                          {"Cross", 27},
                                          {"Aim", 5},
                                          {"Equipsoul", 3},
                                          {"Crossarenaclient", 7},
                                          {"Daily", 1},
                                          {"Personaltoken", 3},
                                          {"Expedition", 4},
                                          {"Xingpush", 4},
                                          {"Dragontreasure", 4},
                                          {"Adorn", 4},
                                          {"Crosssupremeclient", 6},
                                          {"Achievement", 4},
                                          {"Randomevent", 2},
                                          {"Kakao", 2},
                                          {"Yanwu", 2},
                                          {"Commerce", 2},
                                          {"Lvllimitsale", 3},
                                          {"Crossquest", 9},
                                          {"Continuerecharge", 2},
                                          {"Herostar", 7}};
  std::map<std::string, int> taken;
  for (const BookPage& page : book().pages()) {
    for (const BookMessage& message : page.messages) {
      if (message.hasBody && !message.isRequest() && page.name != "Connection") ++taken[page.name];
    }
  }
  EXPECT_EQ(taken, shares);
}

TEST(Protocol, NewsReachWhoeverListens) {
  struct Window : Owner {
    void fill(const List<AimInfoData>& aims) {
      for (const auto& aim : aims) targets.push_back(aim->target);
    }
    std::vector<int> targets;
  };
  const auto window = make<Window>();
  NResponder::add(ApplicationCMD::GC_AIM_LEVEL, window.get(), &Window::fill);
  const json aims = {{"aims", {{{"target", 5}}, {{"target", 9}}}}};
  const std::string body = encodeMessage(book(), *book().message("GC_AIM_LEVEL"), aims);
  EXPECT_TRUE(findMessage(MessageType::GC_AIM_LEVEL)->take(body));
  EXPECT_EQ(window->targets, (std::vector{5, 9}));
}

TEST(Protocol, LongIdsAreUnsignedAndReadableInEveryRadix) {
  const std::tuple<Long, int, const char*> cases[] = {
      {{1, 0}, 10, "4294967296"},
      {{1, 0}, 16, "100000000"},
      {{1, 0}, 36, "1z141z4"},
      {{0, 4294967295}, 10, "4294967295"},
      {{4294967295, 4294967295}, 10, "18446744073709551615"},
      {{}, 10, "0"}};
  for (const auto& [id, radix, text] : cases) EXPECT_EQ(id.toString(radix), text);
  EXPECT_THROW(Long().toString(1), std::invalid_argument);
  EXPECT_THROW(Long().toString(37), std::invalid_argument);
  EXPECT_EQ(Long::fromNumber(-1), (Long{4294967295, 4294967295}));
  EXPECT_EQ(Long::fromNumber(4294967301.), (Long{1, 5}));
  EXPECT_EQ((Long{1, 5}).toNumber(), 4294967301.);
}

TEST(Protocol, WhatIsTooLongOrTooWideIsCutOrRefused) {
  Writer out;
  out.i8(200);
  out.i16(65836);
  Reader in(out.bytes());
  EXPECT_EQ(in.i8(), -56);
  EXPECT_EQ(in.i16(), 300);
  out.utf(std::string(65535, 'x'));
  EXPECT_TRUE(out.isWhole());
  out.utf(std::string(65536, 'x'));
  EXPECT_FALSE(out.isWhole());
  Reader broken(std::string_view("\0\4\xff\xe4\xbd\xa0", 6));
  EXPECT_EQ(broken.utf(), "\xef\xbf\xbd你");
}

}  // namespace
