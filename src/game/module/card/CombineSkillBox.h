// What suits a hero: the cards that make him stronger, and the skills of cards together.
#pragma once

#include "game/common/model/UserHeroData.h"
#include "game/component/GList.h"

class GLabel;
class MajorSkillItem;
class SecdSkillItem;
class TabBar;

class CombineSkillBox final : public Container {
 public:
  void setHero(const UserHeroData& hero);

 protected:
  void initialize() override;

 private:
  void showTab();
  void showSkills(const Long& hero, List<int> skills);
  void markChosen();  // the skill that the hero uses

  Ptr<TabBar> tabs_;
  Ptr<Container> major_, together_;
  Ptr<GLabel> title_, none_;
  Ptr<GList<MajorSkillItem>> cards_;
  Ptr<GList<SecdSkillItem>> skills_;
};
