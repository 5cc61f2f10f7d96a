#include "game/module/court/PalacesCityView.h"

#include <cmath>

#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/common/Outline.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CityType.h"
#include "game/constant/UINameType.h"
#include "game/constant/UtilsBuildingPostion.h"
#include "game/constant/WindowType.h"
#include "platform/display/Touch.h"

namespace {

constexpr int COUNT = 19, LOWEST = 11;

PlayerModelLocator& player() { return PlayerModelLocator::instance(); }

std::string nameOf(const PalaceInfoData& palace) {
  return UINameType::getAreaNameByType(CityType::CITY_IMPERIAL, palace.officialIndex);
}

}  // namespace

void PalacesItem::initialize() {
  Container::initialize();
  setUnit(true);
  sign_ = add(make<Container>());
  sign_->setTouchable(false);
  const auto bar = sign_->add(image("namebg"));
  bar->setX(-bar->width() / 2);
  name_ = sign_->add(label("black-bf-16", "", {.align = Align::Center, .maxWidth = 110}), {-55, 2});
  free_ = sign_->add(make<Picture>(), {48, -6});
  setVisible(false);
}

void PalacesItem::setData(const Ptr<PalaceInfoData>& palace) {
  if (palace_) UIModelLocator::removeUI(nameOf(*palace_), *this);
  const auto place = palace ? UtilsBuildingPostion::getBuildingPos(CityType::CITY_IMPERIAL,
                                                                   palace->officialIndex - 1)
                            : std::nullopt;
  palace_ = place ? palace : nullptr;
  setVisible(place.has_value());
  if (!place) return;
  setPosition(*place);
  UIModelLocator::addUI(nameOf(*palace), *this);
  showBuilding(palace->iconId);
  name_->setText(palace->palaceName);
  free_->setVisible(palace->officialIndex > 2);  // the king and his minister share with nobody
  if (free_->visible()) {
    free_->setTexture(StyleManager::texture("4/tb-kong" + textOf(palace->full)));
    free_->setSize(33, 34);
  }
  updateFire(palace->state == 1);
}

void PalacesItem::showBuilding(int icon) {
  if (building_) remove(building_);
  building_ = outlined("4/" + textOf(icon));
  insert(building_, 0);
  sign_->setPosition({std::floor(building_->width() / 2), std::floor(building_->height() / 2)});
}

void PalacesItem::updateFire(bool burns) {
  if (burns && !fire_) {
    fire_ = add(image("4/fire"));
    fire_->setTouchable(false);
    fire_->setPosition({(building_->width() - fire_->width()) / 2, 0});
  }
  if (fire_) fire_->setVisible(burns);
}

int PalacesCityView::groundOf(const std::any&) const { return CityType::CITY_IMPERIAL; }

void PalacesCityView::initialize() {
  GroundView::initialize();
  for (int i = 0; i < COUNT; ++i) {
    const auto palace = make<PalacesItem>();
    palace->on(TOUCHED, this, [raw = palace.get()](Touch& touch) {
      if (touch.phase() != Phase::Ended || !touch.isOver(*raw) || !raw->getData()) return;
      OfficialCGMessage::CG_SHOW_PALACE(raw->getData()->palaceId);
    });
    land().insert(palace, i == LOWEST ? 1 : land().children().size());
    palacesBuildings_.push_back(palace);
  }
  marker_ = land().add(make<Container>());
  marker_->setUnit(true);
  marker_->add(image("4/pl_photo_bg"));
  head_ = marker_->add(make<GIcon>(Point{64, 64}), {7, 7});
  marker_->add(image("4/pl_palaces_arrow"), {25, 78});
  marker_->on(TOUCHED, this, [this](Touch& touch) {
    if (touch.phase() == Phase::Ended && touch.isOver(*marker_)) {
      WindowManager::setCurrentWindow(WindowType::WINDOW_OFFICIAL);
    }
  });
  const auto leadsTo = [this](const char* picture, int window) {
    const auto made = add(StyleManager::createButton(picture));
    made->on(TRIGGERED, this, [window] { WindowManager::setCurrentWindow(window); });
    return made;
  };
  power_ = leadsTo("4/gz_button_dai", WindowType::WINDOW_OFFICE_POWER);
  prize_ = leadsTo("4/c_prize_button_dai", WindowType::WINDOW_COUNTRY_PRIZE);

  using Player = PlayerModelLocator;
  constexpr int LORD = 3;
  player().bind(&Player::officialLevel, this,
                [this](int level) { power_->setVisible(level == LORD); });
  GameFuncModelLocator::instance().bind(&GameFuncModelLocator::openCountryPrize, this,
                                        [this](bool isOpen) { prize_->setVisible(isOpen); });
  player().bind(&Player::palaceId, this, &PalacesCityView::placeMarker);
  player().bind(&Player::hairImg, this, [this](int picture) {
    head_->setSource(ResourcePath::getCharacterHeadImage(picture));
  });
  always(ApplicationCMD::GC_PALACE_LIST, &PalacesCityView::setPalaces);
  always(ApplicationCMD::GC_UPDATE_PALACE_STATE, &PalacesCityView::updateState);
}

void PalacesCityView::onOpen() {
  whileOpen(ApplicationCMD::GC_SHOW_PALACE, [](const OfficialGCMessage::GC_SHOW_PALACE& palace) {
    WindowManager::showWindow(WindowType::WINDOW_PALACES_OFFICES_INFO, palace,
                              WindowManager::Below::Kept);
  });
  OfficialCGMessage::CG_ENTER_PALACES();
  NResponder::dispatch(ApplicationCMD::MAINCITY_AREA_SWITCH, true);
  SoundModelLocator::playMusic(SoundType::MUSIC_CITY);
}

void PalacesCityView::onResize() {
  GroundView::onResize();
  if (!power_) return;
  const auto right = static_cast<float>(StageManager::stageLayoutWidth);
  power_->setPosition({right - 100, 160});
  prize_->setPosition({right - 200, 160});
}

void PalacesCityView::setPalaces(const List<PalaceInfoData>& palaces) {
  for (std::size_t i = 0; i < palacesBuildings_.size(); ++i) {
    palacesBuildings_[i]->setData(i < palaces.size() ? palaces[i] : nullptr);
  }
  placeMarker();
}

void PalacesCityView::updateState(int palaceId, int state) {
  constexpr int BURNS = 1, OVER = 2;
  for (const auto& palace : palacesBuildings_) {
    if (!palace->getData() || palace->getData()->palaceId != palaceId) continue;
    if (state == BURNS || state == OVER) palace->updateFire(state == BURNS);
    return;
  }
}

void PalacesCityView::placeMarker() {
  constexpr int BESIDE = 9;  // it would hide the one behind
  if (!marker_) return;
  marker_->setVisible(false);
  for (const auto& palace : palacesBuildings_) {
    if (!palace->getData() || palace->getData()->palaceId != player().palaceId) continue;
    const bool isBeside = palace->getData()->officialIndex == BESIDE;
    marker_->setPosition(palace->position() + (isBeside ? Point{120, 0} : Point{60, -70}));
    return marker_->setVisible(true);
  }
}
