#include "game/component/window/EmbedWebPage.h"

#include "framework/logger/Log.h"
#include "game/common/managers/ApplicationManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/openings/WebPage.h"
#include "game/component/common/Field.h"
#include "game/component/window/PagePlace.h"
#include "game/component/window/WebAddress.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/net/Http.h"
#include "platform/web/WebPage.h"

EmbedWebPage::EmbedWebPage()
    : Dialog(ApplicationManager::appFileName, StageManager::stageLayoutBounds().width,
             StageManager::stageLayoutBounds().height) {}

void EmbedWebPage::initialize() {
  Dialog::initialize();
  const float middle = dialogHeight() / 2;
  panel_ = add(make<Container>());
  address_ = panel_->add(make<WebAddress>(dialogWidth() - 120), {60, middle - 110});
  way_ = panel_->add(make<Container>(), {60, middle + 90});
  const float width = dialogWidth() - 120;
  way_->add(label("black-20", localText("common.pasteAddress"),
                  {.align = Align::Center, .maxWidth = width}),
            {0, 54});
  location_ = way_->add(framed(make<TextInput>(), {width, 44}));
  location_->setFormat(StyleManager::getTextStyle("black-20"));
  location_->on(ENTERED, this, [this] { follow(location_->text()); });
}

void EmbedWebPage::onOpen() {
  const auto* page = data<WebPageOpening>();
  url_ = page && Http::isWebAddress(page->url) ? page->url : "";
  showAddress();
  Log::log(this, "openURL:" + url_);
  whileOpen(ApplicationCMD::ON_QUESTION, [this] {
    if (page_) page_->moveTo(place());
  });
  showPage();
}

void EmbedWebPage::showAddress() {
  const auto* page = data<WebPageOpening>();
  closeBtn->setVisible(!page || page->showCloseBtn);
  address_->setAddress(url_);
  location_->setText(url_);
  way_->setVisible(page && page->onLocationChange);
}

Rect EmbedWebPage::place() const {
  const bool isFramed = closeBtn->visible();
  const float border = isFramed ? 15 : 0, head = isFramed ? 55 : 0;
  return pagePlace(*this,
                   {border, head, dialogWidth() - 2 * border, dialogHeight() - head - border});
}

void EmbedWebPage::showPage() {
  panel_->setVisible(false);
  page_ = make<WebPage>(place(), url_, [this](WebPage::News news, const std::string& location) {
    if (news == WebPage::News::Location) return follow(location);
    page_.reset();
    if (news == WebPage::News::Closed) return hide();
    panel_->setVisible(true);
    closeBtn->setVisible(true);  // no page is left that could end this by itself
  });
}

void EmbedWebPage::onResize() {
  const Rect stage = StageManager::stageLayoutBounds();
  if (stage.width != dialogWidth() || stage.height != dialogHeight()) {
    removeAll();
    setDialogSize({stage.width, stage.height});
    initialize();
    showAddress();
    panel_->setVisible(!page_);
    setPosition({});
  }
  if (page_) page_->moveTo(place());
}

void EmbedWebPage::follow(const std::string& url) {
  const auto* page = data<WebPageOpening>();
  if (!page || !page->onLocationChange || !Http::isWebAddress(url)) return;
  const auto tell = page->onLocationChange;  // it may close this window
  tell(url);
}

void EmbedWebPage::onClose() {
  page_.reset();
  const auto* page = data<WebPageOpening>();
  if (page && page->onClose) page->onClose();
}
