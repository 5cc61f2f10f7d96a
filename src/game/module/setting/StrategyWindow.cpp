/*
 * Shows a list of articles and, beside it, the chosen one as a web page. Opening the window
 * requests the list, and its arrival or a new choice leads to showArticle, which builds the
 * address from the language and the article. One page object serves all articles of an opening and
 * is dropped on closing.
 */
#include "game/module/setting/StrategyWindow.h"

#include "game/common/GameConfig.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/Panels.h"
#include "game/component/window/PagePlace.h"
#include "game/component/window/WebAddress.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/web/WebPage.h"

namespace {

constexpr Rect PAGE{328, 100, 598, 463};  // in the window
constexpr float RIM = 15;                 // of its frame, whose corners it must not cover

}  // namespace

void StrategyWindow::initialize() {
  SimpleWindow::initialize();
  add(image("4/tab_strategy"), {330, 6});
  heading(*this, "StrategyWindow.lblTitle", {34, 86}, 264);
  articles_ = add(list<Article>({264, 392}, vertical(7), TitleLook{.size = {264, 66}}), {34, 136});
  articles_->on(CHANGED, this, &StrategyWindow::showArticle);
  // The frame is wider than the page by RIM on every side: 628 by 493 at 313, 85, around 598 by
  // 463 at 328, 100.
  add(image("windowBox2", {PAGE.width + 2 * RIM, PAGE.height + 2 * RIM}),
      {PAGE.x - RIM, PAGE.y - RIM});
  link_ = add(make<WebAddress>(PAGE.width - 40), {PAGE.x + 20, PAGE.y + 140});
  link_->setVisible(false);
  always(ApplicationCMD::GC_STRATEGY_LIST, [this](const List<StrategyInfoData>& articles) {
    articles_->fill(articles);
    // The answer can come after the window was closed; the list is then filled, but no page is
    // made.
    if (isOpen()) showArticle();
  });
}

void StrategyWindow::onOpen() {
  link_->setVisible(false);
  whileOpen(ApplicationCMD::ON_QUESTION, &StrategyWindow::movePage);
  StrategyCGMessage::CG_STRATEGY_LIST();
}

void StrategyWindow::onClose() { webPage_.reset(); }

void StrategyWindow::movePage() {
  if (webPage_) webPage_->moveTo(pagePlace(*this, PAGE));
}

void StrategyWindow::showArticle() {
  const auto article = articles_->selected();
  if (!article || !isOpen()) return;
  const std::string url =
      GameConfig::strategyAddress + GameConfig::language + "/" + article->url + ".html";
  // The same address is loaded again only if the page is gone, as it is after onClose.
  if (url == url_ && webPage_) return;
  url_ = url;
  link_->setAddress(url_);
  if (webPage_) return webPage_->open(url_);
  // A visible link means that a page failed during this opening. onOpen hides it, so the next
  // opening tries again.
  if (link_->visible()) return;  // no page can be shown here
  webPage_ =
      make<WebPage>(pagePlace(*this, PAGE), url_, [this](WebPage::News news, const std::string&) {
        if (news == WebPage::News::Location) return;
        webPage_.reset();
        link_->setVisible(true);
      });
}
