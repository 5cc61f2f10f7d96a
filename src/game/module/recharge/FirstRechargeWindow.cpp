/*
 * Shows the prizes of a first purchase and leads the player either to the recharge window or to
 * his reward. Opening hides both buttons and asks the server for the panel; the answer reaches
 * fill, whose state decides which button appears or whether the window closes. A claim is answered
 * by the same message, so fill also ends it and celebrates the prizes. Each prize is drawn by a
 * cell that picks its picture and words by type.
 */
#include "game/module/recharge/FirstRechargeWindow.h"

#include "framework/util/NumberFormatter.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/constant/CapitalType.h"
#include "game/constant/WindowType.h"

class FirstRechargeRender final : public GListItemRenderer<ChargePrizeInfoData> {
 public:
  // The type decides how iconId is read: as a number for a material, as a picture's name for an
  // item or hero. TYPE_DOUBLE has no iconId and belongs to the record that fill puts in front.
  static constexpr int TYPE_DOUBLE = -1, TYPE_MATERIAL = 1, TYPE_ITEM = 2, TYPE_HERO = 3;
  static constexpr Point SIZE{106, 139};

 protected:
  void initialize() override {
    GListItemRenderer::initialize();
    setSize(SIZE.x, SIZE.y);
    add(image("4/firstrecharge_bg"));
    picture_ = add(make<GIcon>(Point{80, 80}), {13, 12});
    add(image("4/firstrecharge_rendertext"), {0, 102});
    words_ = add(label("black-20", "",
                       {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = SIZE.x - 6}),
                 {3, 106});
    words_->setShrinks(true);
  }

  void show(ChargePrizeInfoData* prize) override {
    if (!prize) return showPrize(nullptr, "", "");
    switch (prize->prizeType) {
      case TYPE_DOUBLE:
        return showPrize(StyleManager::texture("4/firstrecharge_double"), "",
                         localText("firstRecharge.firstRechargeDouble"));
      // An amount of 1 is left unwritten, so the picture stands alone; 2 and more are shown
      // rounded.
      case TYPE_MATERIAL:
        return showPrize(StyleManager::texture(CapitalType::getIcon(integerOf(prize->iconId))), "",
                         prize->amount > 1 ? NumberFormatter::formatRound(prize->amount) : "");
      case TYPE_ITEM:
        return showPrize(nullptr, ResourcePath::getItemImage(prize->iconId), prize->name);
      case TYPE_HERO:
        return showPrize(nullptr, ResourcePath::getHeroHeadImage(prize->iconId), prize->name);
      default:
        return;
    }
  }

 private:
  // A texture at hand wins over the url, which is used only when the texture is null.
  void showPrize(Ptr<const Texture> texture, const std::string& url, const std::string& words) {
    texture ? picture_->setSource(std::move(texture)) : picture_->setSource(url);
    words_->setText(words);
  }

  Ptr<GIcon> picture_;
  Ptr<GLabel> words_;
};

namespace {

// Joins the prizes for the celebration. The comma is added only once something stands before it,
// so two prizes give "first, second" and an empty list gives an empty text. Materials are named by
// their amount, the others by their name.
std::string namesOf(const List<ChargePrizeInfoData>& prizes) {
  std::string names;
  for (const auto& prize : prizes) {
    const bool isMaterial = prize->prizeType == FirstRechargeRender::TYPE_MATERIAL;
    names += (names.empty() ? "" : ", ") +
             (isMaterial ? CapitalType::getAmount(integerOf(prize->iconId), prize->amount)
                         : prize->name);
  }
  return names;
}

}  // namespace

void FirstRechargeWindow::initialize() {
  Dialog::initialize();
  const auto scene = add(make<Container>(), {14, 52});
  scene->setClip(Rect{0, 0, 872, 434});
  scene->add(image("4/recharge_ground", {872, 434}));
  scene->add(image("4/recharge_rays", {560, 560}), {156, -90})->setAlpha(0.8f);
  const auto addHero = [&](const char* id, float x, float across) {
    const auto hero = scene->add(icon(ResourcePath::getHeroHalfImage(id)), {x, 10});
    hero->setScaleX(across), hero->setScaleY(0.78f);
  };
  addHero("20023", -64, 0.78f);
  addHero("20038", 936, -0.78f);
  const auto vip = scene->add(image("4/firstrecharge_vip"));
  // The picture is centred on x 605 whatever its width, and rounded down to a whole pixel.
  vip->setPosition({std::floor(605 - vip->width() / 2), 370});  // between the button and the dress
  scene->add(image("namebg", {620, 84}), {126, 54});
  add(image("4/firstrecharge_title"), {240, -6});  // on the dialog's head
  const auto line = [this](const char* style, Color color, float y) {
    return add(label(style, "", {.color = color, .align = Align::Center, .maxWidth = 480}),
               {210, y});
  };
  title_ = line("black-24", ColorUtil::LABEL_TITLE, 110);
  content_ = line("black-20", ColorUtil::LABEL_NORMAL, 142);
  for (const auto& words : {title_, content_}) words->setMarkup(true);
  prizes_ =
      add(list<FirstRechargeRender>({560, FirstRechargeRender::SIZE.y}, horizontal(7)), {170, 230});
  prizes_->setSelects(ListView::Selects::Nothing);
  prizes_->setBar(ScrollArea::Bar::None);
  recharge_ =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("firstRecharge.btnLabelRecharge")),
          {374, 418});
  recharge_->on(TRIGGERED, this, [] { WindowManager::showWindow(WindowType::WINDOW_RECHARGE); });
  // This button lies exactly on top of recharge_, so the two must not be visible together; onOpen
  // and fill see to that.
  claim_ =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("firstRecharge.btnLabelGetReward")),
          {374, 418});
  // The claim waits for the same message that fills the panel, so fill must ask prize_ whether a
  // claim was pending.
  claim_->on(TRIGGERED, this, [this] {
    prize_.claim(*claim_, EngageCGMessage::CG_FIRST_CHARGE_PRIZE(),
                 ApplicationCMD::GC_FIRST_CHARGE_PANEL);
  });
  always(ApplicationCMD::GC_FIRST_CHARGE_PANEL, &FirstRechargeWindow::fill);
}

// Until the answer comes it is not known which button applies, so neither is offered.
void FirstRechargeWindow::onOpen() {
  recharge_->setVisible(false);
  claim_->setVisible(false);
  EngageCGMessage::CG_FIRST_CHARGE();
}

void FirstRechargeWindow::onClose() { prizes_->reset(); }

void FirstRechargeWindow::fill(int state, const std::string& title, const std::string& content,
                               const List<ChargePrizeInfoData>& prizes) {
  // Completion can also be reported when nothing was claimed here, for example in answer to
  // opening the window. Only a pending claim is celebrated, but the window closes in both cases.
  if (state == STATE_COMPLETE) {
    if (prize_.arrived()) celebrate(namesOf(prizes), picturesOf(prizes));
    return isShown() ? hide() : void();
  }
  recharge_->setVisible(state == STATE_RECHARGE);
  claim_->setVisible(state == STATE_REWARD);
  title_->setText(title);
  content_->setText(content);
  // The list received is const, so the extra record goes into a copy; the prizes themselves are
  // shared with it.
  List<ChargePrizeInfoData> all = prizes;
  all.insert(all.begin(), std::make_shared<ChargePrizeInfoData>());
  all.front()->prizeType = FirstRechargeRender::TYPE_DOUBLE;
  // A cell is 106 wide with a gap of 7, and the last gap is taken off. Three prizes and the
  // doubling make 4 * 113 - 7 = 445, which is centred in the dialog; six cells would need 671 and
  // are held to 560.
  const float count = static_cast<float>(all.size()), wide = count * 113 - 7;
  prizes_->setWidth(std::min(wide, 560.f));
  prizes_->setX(std::trunc((dialogWidth() - prizes_->width()) / 2));
  prizes_->fill(std::move(all), Select::None);
}
