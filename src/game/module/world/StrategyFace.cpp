#include "game/module/world/StrategyFace.h"

#include "framework/bus/NResponder.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/BattleManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/openings/Hero.h"
#include "game/component/common/Countdown.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "game/module/world/StrategyButton.h"

namespace {

constexpr float NAME_ALONE = 24, NAME_ABOVE = 9;  // the time left stands below

}  // namespace

std::string CivilItem::clockOf(const CivilOfficialData& civil) {
  return "civil_" + textOf(civil.civilTmplId);
}

void CivilItem::initialize() {
  GListItemRenderer::initialize();
  add(image("7/sj_dik_2", {368, 286}, {12, 12, 18, 18}));
  add(image("7/sj_dik_2_2", {346, 168}), {11, 104});
  button_ = add(StrategyButton::bar(346), {11, 14});
  button_->on(TRIGGERED, this, &CivilItem::use);
  name_ = button_->add(label("black-24", "", {.align = Align::Right, .maxWidth = 200}), {126, 0});
  name_->setShrinks(true);
  wait_ = button_->add(
      countdown("black-22", {}, {.color = ColorUtil::RED, .align = Align::Right, .maxWidth = 200}),
      {126, 41});

  constexpr float LEFT = 20;
  content_ = add(make<Container>());
  desc_ = content_->add(label("black-20", "", {.maxWidth = 330}), {LEFT, 114});
  const auto line = [&](const char* key, float y) {
    const auto caption = content_->add(
        label("black-20", localText(key) + ":", {.color = ColorUtil::LABEL_TITLE}), {LEFT, y});
    return content_->add(label("black-20", "", {.color = ColorUtil::WHITE}),
                         {LEFT + caption->width() + 10, y});
  };
  lifeTime_ = line("World.lastTime", 206);
  cdTime_ = line("World.coldTime", 235);
  setSize(368, 286);
}

void CivilItem::show(CivilOfficialData* civil) {
  content_->setVisible(civil != nullptr);
  name_->setText(civil ? civil->buffName : localText("World.recrutOfficial"));
  showReady(true);
  if (!civil) return;
  desc_->setText(civil->buffDesc);
  lifeTime_->setText(BattleManager::getTimeString(civil->lifeTime));
  cdTime_->setText(BattleManager::getTimeString(civil->cdTime));
  const auto clock = TimerManager::getClock(clockOf(*civil));
  showReady(!clock || clock->leftTime() <= 0);
  wait_->setClock(clockOf(*civil), [this] { showReady(true); });
}

void CivilItem::showReady(bool isReady) {
  button_->setEnabled(isReady);
  wait_->setVisible(!isReady);
  name_->setY(isReady ? NAME_ALONE : NAME_ABOVE);
}

void CivilItem::use() {
  const auto* civil = data();
  civil ? mediator_.startPutStrategy(std::make_shared<CivilOfficialData>(*civil))
        : WindowManager::showWindow(WindowType::WINDOW_PUB, TavernOpening{HeroType::CIVIL});
}

void StrategyFace::initialize() {
  rows_ = add(list<CivilItem>({380, 600}, vertical(14), std::ref(mediator_)));
  rows_->setSelects(ListView::Selects::Nothing);
  if (mediator_.model().isCrossWorld()) return;
  NResponder::add(ApplicationCMD::GC_CIVIL_BUFF_LIST, this, &StrategyFace::civilHeroListHandler);
  NResponder::add(ApplicationCMD::GC_BUFF_ADD, this,
                  [this](int, const Ptr<BuffInfoData>& buff) { wait(buff->buffTmplId, true); });
  NResponder::add(ApplicationCMD::GC_BUFF_REMOVE, this,
                  [this](int, int buffTmplId) { wait(buffTmplId, false); });
}

void StrategyFace::open() {
  if (mediator_.model().needRefreshCivils) BuffCGMessage::CG_REQUEST_CIVIL_LIST();
}

void StrategyFace::civilHeroListHandler(const List<CivilOfficialData>& civils) {
  WorldModel& map = mediator_.model();
  map.needRefreshCivils = false;
  for (const auto& civil : civils) {
    TimerManager::addClock(CivilItem::clockOf(*civil), std::max(0, civil->leftCdTime));
  }
  auto rows = civils;
  const auto most = PlayerModelLocator::instance().maxCivilHeroCount;
  if (static_cast<int>(rows.size()) < most) rows.push_back(nullptr);
  map.setProperty(&WorldModel::civilOfficials, rows);
  rows_->fill(std::move(rows), Select::None);
}

// Whoever has placed it, wherever: the first adviser who knows that stratagem waits.
void StrategyFace::wait(int buffTmplId, bool begins) {
  rows_->change(buffTmplId, &CivilOfficialData::buffTmplId, [=](CivilOfficialData& civil) {
    civil.leftCdTime = begins ? civil.cdTime : 0;
    TimerManager::addClock(CivilItem::clockOf(civil), std::max(0, civil.leftCdTime));
  });
}
