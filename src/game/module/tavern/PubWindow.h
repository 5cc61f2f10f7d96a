// The tavern: heroes, advisors and legends for hire.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/module/tavern/PubItem.h"

class CivilInfoPanel;
class PubInfoPanel;
class RaidHeroNamePanel;
class SimpleLabel;
class TsHeroInfoPanel;

class PubWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onData() override;
  void onOpen() override;

 private:
  struct Page {
    int heroType;
    Ptr<GButton> tab;
    Ptr<Node> list;
    Ptr<PubInfoPanel> panel;
  };

  template <typename Item, typename Panel>
  Ptr<GList<Item>> addPage(int heroType, const char* picture, const char* cells, Ptr<Panel> panel);
  void choose(int heroType);
  void showPage(int heroType, int currentHired, int maxCanHire);
  void showCount(int currentHired, int maxCanHire);
  void showPanel();
  void updated(const HeroGCMessage::GC_TAVERN_HERO_UPDATE& hero);
  void unlocked(int succes);

  int shown_ = 0;  // whose list is seen; none has come yet
  std::vector<Page> pages_;
  Ptr<SimpleLabel> count_;
  Ptr<GList<PubWjItem>> heroes_, legends_;
  Ptr<GList<PubWgItem>> advisors_;
  Ptr<TsHeroInfoPanel> legendPanel_;
  Ptr<RaidHeroNamePanel> names_;
};
