#include "game/module/recharge/QQVipWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/QQManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/Panels.h"
#include "game/constant/CapitalType.h"
#include "game/constant/UINameType.h"
#include "platform/data/Text.h"
#include "platform/device/Device.h"

class QQItemRender final : public SimpleListItem<TencentPrizeModelData> {
 public:
  QQItemRender() : SimpleListItem({880, 60}) {}

 protected:
  void initialize() override {
    SimpleListItem::initialize();
    sign_ = add(make<Picture>(), {10, 6});
    level_ = add(make<Picture>(), {10, 13});
    for (std::size_t i = 0; i < texts_.size(); ++i) {
      const Color color = i == 0 ? ColorUtil::LABEL_TITLE : ColorUtil::LABEL_NORMAL;
      texts_[i] = add(label("black-20", "", {.color = color, .maxWidth = 196}),
                      {70 + 202 * static_cast<float>(i), 16});
      texts_[i]->setShrinks(true);
    }
  }

  void show(TencentPrizeModelData* gift) override {
    for (std::size_t i = 0; i < texts_.size(); ++i)
      texts_[i]->setText(gift && i < gift->bonuses.size() ? gift->bonuses[i] : "");
    const int level = gift ? gift->vipLevel : 0;
    sign_->setTexture(!gift ? nullptr
                            : StyleManager::texture(level != 0 ? "2605/zhuan" : "2605/zhuan_box"));
    level_->setTexture(level != 0 ? StyleManager::texture("2605/" + textOf(level)) : nullptr);
  }

 private:
  Ptr<Picture> sign_, level_;
  std::array<Ptr<GLabel>, 4> texts_;
};

void QQVipWindow::initialize() {
  TabWindow::initialize();
  addTabs();
  gifts_ = add(list<QQItemRender>({880, 360}, vertical(7)), {30, 64});
  gifts_->setSelects(ListView::Selects::Nothing);
  gifts_->setName(UINameType::RENDER_QQVIP_ITEM);
  add(label("black-20", localText("QQYellow.yellowContent"),
            {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = 350}),
      {389, 433});
  addMembership();
  always(ApplicationCMD::GC_TENCENT_PRIZE_LIST, &QQVipWindow::take);
  always(ApplicationCMD::GC_GET_TENCENT_PRIZE_RESULT, &QQVipWindow::claimed);
}

void QQVipWindow::addTabs() {
  const auto addTab = [this](const char* picture, const char* name, float x, Gift gift) {
    const auto tab = add(StyleManager::createButton(picture), {x, 12});
    tab->setName(name);
    tab->on(TRIGGERED, this, [this, gift] { select(gift); });
    return tab;
  };
  dailyTab_ = addTab("2605/daily", UINameType::BUTTON_QQVIP_DAILY, 34, Gift::Daily);
  newbieTab_ = addTab("2605/new", UINameType::BUTTON_QQVIP_NEWER, 200, Gift::Newbie);
  newbieTab_->setVisible(false);
  add(image("2605/font_bg", {544, 38}), {366, 14});
  heading_ = add(label("black-22", "",
                       {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 544}),
                 {366, 19});
}

void QQVipWindow::addMembership() {
  month_ = add(make<Container>(), {34, 438});
  month_->setName(UINameType::BUTTON_QQVIP_DAY);
  year_ = add(make<Container>(), {210, 438});
  year_->setName(UINameType::BUTTON_QQVIP_YEAR);
  claim_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("QQYellow.getAwardNowBtn")),
               {752, 436});
  claim_->setName(UINameType::BUTTON_QQVIP_GETAWARD);
  claim_->on(TRIGGERED, this, &QQVipWindow::claim);
}

void QQVipWindow::onOpen() {
  select(Gift::Daily);
  PrizeCGMessage::CG_GET_TENCENT_PRIZE_LIST(QQManager::openid, QQManager::openkey, QQManager::pf);
}

void QQVipWindow::take(const PrizeGCMessage::GC_TENCENT_PRIZE_LIST& list) {
  isMember_ = list.yellowVip != 0;
  level_ = list.yellowVipLevel;
  dailyClaimed_ = list.dailyPrizeReceived != 0;
  newbieClaimed_ = list.newbiePrizeReceived != 0;
  daily_ = list.dailyPrizes;
  newbie_.clear();
  if (list.newbiePrizes) {
    newbie_.push_back(std::make_shared<TencentPrizeModelData>(*list.newbiePrizes));
    auto& texts = newbie_.front()->bonuses;
    texts.insert(texts.begin(),
                 localText(list.highYellowVip ? "QQYellow.superYellow" : "QQYellow.yellow"));
  }
  const auto addWay = [this](Container& place, const char* picture, const char* way) {
    place.removeAll();
    place.add(StyleManager::createButton(std::string("2605/") + picture))
        ->on(TRIGGERED, this, [way] {
          Device::browse(GameConfig::qqPayAddress + "/qzone/index.shtml?aid=game" +
                         escapedValue(GameConfig::qqAppID) + way);
        });
  };
  addWay(*month_, isMember_ ? "pay_btn" : "open_btn", ".op");
  addWay(*year_, list.yearYellowVip ? "pay_year_btn" : "open_year_btn", ".yop&paytime=year");
  showTabs();
  showButton();
  showGifts();
}

void QQVipWindow::select(Gift gift) {
  gift_ = gift;
  dailyTab_->setSelected(gift == Gift::Daily);
  newbieTab_->setSelected(gift == Gift::Newbie);
  heading_->setText(
      localText(gift == Gift::Daily ? "QQYellow.dailyYellow" : "QQYellow.newerYellow"));
  showButton();
  showGifts();
}

void QQVipWindow::showGifts() {
  constexpr int HIGH_LEVEL = 6;
  constexpr float BELOW = 170;
  const bool isDaily = gift_ == Gift::Daily;
  gifts_->fill(isDaily ? daily_ : newbie_, Select::None, textOf(isDaily));
  if (!isMember_) return;
  gifts_->setSelectedIndex(isDaily ? level_ - 1 : 0);
  gifts_->validate();
  if (isDaily && level_ >= HIGH_LEVEL) gifts_->setScrollPosition({0, BELOW});
}

// A member's first gift has no page any more once he has it.
void QQVipWindow::showTabs() { newbieTab_->setVisible(!isMember_ || !newbieClaimed_); }

void QQVipWindow::showButton() { claim_->setEnabled(isMember_ && !isClaimed()); }

void QQVipWindow::claim() {
  prize_.claim(*claim_,
               PrizeCGMessage::CG_GET_TENCENT_PRIZE(static_cast<int>(gift_), QQManager::openid,
                                                    QQManager::openkey, QQManager::pf),
               ApplicationCMD::GC_GET_TENCENT_PRIZE_RESULT);
}

void QQVipWindow::claimed(int prizeType, int result) {
  if (result == 0) return;
  prize_.arrive(*claim_, {CapitalType::getIcon(CapitalType::TYPE_ITEM)});
  if (prizeType == static_cast<int>(Gift::Daily)) {
    dailyClaimed_ = true;
    return showButton();
  }
  newbieClaimed_ = true;
  showTabs();
  select(Gift::Daily);
}
