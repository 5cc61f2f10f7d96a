#include "game/component/common/GLvUp.h"

#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/EffectManager.h"
#include "game/common/managers/LayerManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ResizeManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/resource/ResourceManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/common/InTurn.h"
#include "game/constant/CapitalType.h"
#include "game/net/protocol/Character.h"
#include "platform/core/Loop.h"
#include "platform/display/Stage.h"
#include "platform/motion/Tween.h"

namespace {

constexpr Time GLANCE = 2s, READ = 4500ms;
constexpr Point TITLE{139, 50}, NUMBER{580, 78};

}  // namespace

void GLvUp::listen() {
  static Scope life;
  NResponder::add(
      ApplicationCMD::GC_LEVEL_UP, life,
      [](int level, const List<BonusInfoData>& bonuses, int extra, const std::string& tip) {
        const auto pack = ResourceManager::getTextureResource("4");
        if (!pack || !pack->isLoaded()) return;
        static const auto& banner = *new Ptr<GLvUp>(make<GLvUp>());
        showInTurn(banner, [=] {
          if (ScreenManager::currentScreen() == ScreenType::BATTLE_SCREEN) return;
          LayerManager::addToLayer(banner, Layer::Tip);
          banner->updateView(level, bonuses, extra, tip);
        });
      });
}

void GLvUp::initialize() {
  setTouchable(false);
  NResponder::add(ResizeManager::RESIZED, this, &GLvUp::place);
  band_ = add(image("4/sz_di", {960, 240}, {121, 5, 1, 230}));
  const auto sky = add(make<Container>());
  sky->setClip(Rect{0, 2, 960, 236});
  rays_ = sky->add(image("4/item_light"), NUMBER);
  rays_->setPivot({rays_->width() / 2, rays_->height() / 2});
  rays_->setAlpha(0.3f);
  light_ = add(make<Container>());
  title_ = add(image("4/sz_wem_1"));
  number_ = add(make<Container>(), NUMBER);
  level_ = number_->add(
      label("artNumber-60", "", {.align = Align::Center, .maxWidth = 150, .size = 35}), {-75, -18});
  for (auto* line : {&rewards_[0], &rewards_[1], &extra_}) {
    *line = add(label("black-bf-24", "",
                      {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = 682}));
  }
}

void GLvUp::place() {
  setPosition({(static_cast<float>(StageManager::stageLayoutWidth) - 960) / 2,
               (static_cast<float>(StageManager::stageLayoutHeight) - 240) / 2});
}

void GLvUp::updateView(int newLevel, const List<BonusInfoData>& bonuses, int extraBonusLevelTip,
                       const std::string& tip) {
  place();
  level_->setText(textOf(newLevel));
  const auto text = [](const char* key) { return LocaleManager::getString(key); };
  std::string extra = tip;
  if (tip.empty() && extraBonusLevelTip != 0) {
    extra = StringUtil::substitute(text("common.willArriveLevel.@text"), extraBonusLevelTip);
  }
  extra_->setText(extra);
  for (std::size_t i = 0; i < std::size(rewards_); ++i) {
    const bool isGiven = i < bonuses.size();
    rewards_[i]->setText(
        isGiven ? StringUtil::substitute(text("common.getMaterialNum.@text"),
                                         NumberFormatter::formatRound(bonuses[i]->bonusValue),
                                         CapitalType::getName(bonuses[i]->bonusType))
                : "");
  }
  SoundModelLocator::playSound(SoundType::SOUND_PLAYERLEVELUP);
  appear();
  celebrate();
}

// The band opens, the words come in, and the number strikes last.
void GLvUp::appear() {
  band_->setPosition({0, 120});
  band_->setScaleY(0);
  tween(*band_, {.y = 0, .scaleY = 1}, 150ms);
  rays_->setRotation(0);
  rays_->setScale(0);
  tween(*rays_, {.scale = 1.8f}, 500ms, {.delay = 100ms});
  tween(*rays_, {.rotation = 0.8f}, READ, {.ease = Ease::linear});
  Point at = TITLE;
  Time delay = 100ms;
  for (const Ptr<Node>& words :
       {title_, Ptr<Node>(rewards_[0]), Ptr<Node>(rewards_[1]), Ptr<Node>(extra_)}) {
    if (words != title_ && words->content().width == 0) continue;
    words->setPosition(at + Point{0, 16});
    words->setAlpha(0);
    tween(*words, {.y = at.y, .alpha = 1}, 200ms, {.delay = delay});
    at.y += words == title_ ? 53 : 39;
    delay += 80ms;
  }
  number_->setScale(3);
  number_->setAlpha(0);
  tween(*number_, {.alpha = 1, .scale = 1}, 250ms, {.delay = 450ms, .ease = Ease::backOut});
}

// Until it has been read, or for a glance where the player goes on.
void GLvUp::celebrate() {
  EffectManager::playEffect(*light_, {400, 80}, "levelUpEffect", "levelup", 2);
  reader_ = make<Owner>();
  const auto leaveAfter = [this](Time wait) {
    Loop::clock().after(reader_->scope(), std::max(wait, Time{}), [this] { removeFromParent(); });
  };
  leaveAfter(READ);
  const Time begun = Loop::clock().now();
  Stage::root().on(TOUCHED, reader_.get(), [=](Touch& touch) {
    if (touch.phase() == Phase::Began) leaveAfter(begun + GLANCE - Loop::clock().now());
  });
}

void GLvUp::leaveStage() {
  Container::leaveStage();
  reader_.reset();
}
