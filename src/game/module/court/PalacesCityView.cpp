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
#include "game/component/GIcon.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/UINameType.h"
#include "platform/display/Touch.h"

namespace {

constexpr int IMPERIAL = 6;  // as areas are numbered
constexpr float WIDTH = 1280, HEIGHT = 800;
constexpr Point PLACES[] = {{324, 524}, {212, 468}, {211, 354}, {321, 411}, {431, 465},
                            {544, 522}, {212, 238}, {322, 291}, {435, 303}, {655, 459},
                            {763, 512}, {323, 182}, {433, 236}, {763, 401}, {875, 456},
                            {542, 183}, {656, 242}, {765, 292}, {874, 350}};
constexpr int COUNT = std::size(PLACES), LOWEST = 11;

PlayerModelLocator& player() { return PlayerModelLocator::instance(); }

}  // namespace

void PalacesItem::initialize() {
  Container::initialize();
  setUnit(true);
  building_ = add(make<Picture>());
  bar_ = add(image("namebg"));
  name_ = add(label("black-bf-16", "", {.align = Align::Center, .maxWidth = 110}));
  free_ = add(make<Picture>());
  setVisible(false);
}

void PalacesItem::setData(const Ptr<PalaceInfoData>& palace) {
  const bool isThere = palace && palace->officialIndex >= 1 && palace->officialIndex <= COUNT;
  palace_ = isThere ? palace : nullptr;
  setVisible(isThere);
  if (!isThere) return;
  building_->setTexture(StyleManager::texture("4/" + textOf(palace->iconId)));
  const Point middle{building_->width() / 2, building_->height() / 2};
  bar_->setPosition({std::floor(middle.x - bar_->width() / 2), std::floor(middle.y)});
  name_->setPosition({std::floor(middle.x) - 55, std::floor(middle.y) + 2});
  name_->setText(palace->palaceName);
  setPosition(PLACES[palace->officialIndex - 1]);
  setName(UINameType::getAreaNameByType(IMPERIAL, palace->officialIndex));
  free_->setVisible(palace->officialIndex > 2);  // the king and his minister share with nobody
  if (free_->visible()) {
    free_->setTexture(StyleManager::texture("4/tb-kong" + textOf(palace->full)));
    free_->setSize(33, 34);
    free_->setPosition({std::floor(middle.x) + 48, std::floor(middle.y) - 6});
  }
  updateFire(palace->state == 1);
}

void PalacesItem::updateFire(bool burns) {
  if (burns && !fire_) {
    fire_ = add(image("fire"));
    fire_->setPosition({(building_->width() - fire_->width()) / 2, 0});
  }
  if (fire_) fire_->setVisible(burns);
}

void PalacesCityView::prepareOpen(const std::any&, Call onPrepared) {
  checkInitialize();
  onPrepared();
}

void PalacesCityView::initialize() {
  TextureWindow::initialize();
  land_ = add(make<Container>());
  const auto ground = land_->add(make<GIcon>(Point{WIDTH, HEIGHT}, GIcon::Memory::Kept));
  ground->setSource(ResourcePath::getAreaBackgroundPath(IMPERIAL));
  for (int i = 0; i < COUNT; ++i) {
    const auto palace = make<PalacesItem>();
    palace->on(TOUCHED, this, [raw = palace.get()](Touch& touch) {
      if (touch.phase() != Phase::Ended || !touch.isOver(*raw) || !raw->getData()) return;
      OfficialCGMessage::CG_SHOW_PALACE(raw->getData()->palaceId);
    });
    land_->insert(palace, i == LOWEST ? 1 : land_->children().size());
    palacesBuildings_.push_back(palace);
  }
  marker_ = land_->add(make<Container>());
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
  setViewPort(Rect{0, 0, WIDTH, HEIGHT});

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
  onResize();
  whileOpen(ApplicationCMD::GC_SHOW_PALACE, [](const OfficialGCMessage::GC_SHOW_PALACE& palace) {
    WindowManager::showWindow(WindowType::WINDOW_PALACES_OFFICES_INFO, palace,
                              WindowManager::Below::Kept);
  });
  OfficialCGMessage::CG_ENTER_PALACES();
  NResponder::dispatch(ApplicationCMD::MAINCITY_AREA_SWITCH, true);
  SoundModelLocator::playMusic(SoundType::MUSIC_CITY);
}

void PalacesCityView::onResize() {
  StageManager::cover(*land_, WIDTH, HEIGHT);
  const auto corner = fromStage({static_cast<float>(StageManager::screen().right()),
                                 static_cast<float>(StageManager::screen().y)});
  power_->setPosition({corner.x - 100, corner.y + 160});
  prize_->setPosition({corner.x - 200, corner.y + 160});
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
