// A million mixed messages, beside hand-written code that copies the same fields. Records in lists
// are shared there too, as windows keep them.
#include <bit>
#include <cstring>

#include "Compare.h"
#include "game/net/protocol/Aim.h"
#include "game/net/protocol/Item.h"

namespace {

// Trusts its input, which the game must not do.
class Bytes {
 public:
  explicit Bytes(const std::string& bytes) : at_(bytes.data()) {}

  template <typename Field, typename... Others>
  void copy(Field& field, Others&... others) {
    take(field);
    if constexpr (sizeof...(others) > 0) copy(others...);
  }

 private:
  template <typename Number>
  Number number() {
    std::make_unsigned_t<Number> value = 0;
    for (std::size_t i = 0; i < sizeof value; ++i) {
      value = static_cast<decltype(value)>(value << 8 | static_cast<std::uint8_t>(*at_++));
    }
    return static_cast<Number>(value);
  }
  void take(std::int8_t& value) { value = static_cast<std::int8_t>(*at_++); }
  void take(std::int16_t& value) { value = number<std::int16_t>(); }
  void take(std::int32_t& value) { value = number<std::int32_t>(); }
  void take(std::int64_t& value) { value = number<std::int64_t>(); }
  void take(std::string& text) {
    const auto size = number<std::uint16_t>();
    text.assign(at_, size);
    at_ += size;
  }
  template <typename Record>
  void take(std::vector<Ptr<Record>>& records) {
    records.resize(static_cast<std::size_t>(number<std::int16_t>()));
    for (auto& record : records) (record = std::make_shared<Record>())->read(*this);
  }

  const char* at_;
};

struct Attribute {
  std::int16_t key;
  std::string value, extra;
  void read(Bytes& in) { in.copy(key, value, extra); }
};

struct SpecialAttribute {
  std::int16_t level;
  std::string name, value, extra;
  void read(Bytes& in) { in.copy(name, level, value, extra); }
};

struct Item {
  std::int8_t usable, enhanceable, sellable;
  std::int16_t bag, index, currency, count, rarity, templateBag, position, level, catalogue, type;
  std::int32_t price, kind, expire;
  std::int64_t wearer;
  std::string uuid, name, description, icon, extra;
  std::vector<Ptr<Attribute>> attributes;
  std::vector<Ptr<SpecialAttribute>> specials;
  void read(Bytes& in) {
    in.copy(bag, index, currency, price, usable, enhanceable, sellable, wearer, uuid, name,
            description, icon, kind, count, rarity, templateBag, expire, position, level, catalogue,
            type, attributes, specials, extra);
  }
};

struct Bonus {
  std::int32_t type, amount;
  std::string icon, extra;
  void read(Bytes& in) { in.copy(type, icon, amount, extra); }
};

struct Aim {
  std::int8_t taken;
  std::int32_t id, target;
  std::vector<Ptr<Bonus>> bonuses;
  std::string extra;
  void read(Bytes& in) { in.copy(id, taken, target, bonuses, extra); }
};

struct Aims {
  std::vector<Ptr<Aim>> aims;
  std::string extra;
  void read(Bytes& in) { in.copy(aims, extra); }
};

struct AimUpdate {
  std::int8_t taken;
  std::int32_t id;
  std::string extra;
  void read(Bytes& in) { in.copy(id, taken, extra); }
};

std::string aimUpdate() {
  Writer out;
  out.i32(17), out.i8(1), out.utf("");
  return out.bytes();
}

std::string aims() {
  AimInfoData aim;
  aim.target = 30;
  for (const char* icon : {"silver", "food", "item_20413"}) {
    auto bonus = std::make_shared<MultiBonus4ClientInfoData>();
    bonus->iconId = icon;
    bonus->amount = 12'000;
    aim.rewards.push_back(bonus);
  }
  Writer out;
  out.count(10);
  for (int i = 0; i < 10; ++i) write(out, aim);
  out.utf("");
  return out.bytes();
}

std::string item() {
  CommonItem item;
  item.uuid = "8a7f3c52-1102-4be1-9d0c-55e0f6a1b7c3";
  item.name = "青龙偃月刀";
  item.desc = "关羽所用的长刀，重八十二斤。";
  item.icon = "weapon_1041";
  for (int i = 0; i < 3; ++i) {
    item.baseAttrs.push_back(std::make_shared<AttrDescBaseData>());
    item.baseAttrs.back()->mainValue = "+120";
  }
  item.specAttrs.push_back(std::make_shared<AttrDescSpecData>());
  item.specAttrs.back()->name = "武圣";
  Writer out;
  write(out, item);
  return out.bytes();
}

template <typename Record>
void copyOne(const std::string& body) {
  Record record;
  Bytes in(body);
  record.read(in);
}

}  // namespace

int main() {
  constexpr int ROUNDS = 100, MESSAGES = 10'000;
  const std::string one = aimUpdate(), many = aims(), thing = item();
  const MessageInfo *update = findMessage(MessageType::GC_AIM_LEVEL_UPDATE),
                    *list = findMessage(MessageType::GC_AIM_LEVEL);
  bool whole = true;
  const auto bare = [&](int) {
    for (int i = 0; i < MESSAGES; i += 10) {
      for (int n = 0; n < 6; ++n) copyOne<AimUpdate>(one);
      for (int n = 0; n < 3; ++n) copyOne<Item>(thing);
      copyOne<Aims>(many);
    }
  };
  const auto game = [&](int) {
    for (int i = 0; i < MESSAGES; i += 10) {
      for (int n = 0; n < 6; ++n) whole &= update->take(one);
      for (int n = 0; n < 3; ++n) {
        Reader in(thing);
        readCommonItem(in);
        whole &= !in.isShort();
      }
      whole &= list->take(many);
    }
  };
  const bool fast =
      judgeRatio("10,000 mixed messages", measure(ROUNDS, processorTime, bare, game), 2.5);
  return fast && whole ? 0 : 1;
}
