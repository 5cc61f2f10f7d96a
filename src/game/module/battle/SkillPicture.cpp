#include "game/module/battle/SkillPicture.h"

#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/GLabel.h"
#include "platform/data/Text.h"
#include "platform/motion/Tween.h"

namespace {

constexpr Point BANNER{900, 280}, FACE{400, 560};
constexpr Time SLIDE = 300ms, ANSWER = 500ms, READ = 700ms;

}  // namespace

void SkillPicture::initialize() {
  setTouchable(false);
  banner_ = add(make<GIcon>(BANNER));
  rays_ = add(image("5/zd_xa"));
  // Cut off where the banner ends.
  const auto faces = add(make<Container>());
  faces->setClip(Rect{-2000, -400, 6000, 400 + BANNER.y});
  left_ = faces->add(make<GIcon>(FACE));
  right_ = faces->add(make<GIcon>(FACE));
  right_->setScaleX(-1);
  name_ = add(image("5/zf_di", {380, 76}));
  text_ = add(label("blackgrow-30", "",
                    {.color = rgb(0xf0e1b6), .align = Align::Center, .maxWidth = 380, .size = 46}));
  blocked_ = add(image("5/defance"));
  worse_ = add(image("5/worse"));
  bounced_ = add(image("5/bounce"));
  setVisible(false);
}

Sequence SkillPicture::playEffect(CutIn what) {
  const auto width = static_cast<float>(StageManager::stageLayoutWidth),
             height = static_cast<float>(StageManager::stageLayoutHeight);
  const Point base{std::trunc((width - BANNER.x) / 2), std::trunc((height - BANNER.y) / 2)};
  setPosition({0, base.y});
  const int kind = std::clamp(what.soldierIcon / 100000, 1, 4);
  banner_->setSource(ResourcePath::getWarBigSkillBGImage("zd_tx_" + textOf(kind)));
  const auto face = [](const Ptr<GIcon>& icon, int id) {
    icon->setVisible(id > 0);
    if (id > 0) icon->setSource(ResourcePath::getHeroHalfImage(id));
  };
  face(left_, what.left);
  face(right_, what.right);
  text_->setText(what.name);
  for (const Ptr<Node>& later : {name_, Ptr<Node>(text_), blocked_, worse_, bounced_, rays_})
    later->setVisible(false);
  const float bannerX = what.isLeft ? base.x : base.x + BANNER.x, away = what.isLeft ? -1.f : 1.f;
  banner_->setScaleX(what.isLeft ? 1.f : -1.f);
  banner_->setPosition({what.isLeft ? -BANNER.x : width + BANNER.x, 0});
  left_->setPosition({-FACE.x, -114});
  right_->setPosition({width + FACE.x, -114});
  setAlpha(1);
  setVisible(true);
  const float leftRest = std::max(0.f, base.x - 60),
              rightRest = std::min(width, base.x + BANNER.x + 60);
  const auto& actor = what.isLeft ? left_ : right_;
  const auto& target = what.isLeft ? right_ : left_;
  const auto rest = [&](const Ptr<GIcon>& icon) { return icon == left_ ? leftRest : rightRest; };
  tween(*banner_, {.x = bannerX}, SLIDE, {.ease = Ease::linear});
  tween(*actor, {.x = rest(actor)}, SLIDE, {.ease = Ease::linear});
  co_await after(SLIDE);
  rays_->setPosition({(width - rays_->width()) / 2, (BANNER.y - rays_->height()) / 2});
  rays_->setVisible(true);
  name_->setPosition({(width - 380) / 2, BANNER.y - 84});
  text_->setPosition({(width - 380) / 2, BANNER.y - 78});
  name_->setVisible(true);
  text_->setVisible(true);
  if (target->visible()) {
    tween(*target, {.x = rest(target)}, ANSWER, {.ease = Ease::bounceInOut});
    co_await after(ANSWER);
    const auto& caption = what.isBlocked ? blocked_ : bounced_;
    caption->setPosition({(width - caption->width()) / 2, 40});
    caption->setVisible(what.isBlocked || what.isBounced);
  }
  const auto& battle = BattleModelLocator::getInstance();
  if ((what.isLeft ? battle.attackers : battle.defenders).isWorse) {
    worse_->setPosition({what.isLeft ? leftRest + 60 : rightRest - 200, BANNER.y - 60});
    worse_->setVisible(true);
  }
  co_await after(READ);
  tween(*banner_, {.x = bannerX + away * (width + BANNER.x)}, SLIDE, {.ease = Ease::linear});
  co_await tweened(*this, {.alpha = 0}, SLIDE);
  setVisible(false);
}
