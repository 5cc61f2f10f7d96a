// The cell of a hero list. What stands for an empty or a closed place can't be chosen.
//
//   heads_ = add(list<HeroHeadItem>({109, 479}, vertical(1)), {28, 10});
//   showMore(*heads_);
#pragma once

#include "game/common/model/UserHeroData.h"
#include "game/component/GList.h"

class HeroIcon;
class Picture;

class HeroHeadItem : public GListItemRenderer<UserHeroData> {
 protected:
  void initialize() override;
  void show(UserHeroData* hero) override;
  bool takesTap() override;

 private:
  void offerTip(int heroID);

  Ptr<HeroIcon> head_;
  Ptr<Node> waiting_;
  Ptr<Picture> soldiers_;
};

// Arrows below it, while there are more heroes above or below.
void showMore(GList<HeroHeadItem>& heads);
