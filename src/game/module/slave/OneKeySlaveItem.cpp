#include "game/module/slave/OneKeySlaveItem.h"

#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/AwaitedPrize.h"
#include "game/component/common/Payment.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ConsumeType.h"

void OneKeySlaveItem::initialize() {
  add(image("7000/slave_bg", SIZE));
  picture_ = add(make<Picture>(), {16, 50});
  const auto line = [this](const char* style, Color color, Point place, float width) {
    const auto made =
        add(label(style, "", {.color = color, .align = Align::Center, .maxWidth = width}), place);
    made->setShrinks(true);
    return made;
  };
  title_ = line("black-22", ColorUtil::LABEL_TITLE, {8, 12}, SIZE.x - 16);
  needed_ = line("black-20", ColorUtil::LABEL_NORMAL, {118, 58}, 160);
  reward_ =
      add(make<SimpleLabel>(
              "", SimpleLabelLook{.maxWidth = 160, .align = Align::Center, .style = "black-24"}),
          {118, 98});
  unlock_ = line("black-20", ColorUtil::LABEL_NORMAL, {8, 180}, SIZE.x - 16);
  done_ = line("black-20", ColorUtil::GREEN, {8, 180}, SIZE.x - 16);
  done_->setText(localText("OnekeySlave.laozuoOver"));
  free_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Slave.work")), {67, 166});
  paid_ =
      add(button(StyleManager::STYLE_BUTTON_YELLOW, localText("OnekeySlave.biance")), {118, 166});
  price_ = add(make<SimpleLabel>(), {8, 178});
  const Answer done = ApplicationCMD::GC_UPDATE_COLLECTIVE_SLAVE_WORK;
  free_->on(TRIGGERED, this, [this, done] {
    awaitPrize(*free_, SlaveCGMessage::CG_COLLECTIVE_SLAVE_WORK(id_), done, {rewardPicture_});
  });
  paid_->on(TRIGGERED, this, [this, done] {
    pay(*paid_, ConsumeType::ONEKEY_GOLD_SLAVE, {id_},
        {.onPaid = [this] { burst(*paid_, {rewardPicture_}); }, .until = done});
  });
  for (const Ptr<Node>& part : {Ptr<Node>(unlock_), Ptr<Node>(done_), Ptr<Node>(free_),
                                Ptr<Node>(paid_), Ptr<Node>(price_)}) {
    part->setVisible(false);
  }
}

void OneKeySlaveItem::contentData(const SlaveWorksModelData& work, const BonusInfoData* bonus,
                                  int slaves) {
  picture_->setTexture(StyleManager::texture("7000/slave_" + textOf(work.icon)));
  show(work, bonus, slaves);
}

void OneKeySlaveItem::updateMessage(const SlaveGCMessage::GC_UPDATE_COLLECTIVE_SLAVE_WORK& work) {
  show(work, work.bonus.get(), work.currSlaveCount);
}

template <typename Work>
void OneKeySlaveItem::show(const Work& work, const BonusInfoData* bonus, int slaves) {
  id_ = work.slavesWorkTemplateId;
  title_->setText(work.name);
  needed_->setText(StringUtil::substitute(localText("OnekeySlave.zhuabuNum"), work.needSlaveCount));
  unlock_->setText(
      StringUtil::substitute(localText("OnekeySlave.jiesuoNum"), work.unlockNeedSlaveLv));
  price_->setCapital(CapitalType::TYPE_GOLD_CHARGE, work.costGold);
  reward_->setText(bonus ? "+" + NumberFormatter::formatRound(bonus->bonusValue) : "");
  rewardPicture_ = CapitalType::getIcon(work.bonusIcon);
  reward_->setIcon(bonus ? StyleManager::texture(rewardPicture_) : nullptr, SimpleLabel::Side::Left,
                   32);
  const bool isOpen = work.isUnlock != 0, isEnough = slaves >= work.needSlaveCount,
             isFree = work.hasFreeWorkCount != 0, isDone = work.finish != 0;
  unlock_->setVisible(!isOpen);
  needed_->setVisible(isOpen);
  free_->setVisible(isOpen && (!isEnough || isFree));
  free_->setEnabled(isEnough);
  const bool isPaid = isOpen && isEnough && !isFree && !isDone;
  paid_->setVisible(isPaid);
  price_->setVisible(isPaid);
  done_->setVisible(isOpen && isEnough && !isFree && isDone);
}
