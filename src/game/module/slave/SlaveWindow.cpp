#include "game/module/slave/SlaveWindow.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/SlaveModelLocator.h"
#include "game/component/common/Payment.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/WindowType.h"
#include "game/module/slave/SlaveItem.h"

namespace {

constexpr std::size_t LEAST_ROWS = 4;
SlaveModelLocator& camp() { return SlaveModelLocator::instance(); }

}  // namespace

void SlaveWindow::initialize() {
  TabWindow::initialize();
  const auto name = [this](float x) {
    const auto made = add(label("black-22", "", {.maxWidth = 160}), {x, 20});
    made->setShrinks(true);
    return made;
  };
  camp_ = name(32);
  work_ = name(400);
  build_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Slave.level")), {200, 10});
  build_->on(TRIGGERED, this, &SlaveWindow::build);
  raise_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Slave.level")), {568, 10});
  raise_->on(TRIGGERED, this, [this] {
    pay(*raise_, ConsumeType::SLAVE_LEVEL_WORK, {}, {.until = ApplicationCMD::GC_SLAVE_WORK_INFO});
  });
  cost_ = add(make<SimpleLabel>(), {724, 22});
  caught_ = add(label("black-20", "",
                      {.color = ColorUtil::LABEL_NORMAL, .align = Align::Right, .maxWidth = 868}),
                {36, 66});
  slaves_ = add(list<SlaveItem>({880, 376}, vertical(5)), {30, 98});
  slaves_->setSelects(ListView::Selects::Nothing);
  help_ = add(make<HelpButton>(), {862, 14});
  bindLevels();
}

void SlaveWindow::bindLevels() {
  using Slaves = SlaveModelLocator;
  camp().bind(&Slaves::campLevel, this, [this](int level) {
    camp_->setText(StringUtil::substitute(localText("Slave.slaveName"), level));
    camp_->setColor(camp().campColor);
    countBlueprints();
  });
  camp().bind(&Slaves::workLevel, this, [this](int level) {
    work_->setText(StringUtil::substitute(localText("Slave.workName"), level));
    work_->setColor(camp().workColor);
  });
  camp().bind(&Slaves::campFormula, this, [this] { countBlueprints(); });
  camp().bind(&Slaves::workCost, this, [this](int cost) {
    raise_->setVisible(cost != 0);
    cost_->setVisible(cost != 0);
    cost_->setCapital(CapitalType::TYPE_GOLD_CHARGE, cost);
  });
  camp().bind(&Slaves::catchDesc, caught_.get(), &GLabel::setText);
  camp().bind(&Slaves::slaveList, this, [this] { fill(); });
}

void SlaveWindow::onOpen() {
  help_->close();
  help_->setSections({{localText("Slave.slaveLevel"), camp().campLevelDesc},
                      {localText("Slave.workLevel"), camp().workLevelDesc}});
  countBlueprints();
  fill();
}

void SlaveWindow::countBlueprints() {
  const int formula = camp().campFormula;
  blueprints_ = ItemModelLocator::instance().getItemNumberByTemplateIdAndBagId(formula);
  build_->setVisible(formula != 0);
  build_->setText(localText(blueprints_ == 0 ? "Slave.buyPaper" : "Slave.level"));
}

void SlaveWindow::fill() {
  auto shown = camp().slaveList;
  while (shown.size() < LEAST_ROWS) shown.push_back(std::make_shared<SlaveData>());
  slaves_->fill(std::move(shown), Select::None);
}

void SlaveWindow::build() {
  if (blueprints_ == 0) return WindowManager::setCurrentWindow(WindowType::WINDOW_COUPON);
  TipManager::ask(StringUtil::substitute(localText("Slave.buyPaperAlert"), camp().campFormulaName,
                                         camp().campLevel + 1),
                  [this] {
                    awaitAnswer(*build_, SlaveCGMessage::CG_BUILD_SLAVE_CAMP(),
                                ApplicationCMD::GC_SLAVE_CAMP_INFO);
                  });
}
