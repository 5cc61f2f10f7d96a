/*
 * Builds the drill window once and then redraws it from the server's messages. Opening it asks for
 * the panel and loads the animated figures; the panel's answer sets the level, the labels, the
 * buttons and the teacher, while a separate bonus message raises bubbles over the field. The
 * button handlers send requests or open other windows and leave the display as it is until the
 * next panel arrives. The level of the last panel is kept, because the upgrade question needs it
 * later.
 */
#include "game/module/drill/YanWuWindow.h"

#include "framework/animation/FrameMoviePlayer.h"
#include "framework/resource/TexturePacket.h"
#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/resource/ResourceManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/HelpButton.h"
#include "game/component/common/HeroIcon.h"
#include "game/component/common/Payment.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/WindowType.h"

namespace {

constexpr float FIELD = 500, PANEL_X = 534, TEXT_X = 552;
constexpr const char* FENCERS = "102011";

class TeacherBox final : public Button {};  // only the hero in it is seen

// Takes the key without its prefix: "lblTodayUsedAll" is looked up as
// "YanWuWindow.lblTodayUsedAll".
std::string words(const char* key) { return localText(std::string("YanWuWindow.") + key); }

}  // namespace

// The order of the steps is also the drawing order, so the backing image has to come before the
// labels and buttons that lie on it. The message handlers go in last, once the widgets that they
// write to exist.
void YanWuWindow::initialize() {
  TabWindow::initialize();
  makeField();
  add(image("windowBox2", {383, 480}), {PANEL_X, 10});
  makeTeacher();
  makeFigures();
  makeDrills();
  always(ApplicationCMD::GC_YAN_WU_PANEL, &YanWuWindow::gcYanWuPanel);
  always(ApplicationCMD::GC_YAN_WU_BOUNS, &YanWuWindow::gcYanWuBouns);
}

void YanWuWindow::makeField() {
  const auto field = add(make<Container>(), {24, 10});
  field->setClip(Rect{0, 0, FIELD, 480});
  ground_ = field->add(icon(ResourcePath::getYanwuBackground(), {FIELD, 480}));
  fencers_ = field->add(make<Container>());
  help_ = add(make<HelpButton>("", HelpButton::Box::Right), {36, 20});
  // The figures make way while the help is open and come back once it closes.
  help_->on(CHANGED, this, [this] { fencers_->setVisible(!help_->isOpen()); });
}

void YanWuWindow::makeTeacher() {
  name_ =
      add(label("black-24", "", {.color = ColorUtil::LABEL_TITLE, .maxWidth = 280}), {TEXT_X, 22});
  add(label("black-20", words("slYwjt"), {.color = ColorUtil::LABEL_NORMAL}), {TEXT_X, 64});
  const auto box = add(make<TeacherBox>(), {TEXT_X, 94});
  teacher_ = box->add(make<HeroIcon>(Point{110, 110}));
  box->setSize(110, 110);
  box->on(TRIGGERED, this, [] {
    WindowManager::showWindow(WindowType::WINDOW_YANWU_SELECT_HERO, {}, WindowManager::Below::Kept);
  });
  // Stands at the same place as the teacher's box and is added after it, so it is drawn over the
  // hero while it is visible.
  locked_ = add(make<Container>(), {TEXT_X, 94});
  locked_->add(image("4/yanwu_unlock", {110, 110}));
  locked_->add(image("namebg", {110, 28}), {0, 82});
  lockedUntil_ = locked_->add(
      label("black-20", "", {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = 106}),
      {2, 82});
  lockedUntil_->setShrinks(true);
  locked_->setVisible(false);
  // A child of the box, so its place counts from the box's corner: y 116 is six below the 110 high
  // picture.
  prompt_ = box->add(
      label("black-20", words("lblSelectHero"), {.color = ColorUtil::LABEL_TITLE, .maxWidth = 346}),
      {0, 116});
  prompt_->setVisible(false);
}

void YanWuWindow::makeFigures() {
  constexpr float X = TEXT_X + 124;
  today_ = add(make<SimpleLabel>(words("slJrcs"), SimpleLabelLook{.maxWidth = 222}), {X, 92});
  free_ = add(make<SimpleLabel>(words("ManslZscs"), SimpleLabelLook{.maxWidth = 222}), {X, 126});
  bonus_ = add(label("black-20", words("lblExpAddNone"),
                     {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 222}),
               {X, 164});
  bonus_->setShrinks(true);
  add(label("black-20", words("slDqsq"), {.color = ColorUtil::LABEL_NORMAL}), {TEXT_X, 246});
  morale_ = add(StyleManager::createComponentByStyle<GProgressBar>(
                    StyleManager::STYLE_PROGRESSBAR_NORMAL, {346, 26}),
                {TEXT_X, 278});
  morale_->setStateText("0/1");
  // Both buttons have the same place, so at most one may be visible. They stay hidden until a
  // panel tells which one applies.
  upgrade_ = add(StyleManager::createButton("4/yanwu_update"), {856, 18});
  blueprint_ = add(StyleManager::createButton("4/yanwu_tuzhi"), {856, 18});
  upgrade_->on(TRIGGERED, this, &YanWuWindow::upgrade);
  blueprint_->on(TRIGGERED, this,
                 [] { WindowManager::setCurrentWindow(WindowType::WINDOW_COUPON); });
  upgrade_->setVisible(false);
  blueprint_->setVisible(false);
}

void YanWuWindow::makeDrills() {
  constexpr float SECOND = 194;
  experience_ =
      add(make<SimpleLabel>(words("slAddExp"), SimpleLabelLook{.maxWidth = 180}), {TEXT_X, 378});
  // The price and both buttons share a container, so that showDrills can hide them with one call
  // when the day's drills are used up.
  drills_ = add(make<Container>(), {TEXT_X, 0});
  price_ = drills_->add(make<SimpleLabel>("", SimpleLabelLook{.style = "black-30"}), {SECOND, 370});
  drill_ =
      drills_->add(button(StyleManager::STYLE_BUTTON_GREEN, words("btnNormalYanwu")), {0, 426});
  goldDrill_ =
      drills_->add(button(StyleManager::STYLE_BUTTON_YELLOW, words("btnSjYanwu")), {SECOND, 426});
  // Both drills are paid under the same consume type; the argument tells them apart, 0 for this
  // one and 1 for the gold one, above which the price stands.
  drill_->on(TRIGGERED, this, [this] { pay(*drill_, ConsumeType::YAN_WU, {0}); });
  goldDrill_->on(TRIGGERED, this, [this] { pay(*goldDrill_, ConsumeType::YAN_WU, {1}); });
  drills_->setVisible(false);
  const auto done = add(make<Container>(), {PANEL_X, 400});
  done->add(image("namebg", {383, 52}));
  done->add(label("black-24", words("lblTodayUsedAll"),
                  {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 383}),
            {0, 8});
  done->setVisible(false);
  done_ = done;
}

void YanWuWindow::onOpen() {
  YanwuCGMessage::CG_OPEN_YAN_WU();
  // The load's callback only adds figures, so the container is emptied first; ten left from before
  // would otherwise become twenty.
  fencers_->removeAll();
  ResourceManager::loadPacket(whileShown(), ResourcePath::getCharacterRes(FENCERS),
                              [this](const Ptr<TexturePacket>& packet) { showFencers(*packet); });
}

void YanWuWindow::onClose() {
  fencers_->removeAll();
  help_->close();
}

void YanWuWindow::showFencers(const TexturePacket& packet) {
  const auto* figures = dynamic_cast<const AnimationPacket*>(&packet);
  // A packet of another kind, or one without an atlas, leaves the field without figures and raises
  // no error.
  if (!figures || !figures->textureAtlas) return;
  // The lambda holds its own copy of the atlas handle, so the players don't depend on this
  // function's local variables.
  const auto textures = [atlas = figures->textureAtlas](const std::string& prefix) {
    return atlas->textures(prefix);
  };
  constexpr int ROWS = 2, IN_ROW = 5;
  for (int i = 0; i < ROWS * IN_ROW; ++i) {
    // The remainder gives the column and the quotient the row, and the second row is shifted 34 to
    // the right. Figure 7 is in column 2 of row 1, at x 70 + 176 + 34 = 280 and y 250 + 110 = 360.
    const auto column = static_cast<float>(i % IN_ROW), row = static_cast<float>(i / IN_ROW);
    const auto fencer = make<FrameMoviePlayer>(textures, figures->animationXML, "R_Attack");
    fencer->setTouchable(false);
    fencers_->add(fencer, {70 + 88 * column + 34 * row, 250 + 110 * row});
  }
}

void YanWuWindow::gcYanWuPanel(const YanwuGCMessage::GC_YAN_WU_PANEL& panel) {
  constexpr int LACKS_BLUEPRINT = 0, CAN_RISE = 1, NEITHER = 2;
  level_ = panel.lvl;
  // Each level has a text of its own: level 3 reads "YanWuWindow.lblLv3", so a new level needs a
  // new key.
  name_->setText(words(("lblLv" + textOf(panel.lvl)).c_str()));
  free_->setTitle(words(panel.freeYanWuNum != 0 ? "slZscs" : "ManslZscs"));
  free_->setText(panel.freeYanWuNum != 0
                     ? StringUtil::substitute(words("freeYanWuNum"), panel.freeYanWuNum)
                     : "");
  // The casts keep the fraction: 30 of 120 fills a quarter of the bar, where whole numbers would
  // give 0. A need of zero or less leaves the bar empty instead of dividing by it.
  morale_->setValue(panel.needMorale > 0
                        ? static_cast<float>(panel.morale) / static_cast<float>(panel.needMorale)
                        : 0);
  morale_->setStateText(textOf(panel.morale) + "/" + textOf(panel.needMorale));
  bonus_->setText(panel.extraExp == 0
                      ? words("lblExpAddNone")
                      : StringUtil::substitute(words("lblExpAddHave"),
                                               "+" + NumberFormatter::formatRound(panel.extraExp)));
  // Within the range, 0 shows the blueprint button, 1 the upgrade button and 2 neither. A value
  // outside it leaves both as the last panel set them.
  if (panel.updateMap >= LACKS_BLUEPRINT && panel.updateMap <= NEITHER) {
    blueprint_->setVisible(panel.updateMap == LACKS_BLUEPRINT);
    upgrade_->setVisible(panel.updateMap == CAN_RISE);
  }
  showDrills(panel);
  showTeacher(panel);
  help_->setSections({{localText("YanWuHelp.lblTitle"), {}},
                      {localText("YanWuHelp.lblYanWu"), panel.ywHelps},
                      {localText("YanWuHelp.lblShengji"), panel.ywUpdateHelps}});
}

void YanWuWindow::showDrills(const YanwuGCMessage::GC_YAN_WU_PANEL& panel) {
  // At the maximum, such as 10/10, the count turns red and the notice takes the place of the
  // experience, the price and the buttons.
  const bool isUsedUp = panel.todayYanWuNum == panel.maxYanTimes;
  today_->setText(textOf(panel.todayYanWuNum) + "/" + textOf(panel.maxYanTimes));
  today_->setContentColor(isUsedUp ? ColorUtil::RED : ColorUtil::WHITE);
  experience_->setText(NumberFormatter::formatRound(panel.ywBaseExp));
  experience_->setVisible(!isUsedUp);
  price_->setCapital(CapitalType::TYPE_GOLD_CHARGE, panel.cost);
  const bool canDrill = panel.todayYanWuNum + panel.freeYanWuNum != 0;
  drill_->setEnabled(canDrill);
  goldDrill_->setEnabled(canDrill);
  drills_->setVisible(!isUsedUp);
  done_->setVisible(isUsedUp);
}

void YanWuWindow::showTeacher(const YanwuGCMessage::GC_YAN_WU_PANEL& panel) {
  const bool isOpen = panel.openTeacher != 0, isChosen = panel.teacherHeroId != 0;
  locked_->setVisible(!isOpen);
  lockedUntil_->setText(StringUtil::substitute(words("lblUnlook"), panel.openTeacherLvl));
  // Stays null if teaching is locked, if nobody is chosen or if the lookup finds no such hero. The
  // picture is then given null and the level line is left blank.
  const auto hero =
      isOpen && isChosen
          ? PlayerModelLocator::instance().getUserHeroDataByHeroID(panel.teacherHeroId)
          : nullptr;
  teacher_->setHero(hero.get());
  teacher_->setText(hero ? "Lv. " + textOf(hero->level) : "");
  prompt_->setVisible(panel.openTeacher == 1 && !isChosen);
}

// Each part of the bonus has its own bubble and empty parts are skipped, so one message raises
// between none and four.
void YanWuWindow::gcYanWuBouns(const YanwuGCMessage::GC_YAN_WU_BOUNS& bonus) {
  const auto say = [this](const std::string& text, Color color) {
    TipManager::bubble(text, ground_, {.size = 24, .color = color});
  };
  if (bonus.characterExp != 0) {
    say(StringUtil::substitute(words("characterExp"),
                               NumberFormatter::formatRound(bonus.characterExp)),
        rgb(0xfecb00));
  }
  if (bonus.teacherExp != 0) {
    say(StringUtil::substitute(words("teacherExp"), NumberFormatter::formatRound(bonus.teacherExp)),
        ColorUtil::GREEN);
  }
  // The number becomes part of the texture's name, 4 giving "4/js-crit-4", so only the listed
  // multiples may get through.
  if (bonus.multiple == 2 || bonus.multiple == 4 || bonus.multiple == 10) {
    TipManager::bubble("", ground_,
                       {.icon = StyleManager::texture("4/js-crit-" + textOf(bonus.multiple))});
  }
  if (!bonus.buffNotice.empty()) say(bonus.buffNotice, ColorUtil::RED);
}

// Asks before sending and names the level that comes next: from level 3 both places in the text
// read 4. The level itself is not raised here; it changes when a panel brings a new one.
void YanWuWindow::upgrade() {
  const int next = level_ + 1;
  TipManager::ask(StringUtil::substitute(words("updateAlertStr"), next, next),
                  [] { YanwuCGMessage::CG_UPDATE_YANWU_FIELD(); });
}
