#include "game/module/bloc/BlocRender.h"

#include <cmath>

#include "framework/util/NumberFormatter.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/common/Answer.h"
#include "game/component/common/Panels.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/WindowType.h"
#include "platform/text/Markup.h"

void BlocFace::initialize() {
  Container::initialize();
  add(make<ColorBox>(72.f, 72.f, rgb(0x8c7c59)));
  head_ = add(make<GIcon>(Point{68, 68}), {2, 2});
  add(image("hero_level_bg", {68, 20}), {2, 50});
  level_ = add(label("black-16", "", {.align = Align::Center, .maxWidth = 68}), {2, 51});
  name_ = add(label("black-20", "", {.color = ColorUtil::LABEL_TITLE, .maxWidth = 184}), {86, 8});
  name_->setMarkup(true);
  name_->setShrinks(true);
  force_ = add(make<SimpleLabel>(localText("bloc.totalForce")), {86, 42});
}

void BlocFace::setBloc(const BlocInfoData& bloc) {
  head_->setSource(ResourcePath::getCharacterHeadImage(bloc.creatorImage));
  level_->setText("Lv. " + textOf(bloc.creatorLevel));
  const std::string size = textOf(bloc.curHeroSize) + "/" + textOf(bloc.maxHeroSize);
  const bool isFull = bloc.curHeroSize >= bloc.maxHeroSize;
  name_->setText(escapeMarkup(bloc.name) + " (" +
                 (isFull ? ColorUtil::addHtmlColor(ColorUtil::RED, size) : size) + ")");
  force_->setText(NumberFormatter::formatRound(bloc.curHp));
}

void BlocRender::initialize() {
  GListItemRenderer::initialize();
  dressAsItem(*this, SIZE);
  face_ = add(make<BlocFace>(), {12, 10});
  join_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("bloc.btnLabelJoin")), {286, 20});
  join_->on(TRIGGERED, this, &BlocRender::join);
  pointer_ = add(image("jt-jd"));
  pointer_->setPosition(
      {SIZE.x - pointer_->width() - 4, std::trunc((SIZE.y - pointer_->height()) / 2)});
  pointer_->setTouchable(false);
}

void BlocRender::show(BlocInfoData* bloc) {
  if (bloc) face_->setBloc(*bloc);
  setSelected(isSelected());
}

void BlocRender::setSelected(bool selected) {
  GListItemRenderer::setSelected(selected);
  if (pointer_) pointer_->setVisible(selected);
}

void BlocRender::join() {
  if (!data() || data()->blocId == 0) return;
  BattleModelLocator::getInstance().blocVo = std::make_shared<BlocInfoData>(*data());
  WindowManager::setCurrentWindow(WindowType::WINDOW_BLOC_JOIN);
}

bool BlocMemberRender::isOwn(const BlocMemberData& member) {
  const auto& heros = PlayerModelLocator::instance().heros;
  return std::ranges::any_of(heros,
                             [&](const auto& hero) { return hero->heroUUID == member.heroUUID; });
}

void BlocMemberRender::initialize() {
  GListItemRenderer::initialize();
  dressAsItem(*this, {400, 48});
  const auto text = [this](float x, float width) {
    const auto made =
        add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = width}), {x, 13});
    made->setShrinks(true);
    return made;
  };
  player_ = text(12, 124);
  hero_ = text(142, 110);
  level_ = text(258, 70);
  kick_ = add(StyleManager::createButton("jt-ti"), {344, 4});
  quit_ = add(StyleManager::createButton("jt-tui"), {344, 4});
  kick_->on(TRIGGERED, this, [this] {
    awaitAnswer(*kick_, BlocCGMessage::CG_KICK_HERO(data()->heroUUID),
                ApplicationCMD::GC_UPDATE_BLOC);
  });
  quit_->on(TRIGGERED, this, [this] {
    if (*bloc_)
      awaitAnswer(*quit_, BlocCGMessage::CG_QUIT_BLOC((*bloc_)->blocId, data()->heroUUID),
                  ApplicationCMD::GC_UPDATE_BLOC);
  });
}

void BlocMemberRender::show(BlocMemberData* member) {
  if (!member || !*bloc_) return;
  player_->setText(member->playerName);
  hero_->setText(member->heroName);
  level_->setText("Lv. " + textOf(member->heroLevel));
  const bool founded = (*bloc_)->creatorUUID == PlayerModelLocator::instance().roleUUID;
  kick_->setVisible(founded);
  quit_->setVisible(!founded && isOwn(*member));
}
