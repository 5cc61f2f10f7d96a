#include "game/module/city/MainCityView.h"

#include "game/common/managers/LayerManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/MainModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/common/openings/Main.h"
#include "game/component/tutorial/FloatIcon.h"
#include "game/component/tutorial/TutorialStep.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CityType.h"
#include "game/constant/GameFuncType.h"
#include "game/constant/UINameType.h"
#include "game/constant/WindowType.h"
#include "game/module/city/AreaBuilding.h"
#include "game/module/city/YanwuTimeUi.h"
#include "game/net/MessageManager.h"
#include "game/net/protocol/Scene.h"
#include "platform/display/Touch.h"

using Functions = GameFuncModelLocator;

struct CityBuilding {
  int type;
  Functions::Flag flag;
  const char* name;  // for the tutorial
  Point place, sign;
  int function = 0;  // its picture flies here when that one opens
  int window = 0;    // else an area
};

namespace {

using namespace UINameType;

constexpr int DRILL_GROUND = 8;

// From the lowest to the highest.
constexpr CityBuilding BUILDINGS[] = {
    {1,
     &Functions::area_resident,
     AREA_RESIDENT,
     {493, 269},
     {58, 13},
     GameFuncType::AREA_RESIDENT},
    {2, &Functions::area_mill, AREA_MILL, {175, 222}, {100, 50}, GameFuncType::AREA_MILL},
    {3, &Functions::area_farm, AREA_FARM, {309, 356}, {80, 25}, GameFuncType::AREA_FARM},
    {4,
     &Functions::area_barracks,
     AREA_BARRACKS,
     {505, 450},
     {90, 25},
     GameFuncType::AREA_BARRACKS},
    {5, &Functions::area_steel, AREA_STEEL, {707, 494}, {100, 50}, GameFuncType::AREA_STEEL},
    {7, &Functions::tech, AREA_GONGFANG, {699, 378}, {147, 7}, 0, WindowType::GROUP_TECH},
    {DRILL_GROUND,
     &Functions::openJiaoChang,
     AREA_JIAOCHANG,
     {185, 425},
     {57, 16},
     0,
     WindowType::GROUP_JIAOCHANG},
    {9,
     &Functions::open_commerce,
     AREA_COMMERCE,
     {357, 524},
     {90, 25},
     0,
     WindowType::GROUP_COMMERCE},
    {CityType::CITY_IMPERIAL,
     &Functions::area_palace,
     AREA_PALACE,
     {638, 135},
     {189, 90},
     GameFuncType::AREA_PALACE},
};

void enter(const CityBuilding& building) {
  if (building.window != 0) return WindowManager::showWindow(building.window);
  const bool isPalace = building.type == CityType::CITY_IMPERIAL;
  if (!isPalace && !MainModelLocator::instance().hasArea(building.type)) return;
  ScreenManager::getScene(ScreenType::GAMEWORLD_SCREEN)
      ->views()
      .showView(isPalace ? ScreenViewType::VIEW_PALACES_CITY : ScreenViewType::VIEW_AREA_CITY,
                AreaOpening{building.type});
}

void flyTo(const CityBuilding& building, std::function<void()> onComplete, const std::string& tip) {
  const auto target = UIModelLocator::getUI(building.name);
  if (!target) return onComplete();
  const Rect seen = target->bounds(&LayerManager::getLayer(Layer::Top));
  FloatIcon::create(AreaBuilding::getTextureByType(building.type), {seen.width, seen.height})
      ->floatTarget(*target, std::move(onComplete), FloatIcon::Space::Top, tip);
}

}  // namespace

void MainCityView::initialize() {
  GroundView::initialize();
  signs_ = make<Container>();
  for (const CityBuilding& form : BUILDINGS) addBuilding(form);
  land().add(signs_);
}

void MainCityView::addBuilding(const CityBuilding& form) {
  constexpr float WIDTH = 105;  // of a sign that would begin there
  const auto sign = signs_->add(image("4/tag" + textOf(form.type)), form.place + form.sign);
  sign->setX(sign->x() + std::trunc((WIDTH - sign->width()) / 2));
  const auto building = land().add(make<AreaBuilding>(form.type, sign), form.place);
  const auto picture = building->picture();
  for (const Ptr<Node>& part : {Ptr<Node>(picture), Ptr<Node>(sign)}) {
    part->on(TOUCHED, this, [&form, part = part.get()](Touch& touch) {
      if (touch.phase() == Phase::Ended && touch.isOver(*part)) enter(form);
    });
  }
  if (form.type == DRILL_GROUND) building->add(make<YanwuTimeUi>(), {70, -24});
  if (form.function != 0) {
    OpenFuncStep::registOpenEffect(
        form.function, [&form](std::function<void()> onComplete, const std::string& tip) {
          flyTo(form, std::move(onComplete), tip);
        });
  }
  auto& functions = Functions::instance();
  if (form.type != CityType::CITY_IMPERIAL) {
    functions.bind(form.flag, building.get(), &AreaBuilding::setVisible);
    return UIModelLocator::addUI(form.name, *picture);
  }
  // The palaces are the country's: there are none until the server has told of them.
  auto& city = MainModelLocator::instance();
  const auto show = [&functions, &city, building = building.get()] {
    building->setVisible(functions.area_palace && city.hasPalaces);
  };
  functions.bind(form.flag, building.get(), show);
  city.bind(&MainModelLocator::hasPalaces, building.get(), [&form, show, picture](bool isThere) {
    isThere ? UIModelLocator::addUI(form.name, *picture)
            : UIModelLocator::removeUI(form.name, *picture);
    show();
  });
}

void MainCityView::onOpen() {
  if (MessageManager::instance().connected()) SceneCGMessage::CG_ENTER_SCENE();
  SoundModelLocator::playMusic(SoundType::MUSIC_CITY);
  NResponder::dispatch(ApplicationCMD::MAINCITY_AREA_SWITCH, false);
}
