#include "game/module/mission/MissionItem.h"

#include <cmath>

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/BattleManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/common/resource/ResourceManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/Payment.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/UINameType.h"
#include "platform/display/Mask.h"
#include "platform/display/Movie.h"
#include "platform/display/Touch.h"

namespace {

constexpr int BRANCH = 3;  // the type of stages that are worn down, and begun anew for gold
constexpr Color PALE = rgb(0xfff4d6);
constexpr float NAME = 200, PLATE = 52, FADES = 30;  // the ends of a name's ground

std::string nameOf(const RaidInfoData& stage) {  // for the tutorial
  return UINameType::RENDER_RAID_ITEM + ("_" + textOf(stage.raidID));
}

bool isTooHigh(const RaidInfoData& stage) {
  return PlayerModelLocator::instance().level < stage.unlockLevel;
}

}  // namespace

void MissionItem::initialize() {
  picture_ = add(make<Picture>());
  strip_ = add(image("namebg"));
  progress_ = add(StyleManager::createComponentByStyle<GProgressBar>(
      StyleManager::STYLE_PROGRESSBAR_NORMAL, {PLATE, 13}));
  progress_->setRange(0, 100);
  name_ = add(label("black-bf-20", "", {.align = Align::Center, .maxWidth = NAME, .bold = true}));
  name_->setShrinks(true);
  flag_ = add(image("7/flag"));
  reward_ = make<Container>();
  reward_->add(image("7/mw_di", {PLATE, PLATE}));
  currency_ = reward_->add(make<Picture>(), {6, 6});
  hero_ = reward_->add(make<GIcon>(Point{72, 72}), {-15, -15});
  hero_->setMask(joined({}, {{{41, 41}, 21}}));
  frame_ = reward_->add(image("7/fb_touxiang_s", {42, 42}), {5, 5});
  setUnit(true);
  on(TOUCHED, this, &MissionItem::touched);
}

float MissionItem::iconWidth() const { return picture_->width(); }
float MissionItem::iconHeight() const { return picture_->height(); }

Point MissionItem::centre() const { return position() + Point{iconWidth() / 2, iconHeight() / 2}; }

void MissionItem::setData(Ptr<RaidInfoData> stage) {
  if (data_) UIModelLocator::removeUI(nameOf(*data_), *this);
  data_ = std::move(stage);
  alerting_ = false;
  setVisible(data_ != nullptr);
  if (!data_) return;
  UIModelLocator::addUI(nameOf(*data_), *this);
  setPosition({static_cast<float>(data_->positionX), static_cast<float>(data_->positionY)});
  const char* look = data_->unlocked > 0 ? "7/terrain" : "7/terrains";
  picture_->setTexture(StyleManager::texture(look + textOf(data_->raidIcon)));
  invalidate();
  showName();
  flag_->setVisible(data_->finished > 0);
  flag_->setPosition({iconWidth() - flag_->width(), iconHeight() / 2 - flag_->height()});
  showReward();
  showProgress();
  setTouchable(data_->unlocked > 0);
  if (std::exchange(resetID_, 0) == data_->raidID && data_->finished <= 0) playReset();
}

void MissionItem::showName() {
  std::string text = data_->raidName;
  if (isTooHigh(*data_) && data_->unlocked > 0)
    text += StringUtil::substitute(localText("mission.openLevel"), data_->unlockLevel);
  constexpr int RED = 5;
  name_->setColor(ColorUtil::getColorByQuality(data_->difficulty));
  name_->setFormat(&TextFormat::edge, data_->difficulty == RED
                                          ? std::optional(TextEdge{Coat::Outline, 2, PALE})
                                          : std::nullopt);
  name_->setText(text);
  name_->setPosition({(iconWidth() - NAME) / 2, iconHeight() - 16});
  const float width = std::max(iconWidth(), name_->width() + 2 * FADES);
  strip_->setSize(width, name_->height());
  strip_->setPosition({(iconWidth() - width) / 2, name_->y()});
}

void MissionItem::showReward() {
  const bool hasCurrency = data_->outputIcon > 0,
             hasHero = data_->dropHeroHeadIcon > 0 && data_->finished <= 0;
  reward_->removeFromParent();  // hidden, it would still count as the node's area
  if (hasCurrency || hasHero) add(reward_, {std::floor((iconWidth() - PLATE) / 2), -40});
  currency_->setVisible(hasCurrency);
  if (hasCurrency) {
    currency_->setTexture(StyleManager::texture(CapitalType::getIcon(data_->outputIcon)));
    currency_->setSize(40, 40);
  }
  hero_->setVisible(hasHero);
  frame_->setVisible(hasHero);
  if (hasHero) hero_->setSource(ResourcePath::getHeroHeadImage(textOf(data_->dropHeroHeadIcon)));
}

void MissionItem::showProgress() {
  progress_->setVisible(data_->raidType == BRANCH && data_->finished <= 0);
  progress_->setWidth(iconWidth());
  progress_->setPosition({0, name_->y() + 23});
  progress_->setValue(100 - data_->percentage);
}

void MissionItem::playReset() {
  if (!reset_) {
    const auto pack = ResourceManager::getTextureResource("7");
    if (!pack) return;
    reset_ = pack->createFrameClip("reset");
    reset_->setLoops(false);
    reset_->on(MOVIE_ENDED, this, [this] { reset_->removeFromParent(); });
  }
  add(reset_, {(iconWidth() - reset_->width()) / 2, (iconHeight() - reset_->height()) / 2});
}

void MissionItem::touched(Touch& touch) {
  if (!isEnabled()) return;
  const bool isDown = touch.phase() == Phase::Began || touch.phase() == Phase::Moved;
  setAlpha(isDown ? 0.7f : 1);
  if (touch.phase() != Phase::Ended || !touch.isOver(*this)) return;
  SoundModelLocator::playSound(SoundType::SOUND_CLICK);
  if (BattleManager::canBattle()) choose();
  if (alerting_) BattleManager::gotoRaidID = 0;
}

void MissionItem::choose() {
  if (isTooHigh(*data_)) {
    TipManager::tell(localText("mission.tipLevel"));
  } else if (data_->raidType == BRANCH && data_->finished > 0) {
    pay(*this, ConsumeType::BRANCH_RAID_RESET, {data_->raidID},
        {.onPaid = [this, id = data_->raidID] { resetID_ = id; },
         .until = ApplicationCMD::GC_RAID_CHAPTER_INFO});
  } else {
    BattleManager::requestRaidInfo(data_->raidID);
  }
}
