#include "game/module/country/CountryWindow.h"

#include <cmath>

#include "game/common/ColorUtil.h"
#include "game/common/managers/ActivityManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/common/HelpButton.h"
#include "game/constant/ApplicationCMD.h"
#include "game/module/country/CountryActivityPanel.h"
#include "game/module/country/CountryInfo.h"

namespace {

constexpr float MIDDLE = 472;

ActivityManager& tasks() { return ActivityManager::instance(); }

std::string hoursAndMinutes(int milliseconds) {
  const int minutes = milliseconds / 60000;
  const std::string rest = (minutes % 60 < 10 ? "0" : "") + textOf(minutes % 60);
  return minutes < 60 ? rest : (minutes < 600 ? "0" : "") + textOf(minutes / 60) + ":" + rest;
}

}  // namespace

void CountryWindow::initialize() {
  TabWindow::initialize();
  title_ = add(make<Picture>());
  level_ = add(label("black-24", "", {.color = ColorUtil::LABEL_TITLE}), {300, 16});
  round_ = add(label("black-24", "", {.color = ColorUtil::LABEL_TITLE}), {620, 16});
  next_ = add(label("black-20", "", {.color = ColorUtil::GREEN}), {30, 18});
  panel_ = add(make<CountryActivityPanel>(), {26, 62});
  intro_ = add(make<CountryActivityIntro>(), {26, 62});
  info_ = add(make<CountryInfo>(), {26, 420});
  const auto turn = [this](const char* picture, Point at, int by) {
    const auto arrow = add(StyleManager::createButton(picture), at);
    arrow->on(TRIGGERED, this, [this, by] { setPage(currentPage_ + by); });
    arrow->setVisible(false);
    return arrow;
  };
  left_ = turn("4/arrow_left", {240, 6}, -1);
  right_ = turn("4/arrow_right", {680, 6}, 1);
  help_ = add(make<HelpButton>(), {866, 8});
  clear();
  listen();
}

void CountryWindow::listen() {
  using News = ActivityGCMessage;
  always(ApplicationCMD::ROLE_END, &CountryWindow::clear);
  const auto ranks = [this](const Ptr<ActivityDetailInfoData>& task,
                            const Ptr<CharacterRankInfoData>& rank,
                            const List<CountryRankInfoData>& countries) {
    updateActivityInfo(task, *rank);
    panel_->showRanks(countries);
  };
  always(ApplicationCMD::GC_ACTIVITY_KILLCOMPETITION, ranks);
  always(ApplicationCMD::GC_ACTIVITY_INVADE_PANEL, ranks);
  always(ApplicationCMD::GC_ACTIVITY_INVESTMENT_PANEL, ranks);
  always(
      ApplicationCMD::GC_ACTIVITY_EXPAND,
      [ranks](const Ptr<ActivityDetailInfoData>& task, int, const Ptr<CharacterRankInfoData>& rank,
              const List<CountryRankInfoData>& countries) { ranks(task, rank, countries); });
  always(ApplicationCMD::GC_ACTIVITY_ATK_DEF_INFOS,
         [this](const News::GC_CITY_ATK_DEF_INFOS& news) {
           updateActivityInfo(news.detail, *news.rank);
           panel_->showSituation(news.situation, news.cityID, news.cityName);
         });
  always(ApplicationCMD::GC_ACTIVITY_CLEANBAR_PANEL,
         [this](const Ptr<ActivityDetailInfoData>& task, const Ptr<CharacterRankInfoData>& rank,
                const std::string& tip, const List<ActivityCleanRoundInfoData>& rounds) {
           updateActivityInfo(task, *rank);
           panel_->showCleanRounds(tip, rounds);
         });
  always(ApplicationCMD::GC_SHOW_GUARDING_FRONTIER_PANEL,
         [this](const News::GC_SHOW_GUARDING_FRONTIER_PANEL& news) {
           updateActivityInfo(news.detail, *news.rank, news.activitySubType);
           panel_->showGuardRounds(news);
         });
  always(ApplicationCMD::GC_ACTIVITY_INTRO, &CountryWindow::showActivityIntro);
  always(ApplicationCMD::GC_ACTIVITY_COUNTRY_INFO, [this](const News::GC_SHOW_COUNTRY_INFO& news) {
    level_->setText("Lv. " + textOf(news.level));
    info_->showCountryInfo(news);
  });
  tasks().bind(&ActivityManager::activities, this, [this] {
    if (isOpen()) checkPageAvail();
  });
  tasks().bind(&ActivityManager::helpDesc, this,
               [this](const std::vector<std::string>& lines) { help_->setLines(lines); });
}

void CountryWindow::clear() {
  for (const Ptr<Node>& part : {Ptr<Node>(panel_), Ptr<Node>(intro_), Ptr<Node>(info_),
                                Ptr<Node>(level_), Ptr<Node>(round_), Ptr<Node>(title_)}) {
    part->setVisible(false);
  }
}

void CountryWindow::onOpen() {
  checkPageAvail();
  ActivityCGMessage::CG_SHOW_COUNTRY_INFO(PlayerModelLocator::instance().country);
}

void CountryWindow::onClose() { help_->close(); }

// First where a reward waits, then what runs.
void CountryWindow::checkPageAvail() {
  constexpr int OVER = 2;
  const auto& all = tasks().activities;
  const auto waits = std::ranges::find_if(all, [](const auto& task) {
    return task->status == OVER && task->hasBonus != 0 && task->bonusReceived == 0;
  });
  next_->setVisible(!tasks().needTip);
  if (waits != all.end()) return setPage(static_cast<int>(waits - all.begin()));
  if (tasks().isRunning) return setPage(0);
  ActivityCGMessage::CG_SHOW_PANEL(0);
}

void CountryWindow::setPage(int page) {
  const auto& all = tasks().activities;
  const int last = static_cast<int>(all.size()) - 1;
  const bool turns = tasks().isRunning && last > 0;
  currentPage_ = std::clamp(page, 0, std::max(last, 0));
  left_->setVisible(turns && currentPage_ > 0);
  right_->setVisible(turns && currentPage_ < last);
  if (last < 0) return;
  ActivityCGMessage::CG_SHOW_PANEL(all[static_cast<std::size_t>(currentPage_)]->activityID);
}

void CountryWindow::showTitle(const std::string& picture) {
  title_->setVisible(true);
  title_->setTexture(StyleManager::texture(picture));
  title_->setPosition({std::floor(MIDDLE - title_->width() / 2), 8});
}

void CountryWindow::updateActivityInfo(const Ptr<ActivityDetailInfoData>& task,
                                       const CharacterRankInfoData& rank, int subType) {
  intro_->setVisible(false);
  panel_->setVisible(true);
  panel_->showPanelInfo(task, rank, subType);
  showTitle("activityName_" + textOf(task->activityType) +
            (subType == -1 ? "" : "_" + textOf(subType)));
  level_->setVisible(task->activityType != 0);
  round_->setVisible(task->round > 0);
  round_->setText(textOf(task->round));
  next_->setText(hoursAndMinutes(task->nextActivityTime) +
                 localText("countryTask.publishNextTask"));
  next_->setVisible(!tasks().needTip);
}

void CountryWindow::showActivityIntro(const std::vector<std::string>& groups,
                                      const std::string& description) {
  for (const Ptr<Node>& part : {Ptr<Node>(left_), Ptr<Node>(right_), Ptr<Node>(panel_),
                                Ptr<Node>(level_), Ptr<Node>(round_), Ptr<Node>(next_)}) {
    part->setVisible(false);
  }
  intro_->setVisible(true);
  intro_->showActivityInfo(groups, description);
  showTitle("activityName_0");
}
