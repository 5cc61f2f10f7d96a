// The legions of this world: the player's own, those of others, and who serves in them.
#pragma once

#include "game/component/GList.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Bloc.h"

class BlocCreateSelf;
class BlocMemberRender;
class BlocRender;

class BlocWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void showAll(const List<BlocInfoData>& blocs);
  void update(const Ptr<BlocInfoData>& bloc, int operate);
  void dismissed(int blocId);
  void showMembers(const List<BlocMemberData>& members);

  enum class By { Player, News };
  void choose(const Ptr<BlocInfoData>& bloc, By who);
  void chooseFirst();

  Ptr<BlocInfoData> self_, current_;
  Ptr<BlocCreateSelf> own_;
  Ptr<GList<BlocRender>> blocs_;
  Ptr<Node> noBlocs_, nobody_;
  Ptr<GLabel> title_;
  Ptr<GList<BlocMemberRender>> members_;
  Scope loading_;
};
