// One of the three maps: what its sheets and the server tell of it, and what is chosen there.
//
//   auto& map = PlayerModelLocator::instance().currentWorldModel();
//   map.bind(&WorldModel::cityInfos, this, &CityLayer::resetCitys);
#pragma once

#include <set>

#include "game/common/world/RoadManager.h"
#include "game/constant/WorldType.h"

class Data;
class HangupMediator;
class WorldMediator;
struct BattleCityTroopInfoData;
struct BuffInfoData;
struct CivilOfficialData;
struct EventInfoData;
struct UserHeroData;
struct WorldChestInfoData;
struct WorldCityInfoData;
struct WorldFogInfoData;

// Two of them lie between the servers: that of their war, and that of the countries' quest.
enum class WorldMap { Home, War, Quest };

class WorldModel : public Model {
 public:
  explicit WorldModel(WorldMap map);
  ~WorldModel() override;
  static WorldModel& of(WorldMap map);

  const WorldMap map;
  bool isCrossWorld() const { return map != WorldMap::Home; }
  WorldType world() const { return isCrossWorld() ? WorldType::Cross : WorldType::Home; }
  int screen() const;   // that shows it
  int country() const;  // the player's in that world

  // The player is there from now on, or at home again. What comes back undoes it, for an opening
  // that is given up.
  std::function<void()> enter();
  static void leave();

  RoadManager& roadManager() { return roadManager_; }
  const RoadManager& roadManager() const { return roadManager_; }
  WorldMediator& mediator() const { return *mediator_; }
  HangupMediator& hangupMediator() const;  // of its world

  // Sheets are read once. Whoever asks earlier is called when they are there, and not at all if the
  // map has no cities or roads.
  void loadConfigs(Scope& asker, std::function<void()> then);
  List<WorldCity> cityList;
  List<WorldRoad> roadList;
  List<WorldBox> boxList;
  List<WorldFog> fogList;
  List<HideBlock> hideBlockList;
  // A list in a sheet. One that has a single element counts as empty.
  static std::vector<Data> getListObject(const std::string& xml, const std::string& root,
                                         const std::string& list);

  // What the server tells. Views bind to the lists, which tell of each change in them.
  List<WorldCityInfoData> cityInfos;
  std::map<int, Ptr<WorldCityInfoData>> cityInfoArr;  // the same, by their ids
  List<WorldFogInfoData> fogInfos;                    // the regions that lie under clouds,
  std::set<int> fogCities;                            // and all their cities
  List<WorldChestInfoData> chests;
  std::vector<int> capitals;
  int totalOutput = 0, militarySupply = 0, maxMilitarySupply = 0, totalKilled = 0;
  int totalCityCount = 0;        // of the player's country
  std::int64_t refreshTime = 0;  // when all of it came; 0 before
  bool needRefreshWorld = true;  // it is asked for when the map opens next
  bool precondition = false;     // the war's hidden part is open
  void resetCitys(List<WorldCityInfoData> cities, std::vector<int> capitals);
  void updateCity(const Ptr<WorldCityInfoData>& city);
  void addBuff(int cityID, const Ptr<BuffInfoData>& buff);
  void removeBuff(int cityID, int buffTmplId);
  void initFogs(List<WorldFogInfoData> fogs);
  void updateFog(int fogID, int unlocked, int percentage);
  void deleteFogByID(int fogID);  // its clouds go, and the next cleared one is told
  void showFinishedFog();         // opens its window, if the map is open
  std::vector<int> finishedFogs;  // cleared, and the player hasn't been told yet

  // The city whose window opens, and who fights there.
  Ptr<WorldCity> currentCityData;
  Ptr<WorldCityInfoData> currentCityInfoData;
  int output = 0;
  List<BattleCityTroopInfoData> attackers, defencers;
  std::string description1, description2;  // of a city between the servers
  void requestCity(int cityID);
  bool isCurrentCity(int cityID) const;
  void showCity(int cityID, int income, List<BattleCityTroopInfoData> attacking,
                List<BattleCityTroopInfoData> defending);  // the answer

  int currentSelectedHeroID = -1;               // on the map and in the list of heroes
  int currentCityID = -1;                       // where he stands
  std::set<int> moveCities;                     // next to which a hero of the player stands
  static inline bool canSelectSoldier = false;  // while any map is open

  List<CivilOfficialData> civilOfficials;
  Ptr<CivilOfficialData> currentCivilData;  // whose stratagem is being placed
  bool needRefreshCivils = true;            // they have changed

  // Events in cities of the home map.
  List<EventInfoData> randomEventData;
  int randomEventCount = 0;
  Ptr<EventInfoData> randomEventOf(int cityID) const;
  void updateRandomEventData(const List<EventInfoData>& events);
  void clearRandomEvent(int cityID);
  void clearAllRandomEvent();
  static std::string getRandomEventTextureByType(int eventIcon);
  int getTheCountOfIdleHerosInCity(int cityID) const;
  Ptr<UserHeroData> getRandomHeroInCity(int cityID) const;

  // Opens the map if need be, and points at the city. Without one it is the city that was asked for
  // while the map was closed.
  void guideToWorldCity(int cityID = -1, const std::string& tip = {});

  void clear();  // for a new role

 private:
  struct SheetSource;
  static const std::vector<SheetSource>& sheets(WorldMap map);
  void sheetsRead();
  void setEvents(List<EventInfoData> events);

  RoadManager roadManager_{*this};
  Ptr<WorldMediator> mediator_;
  std::vector<Ptr<Callback<>>> onCompletes_;
  int loading_ = 0;                        // sheets on their way
  std::map<int, Ptr<Owner>> eventClocks_;  // by their cities
  int saveWorldCityID_ = -1;
  std::string saveWorldCityInfo_;
  Scope life_, finishing_;
};
