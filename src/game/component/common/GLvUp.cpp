#include "game/component/common/GLvUp.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/EffectManager.h"
#include "game/common/managers/LayerManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/resource/ResourceManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/constant/CapitalType.h"
#include "game/net/protocol/Character.h"
#include "platform/core/Loop.h"

namespace {

constexpr Time ALONE = 3s;

}  // namespace

void GLvUp::listen() {
  static Scope life;
  NResponder::add(
      ApplicationCMD::GC_LEVEL_UP, life,
      [](int level, const List<BonusInfoData>& bonuses, int extra, const std::string& tip) {
        static Ptr<GLvUp> banner;
        const auto pack = ResourceManager::getTextureResource("4");
        const bool isFighting = ScreenManager::currentScreen() == ScreenType::BATTLE_SCREEN;
        if (isFighting || !pack || !pack->isLoaded()) return;
        if (!banner) banner = make<GLvUp>();
        LayerManager::addToLayer(banner, Layer::Tip);
        banner->updateView(level, bonuses, extra, tip);
      });
}

void GLvUp::initialize() {
  setTouchable(false);
  add(image("4/sz_di", {960, 240}, {121, 5, 1, 230}));
  add(image("4/sz_wem_1"), {139, 50});
  level_ = add(label("artNumber-60", "", {.align = Align::Center, .maxWidth = 150, .size = 35}),
               {505, 60});
  float y = 103;
  for (auto* line : {&rewards_[0], &rewards_[1], &extra_}) {
    *line = add(label("black-bf-24", "",
                      {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = 682}),
                {139, y});
    y += 39;
  }
}

void GLvUp::updateView(int newLevel, const List<BonusInfoData>& bonuses, int extraBonusLevelTip,
                       const std::string& tip) {
  setPosition({(static_cast<float>(StageManager::stageLayoutWidth) - 960) / 2,
               (static_cast<float>(StageManager::stageLayoutHeight) - 240) / 2});
  level_->setText(textOf(newLevel));
  const auto text = [](const char* key) { return LocaleManager::getString(key); };
  std::string extra = tip;
  if (tip.empty() && extraBonusLevelTip != 0) {
    extra = StringUtil::substitute(text("common.willArriveLevel.@text"), extraBonusLevelTip);
  }
  extra_->setText(extra);
  for (std::size_t i = 0; i < std::size(rewards_); ++i) {
    const bool isGiven = i < bonuses.size();
    rewards_[i]->setText(isGiven ? StringUtil::substitute(
                                       text("common.getMaterialNum.@text"), bonuses[i]->bonusValue,
                                       CapitalType::getName(bonuses[i]->bonusType))
                                 : "");
  }
  SoundModelLocator::playSound(SoundType::SOUND_PLAYERLEVELUP);
  if (!EffectManager::isPlaying("levelUpEffect", "levelup")) celebrate();
}

// With its effect, or for a while where that can't be shown.
void GLvUp::celebrate() {
  const auto leave = [this] {
    celebrating_.end();
    removeFromParent();
  };
  celebrating_.end();
  Loop::clock().after(celebrating_, ALONE, [=] {
    if (!EffectManager::isPlaying("levelUpEffect", "levelup")) leave();
  });
  EffectManager::playEffect(*this, {400, 80}, "levelUpEffect", "levelup", 2,
                            [leave, begun = Loop::clock().now()] {
                              if (Loop::clock().now() > begun) leave();
                            });
}
