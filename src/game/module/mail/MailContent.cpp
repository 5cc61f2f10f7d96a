/*
 * Shows one letter for reading, and a form for writing one. The reading view raises MAIL_WRITE
 * with the letter to answer, or with null for a new one; the form raises MAIL_RETURN when it is
 * left or its letter has gone. send() locks the form, and the server's answer or a refusal opens
 * it again. One draft is cached, and it belongs to the role that wrote it.
 */
#include "game/module/mail/MailContent.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/Escape.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/NativeText.h"
#include "game/component/common/Answer.h"
#include "game/component/common/Field.h"
#include "game/component/common/Panels.h"
#include "game/component/common/ScrollText.h"
#include "game/constant/ApplicationCMD.h"
#include "game/module/mail/MailBox.h"
#include "platform/data/Utf8.h"
#include "platform/text/Markup.h"

namespace {

constexpr Point SIZE{600, 480};
constexpr float FIELD = 150;

// The rows stand at 28, 84 and 140; the texts and fields of both views follow this step of 56, so
// change them together.
void addCaptions(Container& where, const char* name) {
  float y = 28;
  for (const char* key : {name, "MailWindow.title", "MailWindow.content"}) {
    where.add(label("black-20", localText(key), {.color = ColorUtil::LABEL_SUBTITLE}), {26, y});
    y += 56;
  }
}

Ptr<GButton> addButton(Container& where, const char* style, const char* key, float x) {
  return where.add(button(style, localText(key)), {x, 404});
}

}  // namespace

void MailContentRead::initialize() {
  Container::initialize();
  add(image("windowBox2", SIZE));
  letter_ = add(make<Container>());
  addCaptions(*letter_, "MailWindow.sendName");
  const LabelLook look{.color = ColorUtil::WHITE, .maxWidth = 420};
  name_ = letter_->add(label("black-22", "", look), {FIELD, 26});
  title_ = letter_->add(label("black-22", "", look), {FIELD, 82});
  name_->setShrinks(true);
  title_->setShrinks(true);
  content_ = letter_->add(make<ScrollText>(Point{440, 236}, "black-22",
                                           LabelLook{.color = ColorUtil::WHITE, .maxWidth = 420}),
                          {FIELD, 138});
  content_->setWholeLines();
  adviser_ = add(make<NpcTalker>(), {-25, 50});
  adviser_->setClip(Rect{30, 0, SIZE.x - 10, SIZE.y - 55});
  adviser_->talk(localText("MailWindow.noMail"));
  delete_ = addButton(*this, StyleManager::STYLE_BUTTON_YELLOW, "MailWindow.delete", 40);
  write_ = addButton(*this, StyleManager::STYLE_BUTTON_GREEN, "MailWindow.newMail", 220);
  reply_ = addButton(*this, StyleManager::STYLE_BUTTON_GREEN, "MailWindow.reply", 400);
  delete_->on(TRIGGERED, this, [this] {
    awaitAnswer(*delete_, MailCGMessage::CG_DEL_ALL_MAIL({mail_->uuid}),
                ApplicationCMD::GC_DEL_MAIL_SUCCESS);
  });
  write_->on(TRIGGERED, this, [this] { raise(MAIL_WRITE, nullptr); });
  reply_->on(TRIGGERED, this, [this] { raise(MAIL_WRITE, mail_); });
  // Starts in the empty state, and comes last because setData() touches the nodes made above.
  setData(nullptr);
}

// Null stands for no letter. The adviser then appears only once the list is known, or it would
// speak of no mail while the answer is on its way. A letter that isn't a player's can be deleted
// but not answered, and it blocks the button for a new one too.
void MailContentRead::setData(const Ptr<MailInfoData>& mail) {
  mail_ = mail;
  letter_->setVisible(mail != nullptr);
  adviser_->setVisible(!mail && MailBox::instance().isKnown());
  const bool isPlayers = mail && mail->mailType == MailType::PLAYER;
  delete_->setVisible(mail != nullptr);
  reply_->setEnabled(isPlayers);
  write_->setEnabled(!mail || isPlayers);
  name_->setText(mail ? inOneLine(mail->sendName) : "");
  title_->setText(mail ? inOneLine(mail->title) : "");
  // Escaped, so that signs typed by the sender show as text and aren't read as markup.
  content_->setText(mail ? escapeMarkup(mail->content) : "");
}

void MailContentWrite::initialize() {
  Container::initialize();
  add(image("windowBox2", SIZE));
  addCaptions(*this, "MailWindow.receiveName");
  // One line gives a box 44 high, more give 250 with a margin above and below. The box starts 10
  // before FIELD and has a side margin of 10, so its text begins at FIELD.
  const auto field = [this](float y, int lines, int most) {
    const float height = lines > 1 ? 250 : 44, margin = lines > 1 ? 10 : 0;
    const auto made =
        add(framed(make<NativeText>(lines), {430, height}, {.margins = {10, margin, 10, margin}}),
            {FIELD - 10, y - 10});
    made->setFormat({.size = 20, .color = ColorUtil::WHITE});
    made->setMostCharacters(most);
    return made;
  };
  name_ = field(28, 1, 10);
  title_ = field(84, 1, 10);
  content_ = field(140, 8, 100);
  send_ = addButton(*this, StyleManager::STYLE_BUTTON_GREEN, "MailWindow.send", 220);
  return_ = addButton(*this, StyleManager::STYLE_BUTTON_YELLOW, "MailWindow.return", 400);
  send_->on(TRIGGERED, this, &MailContentWrite::send);
  return_->on(TRIGGERED, this, [this] { raise(MAIL_RETURN); });
  escapePresses(*return_);
}

MailContentWrite::Letter MailContentWrite::letter() const {
  return {name_->text(), title_->text(), content_->text()};
}

void MailContentWrite::show(const Letter& letter) {
  name_->setText(letter.name);
  title_->setText(letter.title);
  content_->setText(letter.content);
}

// Fills the form for an answer, or with null puts back the draft. A draft of another role is
// dropped first, so that it never shows up under this one.
void MailContentWrite::setData(const Ptr<MailInfoData>& answered) {
  if (isUnderWay_) return;  // what was sent still waits for its answer
  const Long& role = PlayerModelLocator::instance().roleUUID;
  if (std::exchange(writer_, role) != role) cache_ = {};
  isNew_ = !answered;
  show(answered
           ? Letter{answered->sendName, localText("MailWindow.replyPrefix") + answered->title, {}}
           : cache_);
  (answered ? content_ : name_)->focusAtOnce();
}

void MailContentWrite::clearCache() {
  cache_ = {};
  show({});
}

// An answer isn't kept: its name and title come afresh from the letter that it answers.
void MailContentWrite::saveCache() {
  if (isNew_) cache_ = letter();
}

// Takes an answer too, which setData(nullptr) then brings back as a new letter.
void MailContentWrite::rescue() {
  if (visible()) cache_ = letter();
}

void MailContentWrite::setTaking(bool takes) {
  isUnderWay_ = !takes;
  for (const auto& field : {name_, title_, content_}) field->setEditable(takes);
  send_->setEnabled(takes);
  return_->setEnabled(takes);
}

// Until the answer nothing can be changed: one letter goes once, and as it was.
void MailContentWrite::send() {
  // The first empty field is the one asked for: with neither name nor title, the tip speaks of the
  // name.
  const auto [name, title, content] = letter();
  const char* missing = name.empty()      ? "MailWindow.dialogEnterName"
                        : title.empty()   ? "MailWindow.dialogEnterTitle"
                        : content.empty() ? "MailWindow.dialogEnterContent"
                                          : nullptr;
  if (missing) {
    return TipManager::bubble(localText(missing),
                              std::static_pointer_cast<Node>(shared_from_this()), {.size = 24});
  }
  if (!MailCGMessage::CG_SEND_MAIL(content, name, title)) return;
  setTaking(false);
  whenRefused(sending_, [this] { setTaking(true); });
  NResponder::add(ApplicationCMD::GC_SEND_MAIL, sending_, [this](int code, const std::string& why) {
    sending_.end();
    // Opened before answered() runs: that may raise MAIL_RETURN, and a setData() called in
    // response would do nothing while isUnderWay_ is set.
    setTaking(true);
    answered(code, why);
  });
}

// Only SENT clears the form. REFUSED tells the server's reason and leaves the text to be changed;
// other codes leave it without a word.
void MailContentWrite::answered(int resultCode, const std::string& resultMsg) {
  constexpr int SENT = 1, REFUSED = 2;
  if (resultCode == REFUSED) {
    TipManager::tell(resultMsg);
  }
  if (resultCode != SENT) return;
  // Empties the fields as well, so a later saveCache() can't bring the sent letter back.
  clearCache();
  TipManager::bubble(localText("MailWindow.dialogSendMailSucceed"), nullptr, {.size = 24});
  raise(MAIL_RETURN);
}
