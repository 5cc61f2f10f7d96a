// A legion in a row, and a hero who serves in one.
#pragma once

#include "game/component/GList.h"
#include "game/net/protocol/Bloc.h"

class GButton;
class GIcon;
class GLabel;
class SimpleLabel;

// What every legion shows: its founder, its name with how full it is, and its troops.
class BlocFace final : public Container {
 public:
  void setBloc(const BlocInfoData& bloc);

 protected:
  void initialize() override;

 private:
  Ptr<GIcon> head_;
  Ptr<GLabel> level_, name_;
  Ptr<SimpleLabel> force_;
};

class BlocRender final : public GListItemRenderer<BlocInfoData> {
 public:
  static constexpr Point SIZE{470, 92};

 protected:
  void initialize() override;
  void show(BlocInfoData* bloc) override;
  void setSelected(bool selected) override;

 private:
  void join();

  Ptr<BlocFace> face_;
  Ptr<Node> pointer_;  // to those who serve in it
  Ptr<GButton> join_;
};

class BlocMemberRender final : public GListItemRenderer<BlocMemberData> {
 public:
  explicit BlocMemberRender(const Ptr<BlocInfoData>* bloc) : bloc_(bloc) {}
  static bool isOwn(const BlocMemberData& member);

 protected:
  bool takesTap() override { return false; }
  void initialize() override;
  void show(BlocMemberData* member) override;

 private:
  const Ptr<BlocInfoData>* bloc_;  // whose members are shown
  Ptr<GLabel> player_, hero_, level_;
  Ptr<GButton> kick_, quit_;
};
