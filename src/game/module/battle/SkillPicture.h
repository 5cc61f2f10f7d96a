// A hero who cuts in with his skill: a banner, his face, and the skill's name.
#pragma once

#include "platform/core/Sequence.h"
#include "platform/display/Container.h"

class GIcon;
class GLabel;

class SkillPicture final : public Container {
 public:
  struct CutIn {
    std::string name;
    bool isLeft = true, isBlocked = false, isBounced = false;
    int left = 0, right = 0;  // faces; none for 0
    int soldierIcon = 0;
  };
  Sequence playEffect(CutIn what);
  void stop() { setVisible(false); }

 protected:
  void initialize() override;

 private:
  void prepare(const CutIn& what);
  void showWords(const CutIn& what);
  void rushPast(bool isLeft);
  void slide(float x);
  void showAnswer(const CutIn& what);
  float restOf(const Ptr<GIcon>& face) const;

  Ptr<GIcon> banner_, left_, right_;
  Ptr<Container> lights_, name_;
  Ptr<Node> rays_, streaks_[24], edge_, blocked_, bounced_, worse_;
  Ptr<GLabel> text_;
};
