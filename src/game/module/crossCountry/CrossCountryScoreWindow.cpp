#include "game/module/crossCountry/CrossCountryScoreWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/HelpManager.h"
#include "game/common/managers/StyleManager.h"

void CrossCountryScoreWindow::initialize() {
  using Score = CrossQuestScoreRankMessageModelData;
  TabWindow::initialize();
  scores_ = add(
      table<Score>(410,
                   {{"CrossCountryScoreWindow.rank", 100, &Score::rank},
                    {"CrossCountryScoreWindow.country", 220, &Score::countryName},
                    {"CrossCountryScoreWindow.countryLv", 150, &Score::level},
                    {"CrossCountryScoreWindow.server", 230, &Score::serverName},
                    {"CrossCountryScoreWindow.score", 190, &Score::score}},
                   {.medal = &Score::rank, .style = {.stripes = TableStyle::Stripes::LightFirst}}),
      {26, 14});
  rules_ = add(label("black-20", "",
                     {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = 860}),
               {42, 444});
  always(ApplicationCMD::GC_CROSS_SCROCE_RANK_PANEL,
         [this](const List<Score>& scores) { scores_->fill(scores); });
}

void CrossCountryScoreWindow::onOpen() {
  CrossquestCGMessage::CG_CROSS_SCROCE_RANK_PANEL();
  HelpManager::callHelpMessage(whileShown(), HelpType::CROSS_COUNTRY_SROCE_HELP,
                               [this](const HelpManager::Texts& lines) {
                                 std::string all;
                                 for (const auto& line : lines) all += line;
                                 rules_->setText(all);
                               });
}
