#include "game/module/country/CountryActivityPanel.h"

#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/WorldModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/common/ActivityInfo.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/Panels.h"
#include "game/component/common/ScrollText.h"
#include "game/constant/ActivityType.h"
#include "game/constant/BattleType.h"
#include "game/constant/WindowType.h"
#include "platform/data/Text.h"

namespace {

constexpr float WIDTH = 418, HEIGHT = 340, GROUND = HEIGHT - 36;  // of the bars
constexpr LabelLook MIDDLE{
    .color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = WIDTH - 20};

void addFrame(Container& where) { where.add(image("windowBox2", {WIDTH, HEIGHT})); }

}  // namespace

void CountryRank::initialize() {
  constexpr const char* NAMES[] = {"wei", "shu", "wu"};
  constexpr float BAR = 243;
  Container::initialize();
  addFrame(*this);
  typeNames_ = split(localText("countryTask.rateTypes"), ',');
  caption_ = add(label("black-24", "", MIDDLE), {10, 12});
  caption_->setColor(ColorUtil::LABEL_TITLE);
  for (int i = 0; i < 3; ++i) {
    Item& item = items_[static_cast<std::size_t>(i)];
    const float middle = WIDTH / 2 + 116 * static_cast<float>(i - 1);
    const auto bar = add(image(std::string("gj-jdt-") + NAMES[i]));
    bar->setPivot({bar->width() / 2, BAR});
    bar->setPosition({middle, GROUND});
    item.bar = bar;
    item.title = add(make<Container>(), {middle, 0});
    const auto emblem = item.title->add(image(std::string("gj-") + NAMES[i], {46, 46}));
    emblem->setPosition({-23, -72});
    const LabelLook look{.align = Align::Center, .maxWidth = 110};
    item.amount = item.title->add(label("black-20", "", look), {-55, -25});
    item.exp = add(label("black-16", "", look), {middle - 55, GROUND + 3});
  }
}

void CountryRank::showRankInfo(const List<CountryRankInfoData>& ranks,
                               const ActivityDetailInfoData& task) {
  constexpr float ROOM = 182;
  const auto kind = static_cast<std::size_t>(task.activityType - 1);
  caption_->setText(kind < typeNames_.size() ? typeNames_[kind] : "");
  double total = 0;
  for (const auto& rank : ranks)
    total += rank->country >= 1 && rank->country <= 3 ? rank->amount : 0;
  for (const auto& rank : ranks) {
    if (rank->country < 1 || rank->country > 3) continue;
    const Item& item = items_[static_cast<std::size_t>(rank->country - 1)];
    const double share = total > 0 ? rank->amount / total : 0;
    const auto scale = static_cast<float>(0.1 + 0.9 * share);
    item.bar->setScaleY(scale * ROOM / 243);
    item.title->setY(GROUND - ROOM * scale);
    item.amount->setText(task.activityType == ActivityType::INVESTMENT
                             ? NumberFormatter::formatRound(rank->amount * 10000.)
                             : NumberFormatter::formatRound(rank->amount));
    const bool isOwn = rank->country == PlayerModelLocator::instance().astarCountry();
    item.exp->setText(isOwn && task.exp > 0
                          ? StringUtil::substitute(localText("countryTask.countryExp"),
                                                   NumberFormatter::formatRound(task.exp))
                          : "");
  }
}

void SituationInfo::initialize() {
  Container::initialize();
  addFrame(*this);
  exp_ = add(label("black-20", "", MIDDLE), {10, 14});
  map_ = add(make<SituationMap>(), {29, 50});
  map_->setScale(1.5f);
}

void SituationInfo::showSituation(const std::string& situation, std::vector<int> cities,
                                  const ActivityDetailInfoData* task) {
  exp_->setText(task ? StringUtil::substitute(localText("countryTask.taskCountryExp"),
                                              NumberFormatter::formatRound(task->exp))
                     : "");
  map_->show(situation, std::move(cities));
}

void TribeAttackInfo::initialize() {
  Container::initialize();
  addFrame(*this);
  title_ = add(label("black-20", "", MIDDLE), {10, 10});
  title_->setColor(ColorUtil::LABEL_TITLE);
  map_ = add(make<SituationMap>(), {65, 62});
  map_->setScale(1.2f);
  constexpr float LEFTS[] = {(WIDTH - 190) / 2, 10, WIDTH - 200}, TOPS[] = {38, 286, 286};
  for (std::size_t i = 0; i < 3; ++i) {
    add(image("namebg", {190, 28}), {LEFTS[i], TOPS[i]});
    countries_[i] = add(label("black-20", "",
                              {.color = ColorUtil::getColorByCountry(static_cast<int>(i) + 1),
                               .align = Align::Center,
                               .maxWidth = 190}),
                        {LEFTS[i], TOPS[i]});
  }
  tip_ = add(label("black-20", "", MIDDLE), {10, 312});
  wait_ = add(countdown("black-20", {}, MIDDLE), {10, 312});
}

// The panel serves two contests, and not each country has news.
void TribeAttackInfo::forgetCountries() {
  for (const auto& country : countries_) country->setText("");
}

void TribeAttackInfo::showCountry(int country, const char* key, int round) {
  if (country < 1 || country > 3) return;
  countries_[static_cast<std::size_t>(country - 1)]->setText(
      StringUtil::substitute(localText(key), BattleType::getCountryName(country), round));
}

void TribeAttackInfo::showCities(std::vector<int> cities) {
  map_->showCities(std::move(cities), [](int city) {
    WindowManager::hideWindow(WindowType::GROUP_COUNTRY);
    WorldModelLocator::instance().guideToWorldCity(city);
  });
}

void TribeAttackInfo::showCleanRounds(int leftTime, const std::string& tip,
                                      const List<ActivityCleanRoundInfoData>& rounds) {
  forgetCountries();
  std::vector<int> cities;
  std::size_t own = 0;
  for (const auto& round : rounds) {
    if (leftTime > 0) {
      showCountry(round->country, "countryTask.tip1", round->round);
    } else if (round->leftRound == 0) {
      showCountry(round->country, "countryTask.tip2", 0);
    }
    cities.insert(cities.end(), round->leftCitys.begin(), round->leftCitys.end());
    if (round->country == PlayerModelLocator::instance().country) own = round->leftCitys.size();
  }
  showCities(std::move(cities));
  title_->setText(StringUtil::substitute(localText("countryTask.cleanbarCount"), own));
  tip_->setText(tip);
  tip_->setVisible(true);
  wait_->setVisible(false);
}

void TribeAttackInfo::showGuardRounds(
    const ActivityGCMessage::GC_SHOW_GUARDING_FRONTIER_PANEL& panel) {
  forgetCountries();
  std::vector<int> cities;
  for (const auto& round : panel.cities) {
    showCountry(round->country,
                round->failed != 0  ? "countryTask.tip3"
                : round->round == 0 ? "countryTask.tip2"
                                    : "countryTask.tip1",
                round->round);
    cities.insert(cities.end(), round->guardCityIds.begin(), round->guardCityIds.end());
  }
  showCities(std::move(cities));
  title_->setText(panel.activityRoundTitle);
  tip_->setText(panel.activityTips);
  const bool comes = panel.refreshBarCountdown > 0;
  tip_->setVisible(!comes);
  wait_->setVisible(comes);
  if (!comes) return;
  wait_->setWords(localText("countryTask.manAttackTime") + ": {0}");
  wait_->start(panel.refreshBarCountdown, [this] {
    wait_->setVisible(false);
    tip_->setVisible(true);
  });
}

void CountryActivityPanel::initialize() {
  Container::initialize();
  ranks_ = add(make<CountryRank>());
  situation_ = add(make<SituationInfo>());
  rounds_ = add(make<TribeAttackInfo>());
  info_ = add(make<ActivityInfo>(), {WIDTH + 24, 4});
}

void CountryActivityPanel::showOnly(const Node& part) {
  for (const Ptr<Node>& each : {Ptr<Node>(ranks_), Ptr<Node>(situation_), Ptr<Node>(rounds_)}) {
    each->setVisible(each.get() == &part);
  }
}

void CountryActivityPanel::showPanelInfo(const Ptr<ActivityDetailInfoData>& task,
                                         const CharacterRankInfoData& rank, int subType) {
  task_ = task;
  info_->showPanelInfo(task, rank, subType);
}

void CountryActivityPanel::showRanks(const List<CountryRankInfoData>& ranks) {
  showOnly(*ranks_);
  ranks_->showRankInfo(ranks, *task_);
}

void CountryActivityPanel::showSituation(const std::string& situation, int cityID,
                                         const std::string& cityName) {
  showOnly(*situation_);
  situation_->showSituation(situation, {cityID}, task_.get());
  info_->showCityInfo(cityID, cityName);
}

void CountryActivityPanel::showCleanRounds(const std::string& tip,
                                           const List<ActivityCleanRoundInfoData>& rounds) {
  showOnly(*rounds_);
  rounds_->showCleanRounds(task_->leftTime, tip, rounds);
}

void CountryActivityPanel::showGuardRounds(
    const ActivityGCMessage::GC_SHOW_GUARDING_FRONTIER_PANEL& panel) {
  showOnly(*rounds_);
  rounds_->showGuardRounds(panel);
}

void CountryActivityIntro::initialize() {
  Container::initialize();
  constexpr int COUNTRY = 1002;
  addFrame(*this);
  heading(*this, "countryTask.publishTime", {24, 20}, WIDTH - 48);
  constexpr const char* GROUPS[] = {"countryTask.group1", "countryTask.group2",
                                    "countryTask.group3"};
  for (std::size_t i = 0; i < 3; ++i) {
    const float y = 96 + 74 * static_cast<float>(i);
    caption(*this, GROUPS[i], {74, y});
    times_[i] = add(label("black-30", "", {.color = ColorUtil::GREEN}), {244, y - 6});
  }
  heading(*this, "countryTask.taskExplain", {WIDTH + 24, 20}, 450);
  desc_ =
      add(make<ScrollText>(Point{430, 96}, "black-20", LabelLook{.color = ColorUtil::LABEL_NORMAL}),
          {WIDTH + 34, 70});
  add(icon(ResourcePath::getInvestImage(COUNTRY), {450, 161}), {WIDTH + 24, HEIGHT - 161});
}

void CountryActivityIntro::showActivityInfo(const std::vector<std::string>& groups,
                                            const std::string& description) {
  for (std::size_t i = 0; i < std::min<std::size_t>(groups.size(), 3); ++i) {
    times_[i]->setText(groups[i]);
  }
  desc_->setText(description);
}
