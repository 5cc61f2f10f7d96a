// Who fights at the front of one side: his head, his troops and what lasts on him.
#pragma once

#include "game/component/GIcon.h"
#include "game/component/GLabel.h"
#include "game/component/GProgressBar.h"
#include "game/net/protocol/Battle.h"

class BattleHeroPanel final : public Container {
 public:
  static constexpr float WIDTH = 380;

  explicit BattleHeroPanel(int location) : location_(location) {}

  void showHero();      // the side's foremost, if it is another one
  void showStrength();  // after a loss
  void showBuffs();     // once they are known
  void forget();        // the next hero is drawn anew, even if it is the same
  bool shows(const Long& heroUUID) const { return hero_ && hero_->heroUUID == heroUUID; }

 protected:
  void initialize() override;

 private:
  template <typename Kind>
  Ptr<Kind> put(const Ptr<Kind>& part, Point place, float width);
  bool drawBuffs();
  void askDetails(Touch& touch);

  int location_;
  Ptr<HeroBattleInfoData> hero_;
  std::optional<Long> buffOwner_;
  Ptr<GIcon> head_;
  Ptr<GLabel> name_, level_;
  Ptr<Picture> country_;
  Ptr<GProgressBar> strength_;
  Ptr<Container> buffs_;
};
