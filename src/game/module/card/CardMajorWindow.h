// The cards of one hero: what he wears, what that brings him, and what else suits him.
#pragma once

#include "game/common/model/UserHeroData.h"
#include "game/component/GList.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Shared.h"

// Forward declarations are enough here because the members hold these types through Ptr or as a
// template argument; code that calls their methods needs the full headers.
class CardHeroHeadItem;
class CardInfoBox;
class CombineSkillBox;
class GIcon;
class SimpleLabel;

class CardMajorWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void makeHero();
  void makeTotals();
  void makeInvitation();
  void turn(int offset);
  void showTotals(const Long& hero, const List<KeyValuePairIntData>& values);
  void showSide(const Ptr<Node>& side);
  void choose(std::size_t column);
  void showSkills();

  List<UserHeroData> heroes_;
  int index_ = 0;
  bool takesTaps_ = false;

  // This pointer and the ones below are null until assigned, so nothing may use them before the
  // window is built.
  Ptr<GIcon> picture_;
  Ptr<GLabel> name_, nobody_;
  Ptr<Container> content_, totals_, invitation_;
  // Exactly two lists, so an index into this array must be 0 or 1.
  std::array<Ptr<GList<CardHeroHeadItem>>, 2> columns_;
  std::vector<Ptr<SimpleLabel>> values_;
  Ptr<CombineSkillBox> skills_;
  Ptr<CardInfoBox> cards_;
};
