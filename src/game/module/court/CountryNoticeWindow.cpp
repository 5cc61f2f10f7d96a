#include "game/module/court/CountryNoticeWindow.h"

#include "framework/model/Data.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/NativeText.h"
#include "game/component/common/Answer.h"
#include "game/component/common/HeroScene.h"
#include "game/component/common/ScrollText.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/text/Markup.h"

namespace {
constexpr Rect KING{597, 0, 286, 400};
}

void CountryNoticeWindow::initialize() {
  constexpr Point TEXT{560, 290};
  TabWindow::initialize();
  add(image("windowBox2", {893, 390}), {26, 14});
  king_ = add(make<HeroScene>(Point{883, 380}, "20014", KING), {31, 19});
  showKing({});
  text_ = add(make<ScrollText>(TEXT, "black-24", LabelLook{.color = ColorUtil::LABEL_NORMAL}),
              {62, 40});
  signature_ =
      add(label("black-22", "",
                {.color = ColorUtil::LABEL_TITLE, .align = Align::Right, .maxWidth = TEXT.x}),
          {62, 356});
  input_ = add(make<NativeText>(8), {62, 40});
  input_->setSize(TEXT.x, TEXT.y);
  input_->setFormat({.size = 25, .color = ColorUtil::WHITE});
  input_->setMostCharacters(150);
  left_ = add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL}), {50, 434});
  const auto place = [this](const char* style, const char* key, float x, auto act) {
    const auto made = add(button(style, localText(key)), {x, 422});
    made->setEnabled(false);
    made->on(TRIGGERED, this, act);
    return made;
  };
  edit_ = place(StyleManager::STYLE_BUTTON_GREEN, "CountryNotice.btnBeginEdit", 736,
                [this] { edit(true); });
  cancel_ = place(StyleManager::STYLE_BUTTON_YELLOW, "CountryNotice.btnCancelEdit", 560,
                  [this] { edit(false); });
  publish_ = place(StyleManager::STYLE_BUTTON_GREEN, "CountryNotice.btnPublish", 736,
                   [this] { publish(); });
  edit(false);
  always(ApplicationCMD::GC_COUNTRY_ANNOUNCEMENT, &CountryNoticeWindow::show);
  always(ApplicationCMD::ROLE_END, [this] {
    show({});
    text_->setText({});
    input_->setText({});
  });
}

void CountryNoticeWindow::show(const OfficialGCMessage::GC_COUNTRY_ANNOUNCEMENT& notice) {
  contents_ = notice.contents;
  canSend_ = notice.canSend != 0;
  text_->setText(contents_.empty() ? localText("CountryNotice.NoNotice") : escapeMarkup(contents_));
  signature_->setText(contents_.empty() ? ""
                                        : localText("CountryNotice.MyLord") + "：" +
                                              notice.kingName + "    " + notice.sendTime);
  showKing(notice);
  left_->setText(canSend_ ? StringUtil::substitute(localText("CountryNotice.txtNoticeNumber"),
                                                   notice.remainSendCount)
                          : "");
  for (const auto& control : {edit_, cancel_, publish_}) control->setEnabled(canSend_);
  edit(false);
}

// A player sits on the country's throne, or its founder where nobody is named.
void CountryNoticeWindow::showKing(const OfficialGCMessage::GC_COUNTRY_ANNOUNCEMENT& notice) {
  constexpr int FOUNDER = 100000;
  const PlayerModelLocator& player = PlayerModelLocator::instance();
  if (player.country == 0) return;
  const int king = Data::parse(notice.extraInfo).integer("icon", FOUNDER + player.country);
  const int icon = notice.kingName == player.name ? player.icon : king;
  king_->show(ResourcePath::getCharacterHalfImage(icon),
              icon > FOUNDER ? KING : Rect{620, 10, 240, 400});
}

void CountryNoticeWindow::edit(bool edits) {
  text_->setVisible(!edits);
  signature_->setVisible(!edits);
  input_->setVisible(edits);
  edit_->setVisible(!edits);
  cancel_->setVisible(edits);
  publish_->setVisible(edits);
  if (edits) input_->focusAtOnce();
}

void CountryNoticeWindow::publish() {
  edit(false);
  if (input_->text() == contents_) return;
  awaitAnswer(*edit_, OfficialCGMessage::CG_MODIFY_COUNTRY_ANNOUNCEMENT(input_->text()),
              ApplicationCMD::GC_COUNTRY_ANNOUNCEMENT);
}
