// A troop on the field: as many figures as it has strength left, and what it does and suffers.
#pragma once

#include "game/common/battle/BattleRound.h"
#include "platform/display/Container.h"

class AnimationPacket;
class FrameMoviePlayer;
class GIcon;
class GLabel;
class Picture;
class ProgressBar;

class Character final : public Container {
 public:
  Character(bool isLeft, Ptr<HeroBattleInfoData> hero, Ptr<HeroSoldierData> troop)
      : soldierData(std::move(troop)), isLeft_(isLeft), hero_(std::move(hero)) {}

  const Ptr<HeroSoldierData> soldierData;

  void showFigures();  // once it comes into sight
  bool isReady() const { return loading_ == 0; }
  bool isShooting() const;
  bool isRiding() const;

  void playAnimation(const char* name, int loops);  // without its side: "Run"
  void setProgressVisible(bool visible);
  void setLose(const BattleLoss& loss);
  void setAttack(int result);
  enum class Role { Actor, Hit };
  void playSkillEffect(const std::string& effect, Role role);
  bool playCollicion(int result);
  void showSkillIcon();
  void hideSkillIcon();
  void fallAndGo();

 protected:
  void initialize() override;

 private:
  struct Formation {
    int rows, columns, gap;
  };
  struct Group {  // a third of the troop
    Ptr<GLabel> strength;
    Ptr<ProgressBar> bar;
  };

  int kind() const;  // foot, archers, riders, engines
  void makeStrength();
  void makeIcons();
  void load(const std::string& path, bool isGeneral);
  void place(const AnimationPacket& packet, bool isGeneral);
  void setRemain(int value);
  void thinOut();
  void tellLoss(const std::string& text, Color color, Time delay = {});
  void setEffectBuffs(const List<BattleEffectActionData>& effects);
  std::string movement(const std::string& name) const { return (isLeft_ ? "L_" : "R_") + name; }

  bool isLeft_, isSeen_ = false, isGround_ = false;
  Ptr<HeroBattleInfoData> hero_;
  int loading_ = 0;
  std::string animation_ = "Idle";
  int loops_ = 0;
  Ptr<Container> figures_, labels_, buffs_, icon_;
  std::vector<Ptr<FrameMoviePlayer>> soldiers_;  // the last one falls first
  Ptr<FrameMoviePlayer> general_;
  Group groups_[3];
  Ptr<Picture> tactic_;
  Ptr<GIcon> head_;
  std::vector<std::string> shownBuffs_;
};
