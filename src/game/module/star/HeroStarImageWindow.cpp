#include "game/module/star/HeroStarImageWindow.h"

#include "game/common/managers/HelpManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/component/common/HelpButton.h"
#include "game/component/common/HeroHeadItem.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/constant/UINameType.h"
#include "game/constant/WindowType.h"
#include "game/module/star/HeroStarPanel.h"
#include "game/module/star/HeroStarSureDialog.h"
#include "game/module/star/JiangXingProgressPanel.h"

namespace {

PlayerModelLocator& player() { return PlayerModelLocator::instance(); }

}  // namespace

void HeroStarImageWindow::initialize() {
  TabWindow::initialize();
  heads_ = add(list<HeroHeadItem>({109, 479}, vertical(1)), {24, 10});
  heads_->setName(UINameType::RENDER_GENERAL_HERO);
  showMore(*heads_);
  pages_ = add(make<StarMapPages>(), {134, 10});
  makeFoot();
  heads_->on(CHANGED, this, [this] {
    const auto chosen = heads_->selected();
    if (!chosen || chosen->heroID <= 0) return;
    hero_ = chosen;
    ask();
  });
  player().bind(&PlayerModelLocator::heros, this, [this] {
    if (isOpen()) fillHeroes();
  });
  player().bind(&PlayerModelLocator::heroCountMax, this, [this] {
    if (isOpen()) fillHeroes();
  });
}

void HeroStarImageWindow::makeFoot() {
  constexpr float Y = 448;
  const auto purse = [this](int type, int PlayerModelLocator::*amount, float x) {
    const auto shown = add(make<SimpleLabel>("", SimpleLabelLook{.style = "black-24"}), {x, Y});
    player().bind(amount, shown.get(),
                  [shown = shown.get(), type](int held) { shown->setCapital(type, held); });
  };
  purse(CapitalType::TYPE_XINGYUN, &PlayerModelLocator::star_luck, 140);
  purse(CapitalType::TYPE_HERO_SPIRIT, &PlayerModelLocator::spirit, 250);
  skills_ = add(
      make<SimpleLabel>(localText("HeroStarImage.heroSatrJi"), SimpleLabelLook{.maxWidth = 340}),
      {370, Y + 2});
  clear_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Chat.btnReset")), {718, 438});
  clear_->on(TRIGGERED, this, [this] {
    WindowManager::hideWindow(WindowType::WINDOW_HEROSTAR_DIALOG);
    WindowManager::showWindow(WindowType::WINDOW_HEROSTAR_SURE_DIALOG,
                              StarClearOpening{hero_->heroID}, WindowManager::Below::Kept);
  });
  help_ = add(make<HelpButton>(HelpType::JIANGXINGTU, localText("HeroStarImage.heroStarImage"),
                               HelpButton::Box::Left),
              {868, 20});
}

void HeroStarImageWindow::onOpen() {
  pages_->setVisible(false);
  clear_->setVisible(false);
  skills_->setVisible(false);
  help_->close();
  finished_ = next_ = 0;
  whileOpen(ApplicationCMD::GC_HERO_STAR_MAP_RATE, &HeroStarImageWindow::showMap);
  whileOpen(ApplicationCMD::GC_ACTIVATE_STAR_SUCC, [this] {
    SoundModelLocator::playSound(SoundType::SOUND_USEITEM);
    ask();
  });
  whileOpen(ApplicationCMD::GC_HERO_STAR_PANEL, &HeroStarImageWindow::fillPages);
  whileOpen(ApplicationCMD::JIANGXING_CLICK_ACTION,
            [this](int point, int, const std::string&, bool isAuto) { select(point, isAuto); });
  if (player().jiangxingChallengeCfg.empty()) HerostarCGMessage::CG_HERO_STAR_PANEL();
  fillHeroes();
}

void HeroStarImageWindow::onClose() {
  WindowManager::hideWindow(WindowType::WINDOW_HEROSTAR_DIALOG);
}

void HeroStarImageWindow::fillHeroes() {
  const auto heroes = player().getShowHeros();
  const bool hasHero = !heroes.empty() && heroes.front()->heroID > 0;
  heads_->fill(heroes, hasHero ? Select::First : Select::None);
}

void HeroStarImageWindow::ask() {
  if (hero_) HerostarCGMessage::CG_HERO_STAR_MAP_RATE(hero_->heroID);
}

void HeroStarImageWindow::showMap(int, int currActPointId, int nextActPointId,
                                  const std::string& skills) {
  finished_ = currActPointId;
  next_ = nextActPointId;
  clear_->setVisible(finished_ > 0);
  skills_->setVisible(true);
  skills_->setText(skills.empty() ? localText("HeroStarImage.weiJihuo") : skills);
  fillPages();
}

// The map and what the hero has lit of it come in any order.
void HeroStarImageWindow::fillPages() {
  if (next_ <= 0 || player().jiangxingChallengeCfg.empty()) return;
  pages_->setVisible(true);
  pages_->showProgress(finished_, next_);
}

void HeroStarImageWindow::select(int point, bool isAuto) {
  if (!hero_) return;
  if (isAuto && !WindowManager::isOpen(WindowType::WINDOW_HEROSTAR_DIALOG)) return;
  WindowManager::showWindow(WindowType::WINDOW_HEROSTAR_DIALOG,
                            StarPointOpening{hero_->heroID, point}, WindowManager::Below::Kept);
}
