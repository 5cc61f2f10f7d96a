#include "game/module/mail/MailTabWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/component/common/Panels.h"
#include "game/module/mail/MailContent.h"
#include "platform/text/Markup.h"

void MailRender::initialize() {
  GListItemRenderer::initialize();
  dressAsItem(*this, {276, 84});
  const auto text = [this](float y, float width) {
    const auto made =
        add(label("black-20", "", {.color = ColorUtil::LABEL_TITLE, .maxWidth = width}), {14, y});
    made->setMarkup(true);
    made->setShrinks(true);
    return made;
  };
  sender_ = text(14, 250);
  title_ = text(48, 206);
  state_ = add(make<Picture>(), {230, 42});
}

void MailRender::show(MailInfoData* mail) {
  sender_->setText({});
  title_->setText({});
  state_->setVisible(mail != nullptr);
  if (!mail) return;
  const auto inOneLine = [](std::string text) {
    std::ranges::replace(text, '\n', ' ');
    return escapeMarkup(text);
  };
  sender_->setText("[" + inOneLine(mail->sendName) + "]" +
                   ColorUtil::addHtmlColor(ColorUtil::WHITE, mail->createTime));
  title_->setText(ColorUtil::addHtmlColor(ColorUtil::WHITE, inOneLine(mail->title)));
  state_->setTexture(
      StyleManager::texture(mail->mailStatus == MailBox::READ ? "4/yj_yidu" : "4/yj_weidu"));
}

void MailTabWindow::initialize() {
  TabWindow::initialize();
  heading(*this, "MailWindow.mailsList", {26, 12}, 276);
  mails_ = add(list<MailRender>({276, 352}, vertical(4)), {26, 56});
  mails_->on(CHANGED, this, &MailTabWindow::read);
  deleteAll_ =
      add(button(StyleManager::STYLE_BUTTON_YELLOW, localText("MailWindow.deleteAll")), {88, 424});
  deleteAll_->on(TRIGGERED, this, &MailTabWindow::deleteAll);
  read_ = add(make<MailContentRead>(), {318, 12});
  write_ = add(make<MailContentWrite>(), {318, 12});
  write_->setVisible(false);
  read_->on(MAIL_WRITE, this, &MailTabWindow::write);
  write_->on(MAIL_RETURN, this, [this] {
    write_->setVisible(false);
    read_->setVisible(true);
  });
}

void MailTabWindow::onOpen() {
  MailBox::instance().bind(&MailBox::mails, this, &MailTabWindow::fill);
  MailCGMessage::CG_MAIL_LIST();
}

void MailTabWindow::onClose() {
  MailBox::instance().unbind(this);
  shown_.clear();
  write_->clearCache();
  write_->setVisible(false);
  read_->setVisible(true);
}

// The letter that is read stays, as long as it is there.
void MailTabWindow::fill() {
  const auto mails = MailBox::instance().of(mailType_);
  const auto same = std::ranges::find(mails, shown_, [](const auto& mail) { return mail->uuid; });
  const int place = same == mails.end() ? 0 : static_cast<int>(same - mails.begin());
  deleteAll_->setEnabled(!mails.empty());
  const float scrolled = mails_->scrollPosition().y;
  mails_->fill(mails, Select::None);
  mails_->setScrollPosition({0, scrolled});
  if (!mails.empty()) mails_->setSelectedIndex(place);
  read();
}

void MailTabWindow::read() {
  const auto mail = mails_->selected();
  read_->setData(mail);
  if (!mail || mail->uuid == shown_) return;
  shown_ = mail->uuid;
  write_->setVisible(false);
  read_->setVisible(true);
  if (mail->mailStatus != MailBox::READ) MailCGMessage::CG_READ_MAIL(mail->uuid);
}

void MailTabWindow::write(const Ptr<MailInfoData>& answered) {
  write_->setData(answered);
  write_->setVisible(true);
  read_->setVisible(false);
}

void MailTabWindow::deleteAll() {
  std::vector<std::string> uuids;
  for (const auto& mail : MailBox::instance().of(mailType_)) uuids.push_back(mail->uuid);
  TipManager::alert(AlertType::ALERT_ERROR, localText("MailWindow.dialogDeleteAll"),
                    {localText("common.yes"), [uuids] { MailCGMessage::CG_DEL_ALL_MAIL(uuids); }},
                    {localText("common.no")});
}
