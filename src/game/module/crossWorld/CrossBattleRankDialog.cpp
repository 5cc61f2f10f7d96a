#include "game/module/crossWorld/CrossBattleRankDialog.h"

#include "framework/bus/NResponder.h"
#include "framework/model/Data.h"
#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/UIModelLocator.h"
#include "game/constant/ApplicationCMD.h"

namespace {

constexpr float HEIGHT = 336, TOP = 62;
constexpr const char* TAB_NAMES[] = {"btn_tianbang", "btn_dibang"};

template <typename Record>
std::string killsOf(const Record& record) {
  return Data::parse(record.extraInfo).text("kill", NumberFormatter::formatRound(record.killCount));
}

template <typename Record>
std::string homeOf(const Record& record) {
  return StringUtil::substitute(localText("CrossBattle.home"), record.serverName,
                                record.countryName);
}

std::string groupOf(const CrossCountryRankData& country) {
  return Data::parse(country.extraInfo).text("group");
}

}  // namespace

void CrossBattleRankDialog::initialize() {
  Container::initialize();
  const bool isServers = ranking_ == Ranking::Servers;
  tabs_ = add(isServers ? tabs({"4/countryTab1", "4/countryTab2"})
                        : tabs({"4/starTab1", "4/starTab2"}));
  tabs_->on(PICKED, this, &CrossBattleRankDialog::ask);
  title_ = add(label("black-24", "",
                     {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 380}),
               {256, 12});
  using Country = CrossCountryRankData;
  using Star = CrossStarRankData;
  countries_ =
      add(table<Country>(HEIGHT, {{"CrossBattle.rankLabel", 90, &Country::rank},
                                  {"CrossBattle.groupLabel", 110, &groupOf},
                                  {"CrossBattle.occupiedCityLabel", 130, &Country::getCity},
                                  {"CrossBattle.lostCityLabel", 130, &Country::loseCity},
                                  {"CrossBattle.killedEnemyLabel", 141, &killsOf<Country>},
                                  {"CrossBattle.countryLabel", 292, &homeOf<Country>}}),
          {0, TOP});
  players_ = add(table<Star>(HEIGHT, {{"CrossBattle.rankLabel", 90, &Star::rank},
                                      {"CrossBattle.groupLabel", 110, &Star::group},
                                      {"CrossBattle.killedEnemyLabel", 141, &killsOf<Star>},
                                      {"CrossBattle.countryLabel", 315, &homeOf<Star>},
                                      {"CrossBattle.topPlayerLabel", 237, &Star::firstPerson}}),
                 {0, TOP});
  players_->setVisible(false);
}

void CrossBattleRankDialog::setVisible(bool visible) {
  Container::setVisible(visible);
  if (!visible) listening_.end();
}

// Both boards give their tabs the same names; those of the one that is seen count.
void CrossBattleRankDialog::refreshData() {
  for (int i = 0; i < 2; ++i) {
    if (const auto tab = tabs_->tabAt(i)) UIModelLocator::addUI(TAB_NAMES[i], *tab);
  }
  listening_.end();
  NResponder::add(ApplicationCMD::GC_CROSS_RANK_COUNTRY, listening_,
                  [this](int, const std::string& name, const List<CrossCountryRankData>& rows) {
                    showCountries(name, rows);
                  });
  NResponder::add(ApplicationCMD::GC_CROSS_RANK_STAR, listening_,
                  [this](int, const std::string& name, const List<CrossStarRankData>& rows) {
                    showPlayers(name, rows);
                  });
  ask();
}

void CrossBattleRankDialog::ask() {
  const int type = static_cast<int>(ranking_);
  tabs_->selectedIndex() == 1 ? CrossCGMessage::CG_CROSS_RANK_STAR(type)
                              : CrossCGMessage::CG_CROSS_RANK_COUNTRY(type);
}

void CrossBattleRankDialog::showCountries(const std::string& name,
                                          const List<CrossCountryRankData>& countries) {
  title_->setText(name);
  countries_->fill(countries, name);
  countries_->setVisible(true);
  players_->setVisible(false);
}

void CrossBattleRankDialog::showPlayers(const std::string& name,
                                        const List<CrossStarRankData>& players) {
  title_->setText(name);
  players_->fill(players, name);
  players_->setVisible(true);
  countries_->setVisible(false);
}
