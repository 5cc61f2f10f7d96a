#include "game/module/tech/TechRejectWindow.h"

#include "framework/util/NumberFormatter.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/Escape.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/common/Answer.h"
#include "game/component/common/Capital.h"
#include "game/constant/UINameType.h"

void TechRejectWindow::initialize() {
  add(image("dialogBg", {798, 307}));
  icon_ = add(make<ItemIcon>(Point{106, 106}, ItemIcon::Stars::None), {34, 40});
  name_ = add(label("black-24", "", {.color = ColorUtil::LABEL_TITLE, .maxWidth = 588}), {162, 38});
  desc_ =
      add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 588}), {162, 76});
  stars_ = add(make<Star>(), {162, 132});
  caption_ = add(label("black-20", "", {.color = ColorUtil::LABEL_TITLE}), {34, 184});
  cost_ = add(make<CapitalCostor>(), {180, 178});
  time_ = add(label("black-20", "", {.color = ColorUtil::WHITE}), {180, 184});
  const auto action = [this](const char* key, const char* name) {
    const auto made = add(button(StyleManager::STYLE_BUTTON_GREEN, localText(key)), {240, 233});
    made->setName(name);
    return made;
  };
  invest_ = action("TechWindow.btnInject", UINameType::BUTTON_TECH_INJECT2);
  research_ = action("TechWindow.btnDevelop", UINameType::BUTTON_TECH_RESEARCH2);
  invest_->on(TRIGGERED, this, [this] {
    awaitAnswer(*invest_, TechnologyCGMessage::CG_TECHNOLOGY_INVEST(techID_),
                ApplicationCMD::GC_TECH_ITEM_UPDATE);
  });
  research_->on(TRIGGERED, this, [this] {
    hide();
    TechnologyCGMessage::CG_TECHNOLOGY_RESEARCH(techID_);
  });
  const auto cancel =
      add(button(StyleManager::STYLE_BUTTON_YELLOW, localText("common.cancel")), {406, 233});
  cancel->on(TRIGGERED, this, [this] { hide(); });
  escapePresses(*cancel);
  always(ApplicationCMD::GC_TECH_ITEM_UPDATE, [this](const Ptr<TechnologyInfoData>& technology) {
    if (isOpen() && technology->techID == techID_) show(*technology);
  });
}

void TechRejectWindow::onData() { show(*data<TechnologyInfoData>()); }

void TechRejectWindow::show(const TechnologyInfoData& technology) {
  techID_ = technology.techID;
  icon_->setSource(ResourcePath::getTechIcon(technology.icon));
  name_->setText(technology.name);
  desc_->setText(technology.effectDescription);
  stars_->maxStar = technology.totalInvestStep;
  stars_->setStar(technology.investStep);
  cost_->updateCost({.silver = technology.investSilverCost,
                     .wood = technology.investWoodCost,
                     .steel = technology.investSteelCost,
                     .food = technology.investFoodCost});
  const bool isPaid = technology.investStep >= technology.totalInvestStep;
  caption_->setText(localText(isPaid ? "TechWindow.researchTime" : "TechWindow.injectCost"));
  cost_->setVisible(!isPaid);
  time_->setText(isPaid ? NumberFormatter::formatTime(technology.totalResearchTime * 1000LL) : "");
  invest_->setVisible(!isPaid);
  research_->setVisible(isPaid);
}
