// The sheets of the maps, read once for the whole run.
#include <nlohmann/json.hpp>

#include "framework/logger/Log.h"
#include "framework/model/Data.h"
#include "framework/util/LoaderUtil.h"
#include "framework/util/XmlObjects.h"
#include "game/common/resource/ResourcePath.h"
#include "game/common/world/WorldMediator.h"
#include "platform/data/Text.h"

namespace {

void read(WorldCity& city, const Data& data) {
  city = {.id = data.integer("id"),
          .name = data.text("name"),
          .intro = data.integer("intro"),
          .terrain = data.integer("terrain"),
          .x = data.integer("x"),
          .y = data.integer("y"),
          .precondition = data.text("precondition") == "1"};
}
void read(WorldRoad& road, const Data& data) { road = {data.text("city"), data.text("points")}; }
void read(WorldBox& box, const Data& data) {
  box = {data.integer("id"), data.integer("x"), data.integer("y")};
}
void read(WorldFog& fog, const Data& data) {
  fog = {data.integer("id"), data.integer("city"), {}};
  for (const std::string& city : split(data.text("cities"), ',')) {
    if (const int id = integerOf(city)) fog.cities.push_back(id);
  }
}
void read(HideBlock& block, const Data& data) { block = {data.integer("x"), data.integer("y")}; }

}  // namespace

struct WorldModel::SheetSource {
  const char* name;
  const char* root;
  const char* list;
  void (*take)(WorldModel& model, const std::vector<Data>& rows);
};

namespace {

template <auto field>
void take(WorldModel& model, const std::vector<Data>& rows) {
  constexpr std::size_t MOST = 1000;  // an update may bring more, and 30,000 take minutes
  auto& records = model.*field;
  records.clear();
  for (const Data& row : rows) {
    if (records.size() == MOST) break;
    auto record =
        std::make_shared<typename std::decay_t<decltype(records)>::value_type::element_type>();
    read(*record, row);
    records.push_back(std::move(record));
  }
}

}  // namespace

const std::vector<WorldModel::SheetSource>& WorldModel::sheets(WorldMap map) {
  static const SheetSource city{"city", "cities", "city", &take<&WorldModel::cityList>},
      road{"road", "config", "road", &take<&WorldModel::roadList>};
  static const std::vector<SheetSource> home{city,
                                             road,
                                             {"box", "config", "road", &take<&WorldModel::boxList>},
                                             {"fog", "config", "fog", &take<&WorldModel::fogList>}},
      war{city, road, {"hideBlocks", "blocks", "block", &take<&WorldModel::hideBlockList>}},
      quest{city, road};
  return map == WorldMap::Home ? home : map == WorldMap::War ? war : quest;
}

std::vector<Data> WorldModel::getListObject(const std::string& xml, const std::string& root,
                                            const std::string& list) {
  const Data rows = Data(XML2Object::to(xml))[root][list];
  return rows.isList() ? rows.list() : std::vector<Data>();
}

void WorldModel::loadConfigs(Scope& asker, std::function<void()> then) {
  if (!roadManager_.vertexObjList.empty()) return then();
  const auto wanted = std::make_shared<Callback<>>(std::move(then));
  asker.add(wanted);
  onCompletes_.push_back(wanted);
  if (loading_ > 0) return;
  loading_ = static_cast<int>(sheets(map).size());
  const WorldType folder = map == WorldMap::War ? WorldType::Cross : WorldType::Home;
  for (const SheetSource& sheet : sheets(map)) {
    const auto loaded = [this, &sheet](const std::optional<std::string>& xml) {
      if (xml) sheet.take(*this, getListObject(*xml, sheet.root, sheet.list));
      if (--loading_ == 0) sheetsRead();
    };
    LoaderUtil::loadBinary(life_, ResourcePath::getWorldConfigPath(sheet.name, folder), loaded);
  }
}

void WorldModel::sheetsRead() {
  if (cityList.empty() || roadList.empty()) {
    onCompletes_.clear();
    return Log::error(nullptr, "the map has no cities or no roads");
  }
  roadManager_.initRoadData();
  mediator_->markCities();
  for (const auto& wanted : std::exchange(onCompletes_, {})) {
    if (!wanted->over.exchange(true)) wanted->call();
  }
}
