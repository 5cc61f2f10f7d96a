// Two rankings of the war: countries by their cities, and players by the enemies they killed.
#pragma once

#include "game/component/common/Table.h"
#include "game/net/protocol/Cross.h"
#include "platform/control/TabBar.h"

class GLabel;

class CrossBattleRankDialog final : public Container {
 public:
  enum class Ranking { Servers, Stars };  // as the server numbers them
  explicit CrossBattleRankDialog(Ranking ranking) : ranking_(ranking) {}

  void refreshData();
  void setVisible(bool visible) override;  // hidden, it hears no news

 protected:
  void initialize() override;

 private:
  void ask();
  void showCountries(const std::string& name, const List<CrossCountryRankData>& countries);
  void showPlayers(const std::string& name, const List<CrossStarRankData>& players);

  Ranking ranking_;
  Ptr<TabBar> tabs_;
  Ptr<GLabel> title_;
  Ptr<Table<CrossCountryRankData>> countries_;
  Ptr<Table<CrossStarRankData>> players_;
  Scope listening_;
};
