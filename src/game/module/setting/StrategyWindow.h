// Articles about the game, as pages of its web site.
#pragma once

#include "game/component/common/TitleRow.h"
#include "game/component/window/SimpleWindow.h"
#include "game/net/protocol/Strategy.h"

class WebAddress;
class WebPage;

class StrategyWindow final : public SimpleWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;
  void onResize() override { movePage(); }

 private:
  using Article = TitleRow<StrategyInfoData, &StrategyInfoData::title>;
  void showArticle();
  void movePage();

  Ptr<GList<Article>> articles_;
  Ptr<WebAddress> link_;  // in the place of a page that can't be shown here
  std::string url_;
  Ptr<WebPage> webPage_;
};
