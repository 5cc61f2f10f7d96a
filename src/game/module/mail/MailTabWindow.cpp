/*
 * Shows the letters of one kind from the shared MailBox in a list, beside a reading and a writing
 * panel that take turns. onOpen() binds the mailbox to fill(), then asks it for letters; fill()
 * keeps or makes a choice and ends in read(), which passes the chosen letter to the reader and
 * reports it to the server. Switching panels goes through turnTo(), which saves a draft when the
 * writer gives way and runs read() again, so a letter chosen behind the writer is reported only
 * when the reader is back.
 */
#include "game/module/mail/MailTabWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/openings/Mail.h"
#include "game/component/common/Panels.h"
#include "game/module/mail/MailContent.h"
#include "game/net/MessageManager.h"
#include "platform/data/Utf8.h"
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
  // A row may be given null. Emptying both labels first keeps the text of its former letter from
  // staying behind.
  sender_->setText({});
  title_->setText({});
  state_->setVisible(mail != nullptr);
  if (!mail) return;
  // What players write is never markup.
  const auto shown = [&](const std::string& text) {
    return mail->mailType == MailType::PLAYER ? escapeMarkup(inOneLine(text)) : inOneLine(text);
  };
  constexpr const char* LEFT_TO_RIGHT = "\u200e";  // else a Hebrew name turns the date around
  sender_->setText(LEFT_TO_RIGHT + ("[" + shown(mail->sendName) + "] ") + LEFT_TO_RIGHT +
                   ColorUtil::addHtmlColor(ColorUtil::WHITE, mail->createTime));
  title_->setText(ColorUtil::addHtmlColor(ColorUtil::WHITE, shown(mail->title)));
  state_->setTexture(
      StyleManager::texture(mail->mailStatus == MailStatus::UNREAD ? "4/yj_weidu" : "4/yj_yidu"));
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
  // A pick leads back to the reader even from a half-written answer, whose draft turnTo() saves on
  // the way.
  mails_->on(PICKED, this, [this] { turnTo(*read_); });
  read_->on(MAIL_WRITE, this, [this](const Ptr<MailInfoData>& answered) {
    write_->setData(answered);
    turnTo(*write_);
  });
  write_->on(MAIL_RETURN, this, [this] { turnTo(*read_); });
}

void MailTabWindow::onOpen() {
  // Settled before the binding and the request, so that a fill() they cause already goes by it.
  MailBox::instance().seekUnread(data<UnreadOpening>() != nullptr);
  MailBox::instance().bind(&MailBox::mails, this, &MailTabWindow::fill);
  whileOpen(MAIL_ARRIVED, [this](const std::string& uuid) {
    // A uuid that is not in this list, such as that of a letter of another kind, gives -1 and
    // leaves the choice alone.
    if (const int place = placeOf(uuid); place >= 0) choose(place);
  });
  MailBox::instance().ask();
}

void MailTabWindow::onClose() {
  MailBox::instance().unbind(this);
  const bool hasLeft = MessageManager::instance().connected();
  hasLeft ? write_->clearCache() : write_->rescue();
  // The choice goes before turnTo(), because that ends in read(), which would otherwise take up
  // the old letter again.
  mails_->setSelectedIndex(-1);
  turnTo(*read_);
  seen_.clear();
}

void MailTabWindow::turnTo(const Node& panel) {
  MailBox::instance().seekUnread(false);  // he has found something to do
  // This must come before the panels change, since visible() is what tells whether the writer was
  // open.
  if (write_->visible() && &panel == read_.get()) write_->saveCache();
  write_->setVisible(&panel == write_.get());
  read_->setVisible(&panel == read_.get());
  read();
}

int MailTabWindow::placeOf(const std::string& uuid) const {
  for (int place = 0; place < mails_->all().size(); ++place) {
    if (mails_->all().at(place)->uuid == uuid) return place;
  }
  return -1;
}

void MailTabWindow::choose(int place) {
  mails_->setSelectedIndex(place);
  mails_->showIndex(place);
}

// The chosen letter stays so, as long as it is there.
void MailTabWindow::fill() {
  auto& box = MailBox::instance();
  // The choice is found again by uuid, not by place: if it stood at 2 and a new letter comes in
  // above it, it is now at 3.
  const auto chosen = mails_->selected();
  const auto mails = box.of(mailType_);
  mails_->fill(mails, Select::None);
  deleteAll_->setEnabled(!mails.empty());
  // With an empty list, or before the box is known, nothing is chosen, and so nothing is reported
  // as read.
  if (!mails.empty() && box.isKnown()) {
    const int place = chosen ? placeOf(chosen->uuid) : -1, wanted = placeOf(box.wanted());
    if (wanted >= 0) box.forgetWanted();
    // Without an earlier choice the wanted letter is taken, or else the first, as max(0, -1) is 0.
    // A kept choice is set without showIndex(), so a refill does not scroll the list.
    place < 0 ? choose(std::max(0, wanted)) : mails_->setSelectedIndex(place);
  }
  read();
}

// A letter counts as read once the player sees it.
void MailTabWindow::read() {
  const auto mail = mails_->selected();
  read_->setData(mail);
  // read() also runs on refills and panel switches. The uuid in seen_ stops a second report while
  // the status still isn't READ.
  if (!mail || !read_->visible() || mail->uuid == seen_) return;
  seen_ = mail->uuid;
  if (mail->mailStatus != MailStatus::READ) MailCGMessage::CG_READ_MAIL(mail->uuid);
}

void MailTabWindow::deleteAll() {
  // The uuids are gathered before the question and copied into the answer, so a letter that comes
  // in while the player hesitates is not deleted.
  std::vector<std::string> uuids;
  for (const auto& mail : MailBox::instance().of(mailType_)) uuids.push_back(mail->uuid);
  TipManager::ask(localText("MailWindow.dialogDeleteAll"),
                  {localText("common.yes"), [uuids] { MailCGMessage::CG_DEL_ALL_MAIL(uuids); }},
                  {localText("common.no")});
}
