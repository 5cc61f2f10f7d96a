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
constexpr float FACE_TOP = -114, OVERHANG = 60, NAME = 380, WORSE_TOP = 220;
constexpr Time PICTURES = 200ms, SLIDE = 300ms, READ = 900ms, BEFORE_ANSWER = 200ms, ANSWER = 500ms,
               RECOIL = 100ms, BLOCKED = 1600ms, BOUNCED = 200ms;

float stageWidth() { return static_cast<float>(StageManager::stageLayoutWidth); }
float bannerLeft() { return std::trunc((stageWidth() - BANNER.x) / 2); }
// Mirrored, its place is its right edge.
float bannerX(bool isLeft) { return isLeft ? bannerLeft() : bannerLeft() + BANNER.x; }

}  // namespace

void SkillPicture::initialize() {
  setTouchable(false);
  banner_ = add(make<GIcon>(BANNER));
  rays_ = add(image("5/zd_xa"));
  rays_->setPivot({rays_->width() / 2, rays_->height() / 2});
  // Cut off where the banner ends.
  const auto faces = add(make<Container>());
  faces->setClip(Rect{-2000, -400, 6000, 400 + BANNER.y});
  left_ = faces->add(make<GIcon>(FACE));
  right_ = faces->add(make<GIcon>(FACE));
  right_->setScaleX(-1);
  name_ = add(image("5/zf_di", {NAME, 76}));
  text_ =
      add(label("blackgrow-30", "",
                {.color = rgb(0xf0e1b6), .align = Align::Center, .maxWidth = NAME, .size = 46}));
  text_->setPivot({NAME / 2, 30});
  blocked_ = add(image("5/defance"));
  worse_ = add(image("5/worse"));
  bounced_ = add(image("5/bounce"));
  setVisible(false);
}

// Waits go by the clock: pictures that come late change nothing.
Sequence SkillPicture::playEffect(CutIn what) {
  prepare(what);
  co_await after(PICTURES);
  const auto& actor = what.isLeft ? left_ : right_;
  tween(*banner_, {.x = bannerX(what.isLeft)}, SLIDE, {.ease = Ease::linear});
  tween(*actor, {.x = restOf(actor)}, SLIDE, {.ease = Ease::linear});
  co_await after(SLIDE);
  showWords(what);
  if (what.isBlocked || what.isBounced) {
    const auto& target = what.isLeft ? right_ : left_;
    co_await after(BEFORE_ANSWER);
    tween(*target, {.x = restOf(target)}, ANSWER, {.ease = Ease::bounceInOut});
    co_await after(ANSWER);
    showAnswer(what);
    co_await after(what.isBlocked ? BLOCKED : BOUNCED);
  } else {
    co_await after(READ);
  }
  const float away = what.isLeft ? -stageWidth() : stageWidth();
  tween(*banner_, {.x = bannerX(what.isLeft) + away}, SLIDE, {.ease = Ease::linear});
  co_await tweened(*this, {.alpha = 0}, SLIDE, {.ease = Ease::in});
  setVisible(false);
}

void SkillPicture::prepare(const CutIn& what) {
  setPosition(
      {0, std::trunc((static_cast<float>(StageManager::stageLayoutHeight) - BANNER.y) / 2)});
  const int kind = std::clamp(what.soldierIcon / 100000, 1, 4);
  banner_->setSource(ResourcePath::getWarBigSkillBGImage("zd_tx_" + textOf(kind)));
  const auto face = [](const Ptr<GIcon>& icon, int id, float x) {
    icon->setVisible(id > 0);
    if (id > 0) icon->setSource(ResourcePath::getHeroHalfImage(id));
    icon->setPosition({x, FACE_TOP});
  };
  face(left_, what.left, -FACE.x);
  face(right_, what.right, stageWidth() + FACE.x);
  text_->setText(what.name);
  for (const Ptr<Node>& later : {name_, Ptr<Node>(text_), blocked_, worse_, bounced_, rays_})
    later->setVisible(false);
  banner_->setScaleX(what.isLeft ? 1.f : -1.f);
  banner_->setPosition({what.isLeft ? -BANNER.x : stageWidth() + BANNER.x, 0});
  setAlpha(1);
  setVisible(true);
}

float SkillPicture::restOf(const Ptr<GIcon>& face) const {
  return face == left_ ? std::max(0.f, bannerLeft() - OVERHANG)
                       : std::min(stageWidth(), bannerLeft() + BANNER.x + OVERHANG);
}

void SkillPicture::showWords(const CutIn& what) {
  const auto show = [](const Ptr<Node>& node, Point at) {
    node->setPosition(at);
    node->setVisible(true);
  };
  const float middle = stageWidth() / 2;
  show(rays_, {middle, BANNER.y / 2});
  rays_->setRotation(0);
  tween(*rays_, {.rotation = 1}, 3s, {.ease = Ease::linear});
  show(name_, {middle - NAME / 2, BANNER.y - 84});
  show(text_, {middle, BANNER.y - 48});
  text_->setScale(2);
  tween(*text_, {.scale = 1}, 200ms, {.ease = Ease::backOut});
  const auto& battle = BattleModelLocator::getInstance();
  if (what.isLeft && battle.attackers.isWorse) {
    show(worse_, {bannerLeft() + 50, WORSE_TOP});
  } else if (battle.defenders.isWorse) {
    show(worse_, {bannerLeft() + BANNER.x - 50 - worse_->width(), WORSE_TOP});
  }
}

// Who acted is thrown back, farther by his own skill than by a shield.
void SkillPicture::showAnswer(const CutIn& what) {
  const auto& actor = what.isLeft ? left_ : right_;
  const float recoil = what.isBlocked ? 30 : 80;
  tween(*actor, {.x = restOf(actor) + (what.isLeft ? -recoil : recoil)}, RECOIL);
  const auto& caption = what.isBlocked ? blocked_ : bounced_;
  caption->setPosition({(stageWidth() - caption->width()) / 2, 40});
  caption->setVisible(true);
}
