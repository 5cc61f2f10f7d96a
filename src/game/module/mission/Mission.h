// The campaign: one chapter's map with its stages, and the ways to the chapters beside it.
#pragma once

#include <optional>

#include "game/component/window/Screen.h"
#include "game/net/protocol/Scene.h"

class Button;
class GIcon;
class GLabel;
class MissionItem;

class Mission final : public Screen {
 public:
  Mission() { setTextures("world", "7", Memory::GivenBack); }
  void prepareOpen(const std::any& opening, Call onPrepared) override;

 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;
  void onResize() override;

 private:
  enum class Way { Previous = 1, Next = -1 };  // where the map goes to
  struct Turn {
    Way way;
    int chapterID;
  };

  void makeMap();
  void makeButtons();
  void placeMap();
  void arrived(const Ptr<RaidChapterInfoData>& chapter);
  void turn(Way way);
  void swipe(Touch& touch);
  void touchBranch(Touch& touch);
  void slide(Way way);
  void layOut();
  void showButtons();
  void showStages();
  void showArrow(const MissionItem& from, const MissionItem& to);
  void showGround();
  void settle();
  void showPreview(GIcon& preview, int picture, Way side);
  void pointAtStage();

  Call onPrepared_;
  Ptr<RaidChapterInfoData> chapter_;
  std::optional<Turn> turn_;  // the one that was asked for
  Ptr<Container> land_, map_, stages_;
  Ptr<GIcon> ground_, former_, previousMap_, nextMap_;
  Ptr<Node> arrow_;
  Ptr<Container> title_;
  Ptr<GLabel> name_;
  Ptr<Button> previous_, next_;
  Ptr<Container> branch_;
  Ptr<GLabel> branchName_;
  std::vector<Ptr<MissionItem>> items_;
};
