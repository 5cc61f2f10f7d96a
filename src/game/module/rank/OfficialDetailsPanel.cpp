#include "game/module/rank/OfficialDetailsPanel.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/common/Answer.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/constant/OfficialEnum.h"
#include "game/constant/UINameType.h"
#include "game/net/protocol/Official.h"

void OfficialDetailsPanel::initialize() {
  add(image("windowBox2", {371, 470}));
  add(image("dl_renwudikuang", {124, 124}), {123, 18});
  head_ = add(make<GIcon>(Point{112, 112}), {129, 24});
  float y = 158;
  const auto line = [&](const char* key) {
    const auto made = add(make<SimpleLabel>(localText(key)), {44, y});
    y += 38;
    return made;
  };
  rank_ = line("official.labelRank");
  grade_ = line("official.labelGrade");
  post_ = line("official.labelOffcial");
  material_ = line("official.labelMaterial");
  steel_ = line("official.labelSteel");
  pay_ = line("official.labelSalary");
  salary_ =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("official.btnGetSalary")), {24, 402});
  salary_->setName(UINameType::BUTTON_SALARY_RECEIVE);
  salary_->on(TRIGGERED, this, [this] {
    awaitAnswer(*salary_, OfficialCGMessage::CG_GET_SALARY(), ApplicationCMD::GC_SALARY);
  });
  NResponder::add(ApplicationCMD::GC_SALARY, this, [this] { salary_->setEnabled(false); });
  giveUp_ = add(button(StyleManager::STYLE_BUTTON_YELLOW, localText("official.btnGiveupOfficial")),
                {195, 402});
  giveUp_->on(TRIGGERED, this, &OfficialDetailsPanel::giveUp);
  PlayerModelLocator::instance().bind(&PlayerModelLocator::officialLevel, giveUp_.get(),
                                      [this](int level) { giveUp_->setEnabled(level > 1); });
}

void OfficialDetailsPanel::updateView(const RankGCMessage::GC_SELF_OFFICIAL_RANK_INFO& own) {
  head_->setSource(ResourcePath::getCharacterHeadImage(PlayerModelLocator::instance().hairImg));
  rank_->setText(own.selfRank == 0 ? "100+" : textOf(own.selfRank));
  grade_->setText(OfficialEnum::getOfficialGrade(own.grade));
  post_->setText(OfficialEnum::getOfficialType(own.officialType));
  material_->setText(textOf(own.normalResourceAddition));
  steel_->setText(textOf(own.steelAddition));
  pay_->setCapital(CapitalType::TYPE_SILVER, own.salary, SimpleLabel::Side::Right);
  salary_->setEnabled(own.salaryReceived == 0);
}

void OfficialDetailsPanel::giveUp() {
  TipManager::ask(localText("official.dialogSureGiveupCurrentOffcial"),
                  [] { OfficialCGMessage::CG_GIVEUP_OFFICIAL(); });
}
