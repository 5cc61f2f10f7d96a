#include "game/module/roster/HeroExchangeEquipWindow.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/common/Panels.h"
#include "game/component/common/SimpleLabel.h"

void HeroExchangeEquipWindow::initialize() {
  TabWindow::initialize();
  fighting_ = add(make<SimpleLabel>(localText("Dianjiang.chuzhanHero")), {84, 18});
  all_ = add(make<SimpleLabel>(localText("Dianjiang.recruitMax")), {480, 18});
  places_ = add(list<HeroExchangeEquipItem>({780, HeroExchangeEquipItem::SIZE.y}, horizontal(12)),
                {80, 72});
  addArrows(*places_);
  auto& player = PlayerModelLocator::instance();
  player.bind(&PlayerModelLocator::heros, this, [this] { fill(); });
  player.bind(&PlayerModelLocator::heroCountWaiting, this, [this] { fill(); });
  player.bind(&PlayerModelLocator::heroCountMax, this, [this] { fill(); });
  player.bind(&PlayerModelLocator::openHeroSlotCost, this, [this] { fill(); });
}

void HeroExchangeEquipWindow::fill() {
  const auto& player = PlayerModelLocator::instance();
  const int places = player.heroCountMax + player.heroCountWaiting;
  const int heroes = static_cast<int>(player.heros.size() + player.herosWaiting.size());
  List<UserHeroData> cards = player.herosAll;
  for (int free = heroes; free < places; ++free) cards.push_back(std::make_shared<UserHeroData>());
  if (player.openHeroSlotCost != -1 && player.openHeroSlotCost != 0) {
    cards.push_back(std::make_shared<UserHeroData>());
    cards.back()->modelID = HeroEquipConstant::FOR_SALE;
  }
  places_->fill(std::move(cards), Select::None);
  fighting_->setText(textOf(player.heros.size()) + "/" + textOf(player.heroCountMax));
  all_->setText(textOf(heroes) + "/" + textOf(places));
}
