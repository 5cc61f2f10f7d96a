#include "game/module/world/CityInfoDialog.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/BattleManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/common/world/HangupMediator.h"
#include "game/common/world/WorldMediator.h"
#include "game/component/common/Countdown.h"
#include "game/constant/ClockType.h"
#include "game/constant/UINameType.h"
#include "platform/core/Loop.h"

namespace {

constexpr float HEIGHT = 410, HEIGHT_WITH_HANGUP = 460, LEFT = 28, ROOM = 488;
constexpr int CITY_BONUS = 2;  // how visible a buff is that belongs to the city itself

std::vector<Ptr<BuffInfoData>> buffsOf(const Ptr<WorldCityInfoData>& city, bool ofCity) {
  std::vector<Ptr<BuffInfoData>> shown;
  if (!city) return shown;
  for (const auto& buff : city->buffs) {
    const bool isKind = buff && (ofCity ? buff->visible == CITY_BONUS : buff->visible < CITY_BONUS);
    if (isKind && BattleManager::checkBuffCanShow(*buff, *city)) shown.push_back(buff);
  }
  return shown;
}

std::string iconOf(const BuffInfoData& buff) { return "7/sj_zt_" + textOf(buff.icon); }

}  // namespace

void CityInfoBuffItem::initialize() {
  GListItemRenderer::initialize();
  icon_ = add(make<Picture>());
  name_ = add(label("black-20", "", {.color = ColorUtil::WHITE, .maxWidth = 200}), {38, 1});
  name_->setShrinks(true);
  time_ = add(label("black-20", "", {.color = ColorUtil::RED}), {246, 1});
  setSize(350, 32);
}

void CityInfoBuffItem::show(BuffInfoData* buff) {
  waiting_.end();
  icon_->setVisible(buff != nullptr);
  name_->setText(buff ? buff->name : "");
  time_->setText("");
  if (!buff) return;
  icon_->setTexture(StyleManager::findTexture(iconOf(*buff)));
  const auto told = PlayerModelLocator::instance().currentWorldModel().refreshTime;
  const auto passed = told > 0 ? static_cast<int>((Loop::date() - told) / 1000) : 0;
  countSeconds(waiting_, buff->leftTime - passed, [this](int left) {
    time_->setText(left > 0 ? BattleManager::getTimeString(left) : "");
  });
}

void CityInfoDialog::initialize() {
  CityDialog::initialize();
  const LabelLook middle{.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = ROOM};
  bonus_ = add(make<SimpleLabel>(localText("World.expInfo"), SimpleLabelLook{.maxWidth = 400}),
               {LEFT + 80, 98});
  description1_ = add(label("black-20", "", middle), {LEFT, 98});
  addTroops(138, Collects::Always);
  add(image("dialog_line", {ROOM, 0}), {LEFT, 270});
  strategies_ = add(make<SimpleLabel>(localText("World.strategyInfo")), {LEFT, 282});
  description2_ = add(label("black-20", "", middle), {LEFT, 282});
  buffs_ = add(list<CityInfoBuffItem>({350, 104}, vertical(8)), {LEFT + ROOM - 350, 280});
  buffs_->setSelects(ListView::Selects::Nothing);
  picture_ = add(make<Picture>(), {304, 276});  // in the room of the stratagems
  picture_->setScale(1.25f);
  hangup_ = add(button(StyleManager::STYLE_BUTTON_GREEN, ""), {196, HEIGHT_WITH_HANGUP - 70});
  hangup_->on(TRIGGERED, this,
              [this] { map().hangupMediator().openHangupBeginPanel(hangupIsAttrack_); });
}

void CityInfoDialog::onOpen() {
  const bool isHome = !map().isCrossWorld();
  for (const Ptr<Node>& part : {Ptr<Node>(output), Ptr<Node>(bonus_)}) part->setVisible(isHome);
  description1_->setVisible(!isHome);
  description2_->setVisible(!isHome);
  description1_->setText(map().description1);
  showCity();
  const auto& city = map().currentCityInfoData;
  showOwner(getCountryTexture(city ? city->country : 0));
  showTroops();
  setBuffs();
  setPreconditionInfo();
  checkHangup();
}

void CityInfoDialog::onClose() {
  UIModelLocator::removeUI(UINameType::BUTTON_HANGUP, *hangup_);
  buffs_->reset();
}

void CityInfoDialog::setBuffs() {
  const auto& city = map().currentCityInfoData;
  const auto bonuses = buffsOf(city, true), strategies = buffsOf(city, false);
  const auto none = localText("pub.Wu");
  bonus_->setText(bonuses.empty() ? none : bonuses.front()->desc);
  bonus_->setIcon(bonuses.empty() ? nullptr : StyleManager::findTexture(iconOf(*bonuses.front())),
                  SimpleLabel::Side::Left, 26);
  strategies_->setVisible(!map().isCrossWorld());
  strategies_->setText(strategies.empty() ? none : " ");  // the list stands behind its colon
  buffs_->fill(strategies, Select::None);
  picture_->setVisible(strategies.empty() && map().currentCityData);
  if (picture_->visible()) picture_->setTexture(getCityPicture(map().currentCityData->terrain));
}

// Between the servers some cities are barred for a while; their text tells for how long.
void CityInfoDialog::setPreconditionInfo() {
  const auto& city = map().currentCityData;
  description2_->setText(map().description2);
  if (!city || !city->precondition) return;
  const auto clock = TimerManager::getClock(ClockType::CLOCK_BARRED_CITIES);
  if (!clock) return description2_->setText("");
  const auto showTime = [this, clock = clock.get()](double) {
    const bool isOver = map().precondition || clock->leftTime() <= 0;
    description2_->setText(
        isOver ? "" : StringUtil::substitute(map().description2, clock->leftTimeFormat()));
  };
  clock->registCallBack(
      whileShown(), [this] { description2_->setText(""); }, showTime);
}

void CityInfoDialog::checkHangup() {
  const auto& city = map().currentCityInfoData;
  const bool isOwn = city && city->country == map().country();
  const bool isOffered =
      city && GameFuncModelLocator::instance().autoHangUp && !map().hangupMediator().isInHangup() &&
      !map().mediator().isPreconditionCity(city->cityID) && (!isOwn || city->fighting != 0);
  hangupIsAttrack_ = !isOwn;
  hangup_->setText(localText(hangupIsAttrack_ ? "Hangup.attrack" : "Hangup.defance"));
  hangup_->setVisible(isOffered);
  // Only now: no quest could open this window without its city.
  if (isOffered) UIModelLocator::addUI(UINameType::BUTTON_HANGUP, *hangup_);
  background->setHeight(isOffered ? HEIGHT_WITH_HANGUP : HEIGHT);
}
