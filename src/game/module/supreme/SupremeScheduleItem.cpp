/*
 * Draws one node of a tournament tree: a framed head, a name and level, a battle button and the
 * lines to its neighbours. updateLayout must run before setData and viewNextLine, because both
 * read the layout it stores, and it hides the parts that data later turns on. On new data a node
 * compares its holder with those of its children in the model and dispatches a line event for each
 * child. The window hands that event to the child's viewNextLine, so nodes need no pointers to one
 * another.
 */
#include "game/module/supreme/SupremeScheduleItem.h"

#include "framework/bus/NResponder.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SupremeModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/SupremeType.h"
#include "platform/text/Language.h"

namespace {

constexpr float HEAD = 50, EDGE = 3, MIDDLE = 24, LINE = 5, NAME_WIDTH = 90;
constexpr int LEFT = 1, RIGHT = 2, BELOW = 3;

Color colorOf(int group) {
  if (group == SupremeType::GROUP_RED) return rgb(0xff0000);
  return group == SupremeType::GROUP_BLUE ? rgb(0x0000ff) : rgb(0x8c7c59);
}

// Where names have few letters, the server's is left out.
std::string shortName(const std::string& name) {
  const bool isShort = Language::of(GameConfig::language).hasShortNames;
  return isShort ? PlayerModelLocator::getRoleNameExceptServerName(name) : name;
}

}  // namespace

void ScheduleIcon::initialize() {
  frame_ = add(make<ColorBox>(HEAD, HEAD, colorOf(SupremeType::GROUP_NONE)));
  ground_ = add(image("hero_head_null_0"), {EDGE, EDGE});
  head_ = add(make<GIcon>(), {1, 1});
  setSize(HEAD);
  setIcon(0);
}

void ScheduleIcon::setGroup(int group) { frame_->setColor(colorOf(group)); }

void ScheduleIcon::setIcon(int icon) {
  head_->setSource(icon > 0 ? ResourcePath::getCharacterHeadImage(icon) : "");
}

void ScheduleIcon::setSize(float size) {
  frame_->setSize(size, size);
  // Sizes match the offsets 3 and 1 given in initialize: a size of 50 makes the ground 44 and the
  // head 48, which leaves a rim of the frame's colour.
  ground_->setSize(size - 2 * EDGE, size - 2 * EDGE);
  head_->setSize(size - 2, size - 2);
}

void SupremeScheduleItem::initialize() {
  // Parts added later are drawn over earlier ones, so the unlit lines lie beneath their lit twins,
  // and the head and button above both.
  lineNextBg_ = add(make<Picture>());
  linePrevBg_ = add(image("10/supreme_round_prev_bg"));
  lineNext_ = add(make<Picture>());
  linePrev_ = add(image("10/supreme_round_prev"));
  bgName_ = add(make<ColorBox>(96, HEAD, rgb(0)));
  bgName_->setAlpha(0.7f);
  for (auto* text : {&labelName_, &labelLevel_}) {
    *text = add(label("black-16", "",
                      {.color = rgb(0xffffff), .align = Align::Center, .maxWidth = NAME_WIDTH}));
    (*text)->setShrinks(true);
  }
  iconPlayer_ = add(make<ScheduleIcon>());
  btnState_ = add(StyleManager::createButton("10/supreme_btn_battle"));
  btnState_->setSkin(Button::State::Up, image("10/supreme_btn_result"), Button::Form::Selected);
  btnState_->on(TRIGGERED, this,
                [this] { CrosssupremeclientCGMessage::CG_CROSS_SUPREME_BATTLE(id_); });
}

void SupremeScheduleItem::updateLayout(const SupremeLayoutData& layout) {
  // Only the address is kept, so the layout must outlive the item.
  layout_ = &layout;
  setPosition({static_cast<float>(layout.positionX), static_cast<float>(layout.positionY)});
  iconPlayer_->setSize(static_cast<float>(layout.headSize));
  placeName();
  placeButton();
  placePrevLine();
  placeNextLine();
}

void SupremeScheduleItem::placeName() {
  const int place = layout_->positionNameLabel;
  const bool isBeside = place == LEFT || place == RIGHT;
  const auto size = static_cast<float>(layout_->headSize);
  // On the left the box, 96 wide, spans -96 to 0; on the right it starts at 50. Texts begin 4
  // inside it and may be 90 wide, so they end 2 short of its far edge.
  const float box = place == LEFT ? -96 : HEAD;
  bgName_->setVisible(isBeside);
  bgName_->setX(box);
  labelName_->setVisible(isBeside || place == BELOW);
  // Below, the name is centred on the head: a size of 80 gives x = (80 - 90) / 2 = -5 and y = 86.
  labelName_->setPosition(isBeside ? Point{box + 4, 4} : Point{(size - NAME_WIDTH) / 2, size + 6});
  labelLevel_->setVisible(isBeside);
  labelLevel_->setPosition({box + 4, 24});
}

void SupremeScheduleItem::placeButton() {
  // buttonState indexes this table and so must stay within 0 to 3. At 0 the position is unused,
  // since setData then keeps the button hidden.
  const Point places[] = {{}, {-40, 9}, {static_cast<float>(layout_->headSize) + 4, 9}, {27, 142}};
  btnState_->setVisible(false);
  btnState_->setPosition(places[layout_->buttonState]);
}

void SupremeScheduleItem::placePrevLine() {
  constexpr float SHORTER = 5;
  const auto width = static_cast<float>(layout_->prevLineWidth);
  const bool isLeft = layout_->prevLineState == LEFT;
  linePrev_->setVisible(false);
  linePrev_->setSize(width, LINE);
  linePrev_->setPosition({isLeft ? -width : HEAD - 2, MIDDLE});
  linePrevBg_->setVisible(isLeft || layout_->prevLineState == RIGHT);
  linePrevBg_->setSize(width - SHORTER, LINE);
  // With a width of 60 to the left, the lit line runs from -60 to 0 and this one from -55 to 0, so
  // they meet at the head.
  linePrevBg_->setPosition({isLeft ? SHORTER - width : HEAD, MIDDLE});
}

// The pictures lead right and down; the other ways are their reflections.
void SupremeScheduleItem::placeNextLine() {
  const int round = layout_->nextLineRound, direction = layout_->nextLineDirection;
  lineNext_->setVisible(false);
  lineNextBg_->setVisible(round > 0 && direction > 0);
  if (!lineNextBg_->visible()) return;
  lineNext_->setTexture(StyleManager::texture("10/supreme_round_next_" + textOf(round)));
  lineNextBg_->setTexture(StyleManager::texture("10/supreme_round_next_bg" + textOf(round)));
  // Directions 1 and 2 lead left, 3 and 4 right, and the odd ones up. Direction 1 is therefore
  // mirrored both ways and starts at x = 0 instead of 50.
  const bool leadsRight = direction > 2, leadsUp = direction % 2 == 1;
  for (const auto& line : {lineNext_, lineNextBg_}) {
    line->setPosition({leadsRight ? HEAD : 0, MIDDLE});
    line->setScaleX(leadsRight ? 1 : -1);
    line->setScaleY(leadsUp ? -1 : 1);
  }
}

void SupremeScheduleItem::viewNextLine(bool isLit) {
  lineNext_->setVisible(isLit && layout_->nextLineDirection > 0);
}

void SupremeScheduleItem::setData(const ParticipantInfoData& place) {
  constexpr int DECIDED = 1;
  id_ = place.id;
  iconPlayer_->setGroup(place.group);
  iconPlayer_->setIcon(place.icon);
  labelName_->setText(shortName(place.name));
  labelLevel_->setText("Lv. " + textOf(place.level));
  // Needs a spot in the layout as well as a state above 0. State 1 also selects the button, which
  // brings up its result skin.
  btnState_->setVisible(layout_->buttonState > 0 && place.state > 0);
  btnState_->setSelected(place.state == DECIDED);
  lightWay(place);
}

void SupremeScheduleItem::lightWay(const ParticipantInfoData& place) {
  // Cleared first, because only a child with the same holder lights it again.
  linePrev_->setVisible(false);
  for (const auto& rival : SupremeModelLocator::instance().getChildrenParticipantInfoData(id_)) {
    if (!rival) continue;
    // Without the check for an empty id, two places that nobody holds would match and light the
    // line between them.
    const bool hasWon = !rival->characterId.isEmpty() && rival->characterId == place.characterId;
    // Sent with false too, so that a line lit by earlier data goes dark again.
    NResponder::dispatch(ApplicationCMD::SUPREME_UPDATE_SCHEDULE_LINE, rival->id, hasWon);
    if (hasWon) linePrev_->setVisible(layout_->prevLineState > 0);
  }
}
