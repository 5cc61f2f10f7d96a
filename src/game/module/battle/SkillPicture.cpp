#include "game/module/battle/SkillPicture.h"

#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/GLabel.h"
#include "platform/motion/Tween.h"

namespace {

constexpr Point BANNER{900, 280}, FACE{400, 560};
constexpr float FACE_TOP = -114, OVERHANG = 30, NAME = 530, LETTERS = 440, NAME_MIDDLE = 240,
                WORSE_TOP = 220, STREAK = 200;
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
  lights_ = add(make<Container>());
  rays_ = lights_->add(image("5/zd_xa"));
  rays_->setPivot({rays_->width() / 2, rays_->height() / 2});
  for (auto& streak : streaks_) streak = lights_->add(image("5/zd_liuguang"));
  // Cut off where the banner ends, behind its gold edge.
  const auto faces = add(make<Container>());
  faces->setClip(Rect{-2000, -400, 6000, 400 + BANNER.y});
  left_ = faces->add(make<GIcon>(FACE));
  right_ = faces->add(make<GIcon>(FACE));
  right_->setScaleX(-1);
  edge_ = add(image("5/zd_bian", {BANNER.x, 7}, {59, 1, 2, 5}));
  name_ = add(make<Container>());
  name_->add(image("5/zf_di", {NAME, 92}), {-NAME / 2, -46});
  text_ = name_->add(label("lishugrow-30", "",
                           {.color = rgb(0xf0e1b6),
                            .align = Align::Center,
                            .maxWidth = LETTERS,
                            .bold = true,
                            .size = 60}));
  text_->setShrinks(true);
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
  slide(bannerX(what.isLeft));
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
  slide(bannerX(what.isLeft) + away);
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
  text_->setPosition({-LETTERS / 2, -text_->height() / 2});
  for (const Ptr<Node>& later : {Ptr<Node>(name_), blocked_, worse_, bounced_, Ptr<Node>(lights_)})
    later->setVisible(false);
  const float outside = what.isLeft ? -BANNER.x : stageWidth() + BANNER.x;
  banner_->setPosition({outside, 0});
  edge_->setPosition({outside, BANNER.y - 5});
  for (const Ptr<Node>& part : {Ptr<Node>(banner_), edge_})
    part->setScaleX(what.isLeft ? 1.f : -1.f);
  setAlpha(1);
  setVisible(true);
}

void SkillPicture::slide(float x) {
  for (const Ptr<Node>& part : {Ptr<Node>(banner_), edge_})
    tween(*part, {.x = x}, SLIDE, {.ease = Ease::linear});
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
  show(lights_, {});
  show(rays_, {middle, BANNER.y / 2});
  rays_->setRotation(0);
  rays_->setScale(0.4f);
  rays_->setAlpha(1);
  tween(*rays_, {.alpha = 0, .scale = 3, .rotation = 0.6f}, 600ms);  // a flash
  rushPast(what.isLeft);
  show(name_, {middle, NAME_MIDDLE});
  name_->setScale(2);
  tween(*name_, {.scale = 1}, 200ms, {.ease = Ease::backOut});
  const auto& battle = BattleModelLocator::getInstance();
  if (what.isLeft && battle.attackers.isWorse) {
    show(worse_, {bannerLeft() + 50, WORSE_TOP});
  } else if (battle.defenders.isWorse) {
    show(worse_, {bannerLeft() + BANNER.x - 50 - worse_->width(), WORSE_TOP});
  }
}

// Streaks of light, against the way that he looks.
void SkillPicture::rushPast(bool isLeft) {
  constexpr float SOFT = 60;  // the banner's ends
  const Rect area{bannerLeft() + SOFT, 30, BANNER.x - 2 * SOFT, BANNER.y - 34};
  lights_->setClip(area);
  const float left = area.x - STREAK, right = area.x + area.width + STREAK;
  for (int i = 0; i < std::ssize(streaks_); ++i) {
    Node& streak = *streaks_[i];
    const Time delay = 40ms * i;
    streak.setScaleX(isLeft ? -1.f : 1.f);
    streak.setPosition({isLeft ? right : left, area.y + static_cast<float>((20 + i * 89) % 190)});
    streak.setAlpha(0);
    tween(streak, {.alpha = 1}, 150ms, {.delay = delay});
    tween(streak, {.x = isLeft ? left : right}, 300ms + 40ms * (i % 4),
          {.delay = delay, .ease = Ease::linear});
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
