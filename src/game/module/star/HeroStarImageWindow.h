// The star map of each hero: which stars he has lit, and what they gave him.
#pragma once

#include "game/common/model/UserHeroData.h"
#include "game/component/GList.h"
#include "game/component/window/Dialog.h"

class HelpButton;
class HeroHeadItem;
class SimpleLabel;
class StarMapPages;

class HeroStarImageWindow final : public TabWindow {
 public:
  HeroStarImageWindow() { setTextures("jiangxing", "5003", Memory::GivenBack); }

 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void makeFoot();
  void fillHeroes();
  void ask();
  void showMap(int mapId, int currActPointId, int nextActPointId, const std::string& skills);
  void fillPages();
  void select(int point, bool isAuto);

  Ptr<UserHeroData> hero_;
  int finished_ = 0, next_ = 0;

  Ptr<GList<HeroHeadItem>> heads_;
  Ptr<StarMapPages> pages_;
  Ptr<SimpleLabel> skills_;
  Ptr<GButton> clear_;
  Ptr<HelpButton> help_;
};
