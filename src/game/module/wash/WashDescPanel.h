// A piece of gear with its skills, and the ways to wash it.
#pragma once

#include "game/component/common/Answer.h"
#include "game/net/protocol/Item.h"

class GButton;
class GLabel;
class ItemIcon;
class SimpleLabel;
class WashSecretSkill;
struct UserHeroData;

class WashDescPanel final : public Container {
 public:
  void updateWashData(const ItemGCMessage::GC_WASH_UPDATE& counters);
  void setItem(const Ptr<CommonItem>& item, const Ptr<UserHeroData>& hero);
  void close();
  bool isStillThere() const;

 protected:
  void initialize() override;

 private:
  enum Kind { Free, Gold, Vip };
  struct Way {  // a button, with its price or what pays it above
    Ptr<GButton> button;
    Ptr<SimpleLabel> count, price;
  };
  struct Skill {
    Ptr<GLabel> name, value;
    Ptr<Node> risen;
  };

  Way makeWay(const char* key, Kind kind);
  Controls buttons() const;
  void changed();
  void refresh();
  void showSkills();
  void showCounters();
  void wash(Kind kind);
  void send(Kind kind);

  Ptr<CommonItem> item_;
  Ptr<UserHeroData> hero_;
  std::string uuid_;  // of the item that the player sees
  List<AttrDescSpecData> before_;
  ItemGCMessage::GC_WASH_UPDATE counters_;
  Waiting washing_;

  Ptr<ItemIcon> icon_;
  Skill skills_[3];
  Ptr<WashSecretSkill> secret_;
  Way ways_[3];
};
