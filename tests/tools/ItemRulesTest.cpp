// Bags as the server keeps account of them.
#include "server/rules/Items.h"

#include <gtest/gtest.h>

#include "support/ServerPlayer.h"

namespace {

TEST(ItemRulesTest, ABagOf500ItemsIsToldInFramesThatHoldThem) {
  ServerPlayer player;
  gainGoods(player.visitor, 5906, 500);
  player.heard.clear();
  std::size_t longest = 0;
  player.visitor.send = [&, hear = player.visitor.send](int id, const std::string& body) {
    longest = std::max(longest, body.size());
    hear(id, body);
  };
  tellBags(player.visitor);
  EXPECT_LT(longest, 65000u);
  int told = 0;
  for (const auto& [message, fields] : player.heard) {
    const Json items = fields.value("items", Json::array({fields.value("item", Json())}));
    for (const Json& item : items) told += item["templateId"] == 5906;
  }
  EXPECT_EQ(told, 500);
}

}  // namespace
