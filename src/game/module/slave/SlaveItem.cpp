#include "game/module/slave/SlaveItem.h"

#include "framework/model/Data.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/model/SlaveModelLocator.h"
#include "game/component/common/AwaitedPrize.h"
#include "game/component/common/HeroIcon.h"
#include "game/component/common/Payment.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/ConsumeType.h"

void SlaveItem::initialize() {
  SimpleListItem::initialize();
  head_ = add(make<HeroIcon>(Point{76, 76}), {8, 7});
  parts_ = add(make<Container>());
  parts_->add(image("namebg", {480, 50}), {110, 20});  // a country's colour needs a dark ground
  country_ = parts_->add(make<Picture>(), {100, 19});
  const auto name = [this](float x, float width) {
    const auto made =
        parts_->add(label("black-24", "", {.align = Align::Center, .maxWidth = width}), {x, 29});
    made->setShrinks(true);
    return made;
  };
  player_ = name(160, 150);
  post_ = name(314, 110);
  hero_ = name(428, 120);
  escape_ = parts_->add(make<SimpleLabel>(localText("Slave.running")), {552, 32});
  work_ = parts_->add(button(StyleManager::STYLE_BUTTON_GREEN, ""), {716, 20});
  work_->on(TRIGGERED, this, &SlaveItem::work);
}

void SlaveItem::show(SlaveData* slave) {
  following_.end();
  const bool isThere = slave && slave->headIconID != 0;
  head_->setHero(isThere ? slave : nullptr);
  parts_->setVisible(isThere);
  if (!isThere) return;
  country_->setTexture(StyleManager::texture(BattleType::getCountryIcon(slave->country)));
  const Color color = ColorUtil::getColorByCountry(slave->country);
  for (const auto& [words, text] : {std::pair(player_, slave->playerName),
                                    {post_, slave->official},
                                    {hero_, slave->heroName}}) {
    words->setText(text);
    words->setColor(color);
  }
  slave->bind(&SlaveData::worked, this, [this] { showWork(); });
  slave->bind(&SlaveData::extraInfo, this, [this] { showWork(); });
  const auto clock = TimerManager::getClock(SlaveModelLocator::escapeClockOf(*slave));
  escape_->setVisible(slave->escapeTime > 0 && clock);
  if (!escape_->visible()) return;
  clock->registCallBack(
      following_, [this] { escape_->setVisible(false); },
      [this, clock = clock.get()](double) {
        escape_->setText(textOf(static_cast<int>(std::ceil(clock->leftTime() / 1000))) +
                         localText("AreaCity.areaCitySce"));
      });
}

SlaveItem::State SlaveItem::state() const {
  if (data()->worked == 0) return State::NoWork;
  const bool isExhausted = Data::parse(data()->extraInfo).flag("extra", true);
  return data()->worked == 1 && !isExhausted ? State::Worked : State::Squeezed;
}

void SlaveItem::showWork() {
  if (!data()) return;
  work_->setVisible(state() != State::Squeezed);
  work_->setText(localText(state() == State::NoWork ? "Slave.work" : "Slave.squeezed"));
}

void SlaveItem::work() {
  if (!data()) return;
  if (state() == State::Worked) {
    return pay(*work_, ConsumeType::SLAVE_EXTRA_WORK, {data()->id},
               {.onPaid = [this] { burst(*work_, {"capital_3"}); },
                .until = ApplicationCMD::GC_SLAVE_INFO});
  }
  awaitPrize(*work_, SlaveCGMessage::CG_SLAVE_WORK(data()->id), ApplicationCMD::GC_SLAVE_INFO,
             {"capital_3"});
}
