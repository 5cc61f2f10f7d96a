// The quest in which countries of several servers meet: what can be won, who stands with whom, and
// how it goes in each city.
#pragma once

#include "game/component/common/Answer.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Crossquest.h"

class ActivityInfo;
class HelpButton;
class SituationMap;
struct ActivityDetailInfoData;

class CrossCountryWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onData() override;
  void onOpen() override;
  void onClose() override;

 private:
  using News = CrossquestGCMessage;
  void showHead(const char* title, const std::string& words);
  void placeMap(float scale);
  template <typename Detail>
  void showCity(const Detail& detail, int leftTime);
  void showPlace();
  void askAnewIn(int seconds);
  void ask(int step);
  void claim(Control& button);

  int cityID_ = 0;
  Scope phase_;  // until it ends
  bool knowsRules_ = false;
  Waiting claiming_;        // the city comes anew
  Ptr<Container> content_;  // made anew for each message
  Ptr<Picture> title_;
  Ptr<GLabel> words_, count_;
  Ptr<SituationMap> map_;
  Ptr<ActivityInfo> info_;
  Ptr<GButton> left_, right_;
  Ptr<HelpButton> help_;
};
