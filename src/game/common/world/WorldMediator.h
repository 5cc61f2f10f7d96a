// What is asked of a map: where things lie, who may go where, and the marches of the player's
// heroes. Its screen follows, if there is one.
#pragma once

#include "game/common/world/BigMap.h"
#include "game/common/world/HeroMoveData.h"
#include "game/common/world/WorldModel.h"

class Container;
class Texture;
struct HeroMoveInfoData;

class WorldMediator : public Owner {
 public:
  static constexpr float BLOCK_SIZE = 512;  // of a part of the map's picture, in map pixels

  explicit WorldMediator(WorldModel& model) : model_(model) {}
  WorldModel& model() const { return model_; }
  void setBigMap(std::weak_ptr<BigMap> screen) { bigMap_ = std::move(screen); }

  float worldSize() const;    // of a side, in map pixels
  int blockCount() const;     // on a side
  static float scaleValue();  // of the map on the stage
  float worldWidth() const { return worldSize() * scaleValue(); }
  Point clamped(Point place) const;  // of the map's corner, so that it leaves no gap on the stage
  void resetPlace(Point place) const;
  void resetMapPlaceByID(int cityID) const;  // to the middle
  bool gotoCityByName(const std::string& name) const;
  void viewBattle(int cityID) const;
  bool gotoWorldCityPlaceByName(const std::string& name) const;  // opens the map, if need be

  Ptr<Node> getCityItem(int cityID) const;
  Ptr<WorldCity> getCityDataById(int cityID) const;
  Ptr<WorldCityInfoData> getCityInfoDataById(int cityID) const;
  bool isCapital(int cityID) const;
  bool isPreconditionCity(int cityID) const;  // barred as yet

  // Orders a march. Who gathers for a battle is told how that went.
  enum class Order { March, Gather };
  void gotoCityByID(int from, int to, int heroID, Order order = Order::March);
  void setHerosMove(const List<HeroMoveInfoData>& heros);  // whom the server knows on the march
  Ptr<HeroMoveData> moveOf(int heroID) const;              // none while he stands
  const std::map<int, Ptr<HeroMoveData>>& moves() const { return moves_; }
  void clearMoves();
  Callbacks<int>& moved() { return moved_; }  // that hero's march has begun, got on or ended
  List<WorldHop> getWalkPath(const std::vector<int>& cities) const;

  void openBoxByID(int boxID) const;  // that lies on a hero's way
  void playEffect(int effectID, int cityID) const;
  void startPutStrategy(Ptr<CivilOfficialData> civil) const;
  void stopPutStrategy() const;
  void closeSmallMap() const;

  // Who holds each city, as a text and as a small picture. The callback gets the name of the last
  // city that is marked, how many the player's country holds, and the picture.
  std::string getSituation() const;
  using Situation = std::function<void(const std::string&, int, const Ptr<const Texture>&)>;
  void getWorldTexture(Scope& asker, const std::string& situation, std::vector<int> marked,
                       Situation then) const;
  void drawCityiesToContainer(const Ptr<Container>& container, std::vector<int> cities,
                              std::function<void(int cityID)> onClick = nullptr) const;

  void markCities() const;  // those within reach, after heroes or roads have changed

 protected:
  void initialize() override;

 private:
  void followHeros();
  void runTo(List<WorldHop> path, int heroID);
  std::vector<Point> getPath(int from, int to) const;
  void refused();

  WorldModel& model_;
  std::weak_ptr<BigMap> bigMap_;
  std::map<int, Ptr<HeroMoveData>> moves_;
  Callbacks<int> moved_;
  Ptr<Owner> standing_;  // bound to the heroes of now
};
