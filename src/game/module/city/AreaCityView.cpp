#include "game/module/city/AreaCityView.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/Escape.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/MainModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/common/openings/Main.h"
#include "game/component/common/Payment.h"
#include "game/component/tutorial/FloatIcon.h"
#include "game/component/tutorial/TutorialStep.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CityType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/GameFuncType.h"
#include "game/constant/UINameType.h"
#include "game/constant/UtilsBuildingPostion.h"
#include "game/module/city/AreaItem.h"
#include "game/module/city/PanelTrainBar.h"
#include "game/module/city/PanelUpgrade.h"
#include "game/net/protocol/Common.h"
#include "platform/display/Touch.h"

namespace {

constexpr int PLOTS = 16;
constexpr float BESIDE = 200;  // how far from the middle the panel stands
constexpr Event<> HAMMERS_COUNTED{"hammersCounted"};

BubbleArgs said() { return {.size = 25, .color = ColorUtil::GREEN}; }

}  // namespace

int AreaCityView::groundOf(const std::any& opening) const {
  const auto* area = std::any_cast<AreaOpening>(&opening);
  const bool isArea =
      area && area->areaType >= CityType::CITY_SILVER && area->areaType <= CityType::CITY_STEEL;
  return isArea ? area->areaType : CityType::CITY_SILVER;
}

void AreaCityView::initialize() {
  GroundView::initialize();
  for (int index = 0; index < PLOTS; ++index) {
    plots_.push_back(land().add(make<AreaItem>(index)));
  }
  addControls();
  panel_ = make<PanelUpgrade>();
  panel_->getBtnUpgrade()->on(TRIGGERED, this, &AreaCityView::upgrade);
  escapeCloses(scope(), *panel_, [this] { hidePanel(); });
  on(TOUCHED, this, &AreaCityView::touched);
  registEffects();
  always(ApplicationCMD::GC_AREA_BUILDING_LIST, &AreaCityView::fill);
  always(ApplicationCMD::GC_BUILDING_INFO_UPDATE, &AreaCityView::update);
  always(ApplicationCMD::GC_BUILDING_ADD_CHARACTER_EXP, &AreaCityView::tellExperience);
  always(ApplicationCMD::GC_BUILDING_SPEEDUP, &AreaCityView::tellSpeedup);
  always(ApplicationCMD::GC_AREA_INCOME_MODE_UPDATE,
         [this](const AreaGCMessage::GC_AREA_INCOME_MODE_UPDATE& area) {
           if (area.areaType == areaType_) output_->updateIcMode(area.incomeMode);
         });
}

void AreaCityView::addControls() {
  output_ = add(make<PanelTrainBar>());
  UIModelLocator::addUI(UINameType::BUTTON_EARNMODE, *output_);
  const auto control = [this](const char* picture, const char* name, void (AreaCityView::*act)()) {
    const auto made = add(StyleManager::createButton(picture));
    made->setName(name);
    made->on(TRIGGERED, this, act);
    return made;
  };
  build_ = control("4/zm-qunjian", UINameType::BUTTON_AUTOBUILD, &AreaCityView::build);
  hammer_ = control("4/zm-gold-jin", UINameType::BUTTON_GOLDHAMMER, &AreaCityView::hammer);
  buildsLeft_ = badge(*build_);
  hammersLeft_ = badge(*hammer_);
  auto& functions = GameFuncModelLocator::instance();
  functions.bind(&GameFuncModelLocator::earnMode, output_.get(), &PanelTrainBar::setVisible);
  functions.bind(&GameFuncModelLocator::autoBuilding, build_.get(), &GButton::setVisible);
  functions.bind(&GameFuncModelLocator::buildingGold, hammer_.get(), &GButton::setVisible);
  MainModelLocator::instance().bind(&MainModelLocator::autoLeft, buildsLeft_.get(),
                                    &Badge::setCount);
  PlayerModelLocator::instance().bind(&PlayerModelLocator::freeGoldHummerAmount, this,
                                      [this](int count) {
                                        hammersLeft_->setCount(count);
                                        NResponder::dispatch(HAMMERS_COUNTED);
                                      });
}

void AreaCityView::registEffects() {
  OpenFuncStep::registOpenEffect(
      GameFuncType::RESIDENT1, [this](std::function<void()> onComplete, const std::string& tip) {
        if (!isOnStage()) return onComplete();  // nobody could touch it
        FloatIcon::create(StyleManager::texture("4/1001"))
            ->floatPosition(*UtilsBuildingPostion::getBuildingPos(CityType::CITY_SILVER, 0),
                            std::move(onComplete), land(), tip);
      });
  OpenFuncStep::registOpenEffect(
      GameFuncType::BUILDINGGOLD, [this](std::function<void()> onComplete, const std::string& tip) {
        FloatIcon::create(StyleManager::texture("4/zm-gold-jin_up"))
            ->floatTarget(*hammer_, std::move(onComplete), FloatIcon::Space::Top, tip);
      });
}

void AreaCityView::onData() {
  const int area = groundOf(data<AreaOpening>() ? std::any(*data<AreaOpening>()) : std::any());
  if (area != areaType_) clear();  // another one may have been shown until now
  areaType_ = area;
  output_->setAreaType(areaType_);
  setGround(areaType_);
  AreaCGMessage::CG_ENTER_AREA(areaType_);
}

void AreaCityView::onOpen() {
  NResponder::dispatch(ApplicationCMD::MAINCITY_AREA_SWITCH, true);
  SoundModelLocator::playMusic(SoundType::MUSIC_FARMLAND);
}

void AreaCityView::onClose() { clear(); }

void AreaCityView::clear() {
  hidePanel();
  for (const auto& plot : plots_) plot->setVisible(false);
  areaType_ = 0;
}

void AreaCityView::onResize() {
  GroundView::onResize();
  if (!output_) return;
  const auto right = static_cast<float>(StageManager::stageLayoutWidth) - 12;
  output_->setPosition({right - 240, 74});
  build_->setPosition({right - build_->width(), 130});
  hammer_->setPosition({build_->position().x - build_->width() / 2 - hammer_->width() - 14, 130});
  if (panel_->isOnStage()) placePanel();
}

void AreaCityView::fill(const AreaGCMessage::GC_AREA_BUILDING_LIST& area) {
  if (area.areaType != areaType_) return;
  hidePanel();
  for (std::size_t i = 0; i < plots_.size(); ++i) {
    plots_[i]->setData(areaType_, i < area.buildings.size() ? area.buildings[i] : nullptr);
  }
  output_->updateIcMode(area.incomeMode);
}

void AreaCityView::update(const List<BuildingUpdateInfoData>& buildings) {
  hidePanel();
  for (const auto& building : buildings) {
    const auto plot = building->areaType == areaType_ ? plotAt(building->index) : nullptr;
    if (plot) plot->updateData(*building);
  }
}

void AreaCityView::tellExperience(const List<BuildingUpdateUserData>& buildings) {
  hidePanel();
  for (const auto& building : buildings) {
    const auto plot = building->areaType == areaType_ ? plotAt(building->index) : nullptr;
    if (!plot) continue;
    BubbleArgs args = said();
    args.icon = StyleManager::texture(CityType::getIcon(CityType::BATTLE_EXP_GAIN));
    TipManager::bubble("+" + textOf(building->level), plot, args);
  }
}

void AreaCityView::tellSpeedup(int areaType, int index, int seconds) {
  const auto plot = plotAt(index);
  if (!plot || (areaType_ != 0 && areaType != areaType_)) return;
  hidePanel();
  TipManager::bubble(StringUtil::substitute(localText("AreaCity.updateBuilding"), seconds),
                     areaType_ != 0 ? plot : nullptr, said());
}

Ptr<AreaItem> AreaCityView::plotAt(int index) const {
  const bool isThere = index >= 0 && index < static_cast<int>(plots_.size());
  return isThere ? plots_[static_cast<std::size_t>(index)] : nullptr;
}

void AreaCityView::hidePanel() {
  if (panel_) panel_->removeFromParent();
}

// Every touch closes the panel; one on a plot opens it for that one.
void AreaCityView::touched(Touch& touch) {
  if (touch.phase() != Phase::Ended) return;
  // By its place: the adviser's next hint may lie above the plot already.
  const Node* target = touch.target();
  const bool isThere = target && target->bounds(nullptr).contains(touch.position());
  const auto found = std::ranges::find_if(
      plots_, [&](const auto& plot) { return isThere && target->isInside(*plot); });
  hidePanel();
  chosen_ = found == plots_.end() ? nullptr : *found;
  const auto building = chosen_ ? chosen_->buildingInfoData() : nullptr;
  if (!building || building->canSpeedup != 0) return;
  panel_->updateView(*building, chosen_->timeLeft());
  add(panel_);
  placePanel();
}

// Beside the plot that it is about.
void AreaCityView::placePanel() {
  const Rect stage = StageManager::stageLayoutBounds(), plot = chosen_->bounds(this);
  const float aside = plot.x + plot.width / 2 <= stage.width / 2 ? BESIDE : -BESIDE;
  panel_->setPosition({std::trunc((stage.width - PanelUpgrade::SIZE.x) / 2 + aside),
                       std::trunc((stage.height - PanelUpgrade::SIZE.y) / 2)});
}

void AreaCityView::upgrade() {
  const auto building = chosen_ ? chosen_->buildingInfoData() : nullptr;
  if (!building) return;
  GButton& button = *panel_->getBtnUpgrade();
  if (building->levelupLeftTime == 0) {
    return awaitAnswer(button, AreaCGMessage::CG_UPGRADE_BUILDING(areaType_, building->index),
                       ApplicationCMD::GC_BUILDING_INFO_UPDATE);
  }
  pay(button, ConsumeType::SPEED_UP_BUILDING, {areaType_, building->index},
      {.isStillThere = [building] { return building->levelupLeftTime > 0; }});
}

void AreaCityView::build() {
  MainModelLocator::instance().autoLeft == 0 ? AreaCGMessage::CG_START_AUTO_UPGRADE(areaType_)
                                             : AreaCGMessage::CG_STOP_AUTO_UPGRADE();
}

// A second stroke before the count has come would cost gold.
void AreaCityView::hammer() {
  SoundModelLocator::playSound(SoundType::SOUND_USEITEM);
  if (PlayerModelLocator::instance().freeGoldHummerAmount <= 0) {
    return pay(*hammer_, ConsumeType::GOLD_HAMMER);
  }
  awaitAnswer(*hammer_, CommonCGMessage::CG_CONFIRM_CONSUME(ConsumeType::GOLD_HAMMER, {}),
              HAMMERS_COUNTED);
}
