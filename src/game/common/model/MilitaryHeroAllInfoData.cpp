#include "game/common/model/MilitaryHeroAllInfoData.h"

#include "framework/model/Data.h"

List<MilitaryHeroAllInfoData> formatHeros(const List<MilitaryHeroInfoData>& heros) {
  List<MilitaryHeroInfoData> hidden;
  for (const auto& hero : heros) {
    if (!Data::parse(hero->extraInfo).flag("forShow", true)) hidden.push_back(hero);
  }
  List<MilitaryHeroAllInfoData> offered;
  for (const auto& hero : heros) {
    if (hero->extraInfo.empty() || std::ranges::count(hidden, hero) > 0) continue;
    const Data extra = Data::parse(hero->extraInfo);
    const auto entry = std::make_shared<MilitaryHeroAllInfoData>();
    static_cast<MilitaryHeroInfoData&>(*entry) = *hero;
    const auto awake =
        std::ranges::find(hidden, extra.integer("wakeTempId"), &MilitaryHeroInfoData::heroID);
    if (awake != hidden.end()) entry->awakeInfo = *awake;
    entry->unlock = extra.integer("unlock") != 0;
    entry->waked = extra.flag("waked");
    offered.push_back(entry);
  }
  return offered;
}
