// The country's tasks, one to a page, and its level.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/net/protocol/Activity.h"

class CountryActivityIntro;
class CountryActivityPanel;
class CountryInfo;
class HelpButton;

class CountryWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void listen();
  void clear();  // until the server has told
  void checkPageAvail();
  void setPage(int page);
  void updateActivityInfo(const Ptr<ActivityDetailInfoData>& task,
                          const CharacterRankInfoData& rank, int subType = -1);
  void showActivityIntro(const std::vector<std::string>& groups, const std::string& description);
  void showTitle(const std::string& picture);

  int currentPage_ = 0;
  Ptr<Picture> title_;
  Ptr<GLabel> level_, round_, next_;
  Ptr<GButton> left_, right_;
  Ptr<CountryActivityPanel> panel_;
  Ptr<CountryActivityIntro> intro_;
  Ptr<CountryInfo> info_;
  Ptr<HelpButton> help_;
};
