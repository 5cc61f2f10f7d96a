#include "game/module/star/HeroStarPanel.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/Escape.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "platform/display/Stage.h"

namespace {

constexpr Point SIZE{380, 380};
constexpr Color GIFT = rgb(0x18ce00);
enum State { Locked, Behind, Next };  // and above: lit

bool isOnButton(const Touch& touch) {
  for (const Node* node = touch.target(); node; node = node->parent()) {
    if (dynamic_cast<const GButton*>(node)) return true;
  }
  return false;
}

}  // namespace

void HeroStarPanel::initialize() {
  constexpr float MIDDLE = SIZE.x / 2;
  add(image("dialogBg", SIZE, {36, 36, 126, 126}));
  content_ = add(make<Container>());
  const auto line = [this](const char* style, const std::string& text, Color color, float y) {
    return content_->add(
        label(style, text, {.color = color, .align = Align::Center, .maxWidth = SIZE.x - 60}),
        {30, y});
  };
  const auto value = [this](const char* title, float x, float y) {
    return content_->add(
        make<SimpleLabel>(title ? localText(title) : "",
                          SimpleLabelLook{.align = Align::Center, .style = "black-24"}),
        {x, y});
  };
  name_ = line("black-24", "", ColorUtil::LABEL_SUBTITLE, 34);
  line("black-20", localText("HeroStarImage.jihuoShuxing"), ColorUtil::LABEL_TITLE, 76);
  gift_ = value(nullptr, MIDDLE, 108);
  gift_->setTitleColor(GIFT);
  gift_->setContentColor(GIFT);
  content_->add(image("dialog_line", {SIZE.x - 80, 0}), {40, 152});
  line("black-20", localText("HeroStarImage.jihuoXiaohao"), ColorUtil::LABEL_TITLE, 168);
  luck_ = value(nullptr, MIDDLE - 70, 202);
  spirit_ = value(nullptr, MIDDLE + 70, 202);
  lock_ = content_->add(image("lockImg"), {MIDDLE - 20, 248});
  state_ = line("black-22", "", ColorUtil::WHITE, 298);
  light_ = content_->add(button(StyleManager::STYLE_BUTTON_GREEN, localText("HeroStarImage.jihuo")),
                         {MIDDLE - 76, 282});
  light_->on(TRIGGERED, this, [this] {
    HerostarCGMessage::CG_ACTIVATE_STAR(shown_.hero, shown_.point);
    hide();
  });
  escapeCloses(scope(), *this, [this] { hide(); });
  always(ApplicationCMD::GC_REQUEST_STAR_INFO, &HeroStarPanel::fill);
  Stage::root().on(TOUCHED, this, [this](Touch& touch) {
    if (isOpen() && touch.phase() == Phase::Ended && !isOnButton(touch)) hide();
  });
}

void HeroStarPanel::onData() {
  const auto* opening = data<StarPointOpening>();
  shown_ = *opening;
  content_->setVisible(false);  // until it is known
  HerostarCGMessage::CG_REQUEST_STAR_INFO(shown_.hero, shown_.point);
}

void HeroStarPanel::fill(const HerostarGCMessage::GC_REQUEST_STAR_INFO& star) {
  content_->setVisible(true);
  name_->setText(star.starName);
  if (!star.starSkillName.empty()) {
    gift_->setTitle(localText("HeroStarImage.heroSatrJi"));
    gift_->setText(star.starSkillName);
  } else if (!star.attrs.empty()) {
    gift_->setTitle(localText("EquipmentAttrs.a" + textOf(star.attrs.front()->key)));
    gift_->setText(star.attrs.front()->mainValue);
  }
  luck_->setCapital(CapitalType::TYPE_XINGYUN, star.costStarLuck);
  spirit_->setCapital(CapitalType::TYPE_HERO_SPIRIT, star.costHeroSpirit);
  const int state = star.starPointState;
  lock_->setVisible(state == Locked);
  light_->setVisible(state == Next);
  state_->setText(state == Next ? ""
                                : localText(state == Locked   ? "HeroStarImage.noStart"
                                            : state == Behind ? "HeroStarImage.heroSatrNojihuo"
                                                              : "HeroStarImage.yiJihuo"));
}
