#include "game/module/gem/GemDescPanel.h"

#include "framework/model/Data.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/Panels.h"
#include "game/component/common/ScrollText.h"
#include "game/component/common/Showcase.h"
#include "game/constant/WindowType.h"
#include "game/module/gem/GemFeeding.h"
#include "game/module/gem/GemRender.h"
#include "game/module/gem/GemReturnBox.h"

namespace {

constexpr float LEFT = 24, WIDTH = GemDescPanel::SIZE.x - 2 * LEFT, TOP = 214, BUTTON = 152;
constexpr float MIDDLE = (GemDescPanel::SIZE.x - BUTTON) / 2, ASIDE = BUTTON / 2 + 7;
constexpr int MOST_POLISHED = 6;

void warn(const char* key) {
  TipManager::bubble(localText(key), nullptr, {.size = 25, .color = ColorUtil::RED});
}

}  // namespace

void GemDescPanel::initialize() {
  add(make<WindowTile>(SIZE));
  adviser_ = add(make<NpcTalker>(), {0, 70});
  adviser_->setScale(0.93f);
  adviser_->setClip(Rect{-40, 0, 580, 438});
  adviser_->talk(localText("Gem.npcTalk"));
  content_ = add(make<Container>());
  addContents();
  listen();
  setData(nullptr);
}

void GemDescPanel::addContents() {
  using enum State;
  content_->add(image("1600/gem_bg_composition", SIZE));
  showcase_ = content_->add(make<Showcase>(Point{SIZE.x, TOP}));
  const auto cell = make<GemCell>();
  cell->setScale(1.6f);
  big_ = showcase_->present(cell);
  const auto row = make<Container>();
  before_ = row->add(make<GemCell>());
  row->add(image("1600/damojiantou"), {GemCell::SIZE + 20, 20});
  after_ = row->add(make<GemCell>(), {GemCell::SIZE + 80, 0});
  row->setScale(1.3f);
  showcase_->present(row);
  count_ = content_->add(label("black-24"), {336, 116});
  const auto stars = content_->add(
      label("black-20", localText("GemNew.starLevel"),
            {.color = ColorUtil::LABEL_TITLE, .align = Align::Right, .maxWidth = 150}),
      {30, 118});
  desc_ = content_->add(make<ScrollText>(Point{WIDTH, 60}), {LEFT, TOP + 14});
  actions_ = content_->add(make<Container>());
  tip_ = actions_->add(
      label("black-20", "",
            {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = WIDTH}),
      {LEFT, 340});
  addProgress();
  feeding_ = actions_->add(make<GemFeeding>(), {0, 308});
  feeding_->setX((SIZE.x - feeding_->width()) / 2);
  feeding_->on(PICKED, this, [this] {
    raise(GEMS_REFRESH);
    preview();
  });
  parts_ = {{big_, {Ordinary, Polishable, Refined, Refining}},
            {row, {Polishing}},
            {count_, {Ordinary, Polishable}},
            {stars, {Refined}},
            {desc_, {Ordinary, Polishable, Refined, Polishing}},
            {tip_, {Ordinary, Polishable, Polishing}},
            {progress_, {Refined, Refining}},
            {feeding_, {Refining}}};
  addActions();
}

void GemDescPanel::addActions() {
  using enum State;
  polish_ = addAction("GemNew.damo", MIDDLE - ASIDE, {Polishable}, &GemDescPanel::polish);
  combine_ =
      addAction("Gem.btnComposition", MIDDLE, {Ordinary, Polishable}, &GemDescPanel::combine);
  refine_ = addAction("GemNew.jinglianBtn", MIDDLE, {Refined}, &GemDescPanel::refine);
  confirm_ =
      addAction("common.confirm", MIDDLE - ASIDE, {Polishing, Refining}, &GemDescPanel::confirm);
  cancel_ =
      addAction("common.cancel", MIDDLE + ASIDE, {Polishing, Refining}, &GemDescPanel::cancel);
}

void GemDescPanel::listen() {
  using namespace ApplicationCMD;
  NResponder::add(GC_GEM_REFINE_PREVIEW, this, [this](const Ptr<CommonItemShort>& target) {
    if (polishing_.counts()) showPolished(*target);
  });
  NResponder::add(GC_REFINE_GEM_PREVIEW, this, [this](const Ptr<CommonItemShort>& result) {
    if (!refining_.counts()) return;
    big_->setGem(result.get());
    showcase_->setTitle(result->name);
    showProgress(result->extraInfo);
  });
  NResponder::add(GC_REFINE_GEM_CONFIRM, this, &GemDescPanel::refined);
}

void GemDescPanel::addProgress() {
  constexpr float CAPTION = 110;
  progress_ = actions_->add(make<Container>());
  level_ = progress_->add(label("black-22", "", {.color = ColorUtil::LABEL_TITLE}), {LEFT, 0});
  bar_ = progress_->add(make<Container>(), {LEFT, 38});
  bar_->add(label("black-20", localText("GemNew.jinglianPro"), {.color = ColorUtil::LABEL_NORMAL}));
  experience_ = bar_->add(StyleManager::createComponentByStyle<GProgressBar>(
                              StyleManager::STYLE_PROGRESSBAR_NORMAL, {WIDTH - CAPTION, 26}),
                          {CAPTION, 0});
  returned_ = progress_->add(label("black-22", "", {.color = ColorUtil::RED}), {LEFT, 38});
}

Ptr<GButton> GemDescPanel::addAction(const char* key, float x, std::vector<State> states,
                                     void (GemDescPanel::*act)()) {
  const auto made =
      actions_->add(button(StyleManager::STYLE_BUTTON_GREEN, localText(key)), {x, SIZE.y - 58});
  made->on(TRIGGERED, this, act);
  parts_.push_back({made, std::move(states)});
  return made;
}

void GemDescPanel::setRules(int topLevel, List<GemCompoundInfo> rules) {
  topLevel_ = topLevel;
  rules_ = std::move(rules);
  showRule();
}

void GemDescPanel::setActionsVisible(bool visible) { actions_->setVisible(visible); }

void GemDescPanel::enter(State state) {
  state_ = state;
  for (const Part& part : parts_) part.node->setVisible(std::ranges::count(part.states, state) > 0);
  combine_->setX(state == State::Polishable ? MIDDLE + ASIDE : MIDDLE);
  progress_->setY(state == State::Refining ? TOP + 14 : TOP + 90);
}

void GemDescPanel::setData(const Ptr<CommonItem>& gem) {
  polishing_.forget();
  refining_.forget();
  combining_.end();
  adviser_->setVisible(!gem);
  content_->setVisible(gem != nullptr);
  if (!gem) {
    gem_ = {};
    return enter(State::Ordinary);
  }
  gem_ = *gem;
  big_->setGem(&gem_);
  showcase_->setTitle(gem_.name);
  desc_->setText(gem_.desc);
  if (gem_.itemType == GemDataModelLocator::REFINED_GEM) {
    enter(State::Refined);
    showProgress(gem_.extraInfo);
    return refine_->setEnabled(!isMax_);
  }
  const bool canPolish =
      Data::parse(gem_.extraInfo).flag("canRefine") &&
      GemDataModelLocator::instance().currentRefineGemNum < MOST_POLISHED &&
      GameFuncModelLocator::instance().getWindowTabOpen(WindowType::WINDOW_JINGSHI);
  enter(canPolish ? State::Polishable : State::Ordinary);
  showRule();
}

// Those in weapons are no material.
void GemDescPanel::showRule() {
  const auto rule = std::ranges::find(rules_, gem_.templateId, &GemCompoundInfo::needTemplate);
  const bool isKnown = rule != rules_.end();
  int owned = 0;
  for (const auto& gem : ItemModelLocator::instance().getFilterGemArr()) {
    if (gem->templateId == gem_.templateId) owned += gem->count;
  }
  count_->setText(isKnown ? textOf(owned) + "/" + textOf((*rule)->needNum) : "");
  if (state_ != State::Polishing)
    tip_->setText(isKnown ? StringUtil::substitute(localText("Gem.descTip"), (*rule)->needNum,
                                                   (*rule)->compoundNum)
                          : "");
  combine_->setEnabled(isKnown && gem_.level < topLevel_ && owned >= (*rule)->needNum);
}

void GemDescPanel::showProgress(const std::string& extraInfo) {
  const Data extra = Data::parse(extraInfo);
  const int spare = extra.integer("remainGemNum"), now = extra.integer("currRefineLevel"),
            most = extra.integer("refineMax");
  isMax_ = extra.integer("isRefineGemFull") != 0;
  const bool comesBack = isMax_ && spare > 0 && isRefining();
  bar_->setVisible(!comesBack);
  returned_->setVisible(comesBack);
  returned_->setText(StringUtil::substitute(localText("GemNew.returnBaoshi"), spare));
  level_->setText(isMax_ && !isRefining() ? localText("GemNew.jinglianMax")
                                          : localText("GemNew.jinglianLevel") + "Lv. " +
                                                textOf(extra.integer("refineLevel")));
  experience_->setStateText(isMax_ ? localText("GemNew.proMax") : textOf(now) + "/" + textOf(most));
  experience_->setValue(1. * now / std::max(most, 1));
}

bool GemDescPanel::isStillThere() {
  const bool isThere =
      ItemModelLocator::instance().holds(ItemType::ITEM_GEMS, gem_.index, gem_.uuid) &&
      feeding_->areStillThere();
  if (isThere) return true;
  TipManager::bubble(localText("consume.changed"));
  stopRefining();
  raise(GEMS_REFRESH);
  return false;
}

void GemDescPanel::combine() {
  const int id = gem_.templateId;
  raise(GEMS_COMBINED, gem_.level + 1);
  combining_.begin(*combine_, GemCGMessage::CG_GEM_COMPOUND(id));
}

void GemDescPanel::polish() {
  if (!isStillThere()) return;
  const bool isSent = GemCGMessage::CG_GEM_REFINE_PREVIEW(gem_.index);
  polishing_.asked(isSent);
  awaitAnswer(*polish_, isSent, ApplicationCMD::GC_GEM_REFINE_PREVIEW);
}

void GemDescPanel::showPolished(const CommonItemShort& target) {
  enter(State::Polishing);
  before_->setGem(&gem_);
  after_->setGem(&target);
  showcase_->setTitle(target.name);
  desc_->setText(target.desc);
  tip_->setText(localText("GemNew.jinglianTips"));
}

void GemDescPanel::refine() {
  if (!isStillThere()) return;
  enter(State::Refining);
  GemDataModelLocator::instance().startFeeding();
  raise(GEMS_REFRESH);
}

void GemDescPanel::stopRefining() {
  if (isRefining()) enter(State::Refined);
  refining_.forget();
  feeding_->clear();
}

void GemDescPanel::feed(const CommonItem& gem) {
  if (!feeding_->isEnabled() || feeding_->isFull()) return;
  if (isMax_) return warn("GemNew.canNotPut");
  feeding_->put(gem);
  raise(GEMS_REFRESH);
  preview();
}

void GemDescPanel::preview() {
  if (isStillThere())
    refining_.asked(GemCGMessage::CG_REFINE_GEM_PREVIEW(gem_.index, feeding_->indexes()));
}

void GemDescPanel::confirm() {
  if (isRefining()) return confirmRefine();
  TipManager::ask(localText("GemNew.aletTips"), [this, uuid = gem_.uuid] {
    const bool isShown = state_ == State::Polishing && gem_.uuid == uuid;
    isShown ? confirmPolish() : TipManager::bubble(localText("consume.changed"));
  });
}

void GemDescPanel::confirmPolish() {
  if (!isStillThere()) return;
  awaitAnswer({confirm_, cancel_}, GemCGMessage::CG_GEM_REFINE_CONFIRM(gem_.index),
              ApplicationCMD::GC_GEM_REFINE_CONFIRM);
}

void GemDescPanel::confirmRefine() {
  if (feeding_->indexes().empty()) return warn("GemNew.canNotJinglian");
  if (!isStillThere()) return;
  awaitAnswer({confirm_, cancel_, feeding_},
              GemCGMessage::CG_REFINE_GEM_CONFIRM(gem_.index, feeding_->indexes()),
              ApplicationCMD::GC_REFINE_GEM_CONFIRM);
}

void GemDescPanel::refined(int success, int returned) {
  if (success == 0 || !isRefining()) return;
  if (returned > 0) {
    WindowManager::showWindow(WindowType::WINDOW_JINGSHIRETURN, GemReturnOpening{returned},
                              WindowManager::Below::Kept);
  }
  cancel();
}

void GemDescPanel::cancel() {
  if (!isRefining()) return setData(std::make_shared<CommonItem>(gem_));
  stopRefining();
  raise(GEMS_REFRESH);
}
