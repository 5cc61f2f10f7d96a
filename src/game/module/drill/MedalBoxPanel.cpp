/*
 * Shows the boxes on offer side by side, each with picture, name and price, and on touch a tip
 * with the contents and the button that opens the box. The panel's data is the server's message;
 * its boxes fill the list of MedalIconItem, and each item hands a copy of its box to a
 * MedalOpenPanel through TipManager. Opening goes through pay() with the box's template id, and
 * the panel hides when the achievement panel is updated.
 */
#include "game/module/drill/MedalBoxPanel.h"

#include "framework/model/Data.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/common/Panels.h"
#include "game/component/common/Payment.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/item/ItemIcon.h"
#include "game/component/tip/TipRenderer.h"
#include "game/constant/ConsumeType.h"
#include "game/net/protocol/Achievement.h"

namespace {

using MedalBox = Ptr<AchievementExtraBoxData>;

bool isItem(const BonusInfoData& price) { return price.extraInfo.size() > 2; }  // "{}" says nothing

// A price in an item shows the icon named in its extra info and the number; any other price is
// left to setCapital(), by type and value.
void showPrice(SimpleLabel& where, const BonusInfoData& price) {
  if (!isItem(price)) return where.setCapital(price.bonusType, price.bonusValue);
  where.setIcon(ResourcePath::getItemImage(Data::parse(price.extraInfo).text("icon")));
  where.setText(textOf(price.bonusValue));
}

class MedalOpenBoxItem final : public GListItemRenderer<BonusInfoData> {
 protected:
  void initialize() override {
    GListItemRenderer::initialize();
    icon_ = add(make<ItemIcon>(Point{69, 69}, ItemIcon::Stars::None, ItemIcon::Count));
  }
  void show(BonusInfoData* bonus) override {
    // A null bonus clears the icon, so that no old prize stays in the cell.
    bonus ? icon_->setPrize(*bonus) : icon_->setSource("");
  }

 private:
  Ptr<ItemIcon> icon_;
};

// What is in a box, and the button that opens it.
class MedalOpenPanel final : public BaseTipRenderer {
 public:
  MedalOpenPanel() { setTouchable(true); }

 protected:
  void initialize() override {
    add(image("tip_bg", {WIDTH, 240}));
    name_ = add(label("black-22", "", {.align = Align::Center, .maxWidth = WIDTH - 20}), {10, 14});
    contents_ = add(list<MedalOpenBoxItem>({WIDTH, CELL}, horizontal(GAP)), {0, 54});
    contents_->setSelects(ListView::Selects::Nothing);
    price_ = add(make<SimpleLabel>("", SimpleLabelLook{.maxWidth = WIDTH, .align = Align::Center}),
                 {0, 134});
    open_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Medal.openBoxBtn")),
                {(WIDTH - 152) / 2, 178});
    open_->on(TRIGGERED, this, [this] {
      // The id is read at the touch, so it belongs to the box the tip holds at that moment.
      pay(*open_, ConsumeType::OPEN_MEDAL_EXTRABOX, {(*data<MedalBox>())->templateId});
    });
  }
  void onData() override {
    const MedalBox* box = data<MedalBox>();
    // The data can hold an empty box: MedalIconItem gives one when it has no data itself.
    if (!box || !*box) return;
    name_->setText((*box)->name);
    name_->setColor(ColorUtil::getColorByQuality((*box)->rarity));
    const auto count = static_cast<float>((*box)->bonusInfos.size());
    // Three prizes take 3 * 69 + 2 * 16 = 239 and start at (305 - 239) / 2 = 33. Four would take
    // 324: the list is then held to 305 and starts at 0. With no prizes, max() keeps the gaps from
    // counting as -1.
    const float width = CELL * count + GAP * std::max(0.f, count - 1);
    contents_->setSize(std::min(width, WIDTH), CELL);
    contents_->setPosition({std::max(0.f, (WIDTH - width) / 2), 54});
    contents_->fill((*box)->bonusInfos, Select::None);
    const auto& cost = (*box)->cost;
    // An item counts as a price whatever its value, anything else only above zero. Only the first
    // cost is looked at.
    const bool isPriced = !cost.empty() && (isItem(*cost[0]) || cost[0]->bonusValue > 0);
    price_->setVisible(isPriced);
    if (isPriced) showPrice(*price_, *cost[0]);
  }

 private:
  static constexpr float WIDTH = 305, CELL = 69, GAP = 16;

  Ptr<GLabel> name_;
  Ptr<GList<MedalOpenBoxItem>> contents_;
  Ptr<SimpleLabel> price_;
  Ptr<GButton> open_;
};

}  // namespace

class MedalIconItem final : public SimpleListItem<AchievementExtraBoxData> {
 public:
  MedalIconItem() : SimpleListItem(SIZE) {}
  static constexpr Point SIZE{176, 218};

 protected:
  void initialize() override {
    SimpleListItem::initialize();
    const LabelLook look{.align = Align::Center, .maxWidth = SIZE.x - 12};
    picture_ = add(make<GIcon>(Point{120, 120}), {28, 12});
    add(image("namebg", {SIZE.x - 12, 34}), {6, 135});  // a red name needs a dark ground
    name_ = add(label("black-22", "", look), {6, 138});
    name_->setShrinks(true);
    price_ =
        add(make<SimpleLabel>("", SimpleLabelLook{.maxWidth = SIZE.x - 12, .align = Align::Center}),
            {6, 174});
    // Takes the place of the price; show() makes at most one of the two visible.
    free_ = add(label("black-20", localText("Medal.freeDesc"), look), {6, 176});
    free_->setColor(ColorUtil::GREEN);
    TipManager::registTip(
        *this,
        [this] {
          // The tip gets its own copy of the box, so it doesn't depend on the item keeping its
          // data. The any must hold a MedalBox, the type MedalOpenPanel asks data() for.
          return std::any(data() ? std::make_shared<AchievementExtraBoxData>(*data()) : MedalBox());
        },
        {}, make<MedalOpenPanel>());
  }
  void show(AchievementExtraBoxData* box) override {
    picture_->setSource(box ? StyleManager::texture("4/medalBox_" + textOf(box->icon)) : nullptr);
    name_->setText(box ? box->name : "");
    if (box) name_->setColor(ColorUtil::getColorByQuality(box->rarity));
    const bool isPriced = box && !box->cost.empty() && box->cost[0]->bonusValue > 0;
    free_->setVisible(box && !isPriced);
    price_->setVisible(isPriced);
    if (isPriced) showPrice(*price_, *box->cost[0]);
  }

 private:
  Ptr<GIcon> picture_;
  Ptr<GLabel> name_, free_;
  Ptr<SimpleLabel> price_;
};

MedalBoxPanel::MedalBoxPanel() : Dialog(localText("Medal.boxTitle"), 632, 377) {}

void MedalBoxPanel::initialize() {
  Dialog::initialize();
  add(label("black-20", localText("Medal.selectBox"),
            {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = 572}),
      {30, 68});
  // Room for exactly three boxes: 3 * 176 + 2 * 15 = 558, which leaves 37 on either side of 632.
  boxes_ = add(list<MedalIconItem>({558, MedalIconItem::SIZE.y}, horizontal(15)), {37, 106});
  boxes_->setSelects(ListView::Selects::Nothing);
  always(ApplicationCMD::GC_ACHIEVEMENT_PANEL_UPDATE, [this] { hide(); });
}

void MedalBoxPanel::onData() {
  const auto* offer = data<AchievementGCMessage::GC_ACHIEVEMENT_EXTRA_BOX_SHOW>();
  boxes_->fill(offer->extraBoxes, Select::None);
}
