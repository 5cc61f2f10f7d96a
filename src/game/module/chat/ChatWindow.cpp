#include "game/module/chat/ChatWindow.h"

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/FontManager.h"
#include "game/common/managers/LayerManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ResizeManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/UIFaceManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/ChatTextArea.h"
#include "game/component/NativeText.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "platform/control/TabBar.h"
#include "platform/core/Loop.h"
#include "platform/motion/Tween.h"

namespace {

constexpr Point SIZE{945, 600};
constexpr Time FADE = 200ms;
constexpr int MOST_CHARACTERS = 50;

ChatModelLocator& chat() { return ChatModelLocator::instance(); }

}  // namespace

void ChatWindow::initialize() {
  Container::initialize();
  add(StageManager::createStageModalBlocker());
  panel_ = add(make<Container>());
  panel_->setViewPort(Rect{0, 0, SIZE.x, SIZE.y});
  panel_->add(image("dialogBg", SIZE, {36, 36, 126, 126}));
  tabs_ = panel_->add(tabs({"4/chat_country", "4/chat_world", "4/chat_private", "4/chat_blocked"}),
                      {24, 16});
  tabs_->on(PICKED, this, &ChatWindow::picked);
  const auto close = panel_->add(StyleManager::createButton("close"), {SIZE.x - 62, 6});
  close->on(TRIGGERED, this, [this] {
    hide(true);
    changeScope(Country);
  });
  panel_->add(image("windowBox2", {SIZE.x - 48, 432}), {24, 72});
  lines_ = panel_->add(make<ChatTextArea>(Point{SIZE.x - 76, 412}, ChatModelLocator::MAX_CHATLINE,
                                          [this] { hide(true); }),
                       {38, 82});
  lines_->setDefaultTextFormat(
      {.font = FontManager::FONT_NAME_BLACK30(), .size = 22, .color = ColorUtil::WHITE});
  target_ = panel_->add(
      label("black-20", "", {.color = ColorUtil::GREEN, .align = Align::Right, .maxWidth = 120}),
      {24, 536});
  target_->setShrinks(true);
  panel_->add(image("itemBox", {560, 48}, {3, 3, 72, 72}), {152, 522});
  input_ = panel_->add(make<NativeText>(), {164, 532});
  input_->setFormat(StyleManager::getTextStyle("black-22"));
  input_->setWidth(536);
  input_->setMostCharacters(MOST_CHARACTERS);
  input_->on(KEY_UP, this, &ChatWindow::pressed);
  send_ = panel_->add(button(StyleManager::STYLE_BUTTON_GREEN, localText("MailWindow.send")),
                      {736, 514});
  send_->on(TRIGGERED, this, &ChatWindow::send);
  price_ = panel_->add(make<SimpleLabel>(), {620, 534});
  closed_ = panel_->add(label("black-20", localText("system.tipNotOpen"),
                              {.color = ColorUtil::RED, .align = Align::Center, .maxWidth = 160}),
                        {730, 536});

  nameDialog_ = panel_->add(make<Container>(), {242, 230});
  nameDialog_->add(image("dialogBg", {460, 170}, {36, 36, 126, 126}));
  nameDialog_->add(image("itemBox", {380, 48}, {3, 3, 72, 72}), {40, 36});
  name_ = nameDialog_->add(make<NativeText>(), {52, 46});
  name_->setFormat(StyleManager::getTextStyle("black-22"));
  name_->setWidth(356);
  name_->setPrompt(localText("Chat.inputBlackListName"));
  nameDialog_->add(button(StyleManager::STYLE_BUTTON_GREEN, localText("common.confirm")), {60, 96})
      ->on(TRIGGERED, this, [this] { find(name_->text()); });
  nameDialog_->add(button(StyleManager::STYLE_BUTTON_YELLOW, localText("common.cancel")), {246, 96})
      ->on(TRIGGERED, this, [this] { changeScope(Country); });
  nameDialog_->setVisible(false);

  ResizeManager::add(panel_, {.anchor = Anchor::Center});
  NResponder::add(ApplicationCMD::GC_CHAT_MSG, this, &ChatWindow::heard);
  NResponder::add(ApplicationCMD::TEXT_LINK_ACTION, this,
                  [this](const std::string&, const std::string& name) { find(name); });
  NResponder::add(ApplicationCMD::ON_GAME_ENTER, this, [this] {
    input_->setText({});
    changeScope(Country);
  });
  changeScope(Country);
}

void ChatWindow::show() {
  if (std::exchange(shown_, true)) return;
  fading_.end();
  LayerManager::getLayer(Layer::Window)
      .insert(std::static_pointer_cast<Node>(shared_from_this()), 0);
  ResizeManager::refresh(*panel_);
  changeScope(channel_);
  setAlpha(0);
  fading_.add(tween(*this, {.alpha = 1}, FADE));
}

void ChatWindow::hide(bool showChattip) {
  if (!std::exchange(shown_, false)) return;
  fading_.end();
  const auto gone = [this, showChattip] {
    removeFromParent();
    if (showChattip) UIFaceManager::setVisible(UIFaceType::CHATTIP, true);
  };
  fading_.add(tween(*this, {.alpha = 0}, FADE, {.done = gone}));
}

void ChatWindow::picked() {
  const auto channel = static_cast<Channel>(tabs_->selectedIndex());
  if (channel == Blocked) {
    tabs_->setSelectedIndex(channel_);
    WindowManager::showWindow(WindowType::WINDOW_CHATBLACKLIST);
    return hide(false);
  }
  changeScope(channel);
  if (channel == Private && privateName_.empty()) askName();
}

// A search for somebody to talk to ends with the channel that it is for.
void ChatWindow::changeScope(Channel channel) {
  channel_ = channel;
  tabs_->setSelectedIndex(channel);
  nameDialog_->setVisible(false);
  if (channel != Private) {
    search_.end();
    finding_ = false;
  }
  const bool isWorld = channel == World, isOpen = GameFuncModelLocator::instance().worldChat;
  target_->setText(channel == Private ? privateName_ : "");
  price_->setVisible(isWorld && isOpen);
  price_->setCapital(CapitalType::TYPE_GOLD_CHARGE, PlayerModelLocator::instance().chatWorldCost);
  send_->setVisible(!isWorld || isOpen);
  closed_->setVisible(isWorld && !isOpen);
  fill();
}

void ChatWindow::fill() {
  collecting_.end();
  collected_.clear();
  lines_->clearMessage();
  std::vector<std::string> all;
  for (const ChatLine& line : channel_ == World ? chat().worldLines : chat().lines) {
    all.push_back(ChatUtils::formatMessage(line));
  }
  lines_->appendMsgs(all);
}

// Many lines may come at once: they are laid out together.
void ChatWindow::heard(const ChatLine& line) {
  if (!shown_ || (channel_ == World && line.scope != ChatScope::WORLD && !line.showForce)) return;
  if (collected_.empty()) {
    Loop::stageClock().after(collecting_, {}, [this] { showCollected(); });
  }
  collected_.push_back(ChatUtils::formatMessage(line));
}

void ChatWindow::showCollected() { lines_->appendMsgs(std::exchange(collected_, {})); }

void ChatWindow::askName() {
  name_->setText({});
  nameDialog_->setVisible(true);
  name_->focus();
}

void ChatWindow::find(const std::string& name) {
  if (name.empty()) return;
  changeScope(Private);
  search_.end();
  finding_ = true;
  Loop::clock().after(search_, 15s, [this] { finding_ = false; });
  chat().findPlayer(search_, name, [this](const Long& id, const std::string& found) {
    finding_ = false;
    if (id == Long()) {
      TipManager::bubble(localText("Chat.userIsNotExist"));
      return changeScope(Country);
    }
    privateID_ = id;
    privateName_ = found;
    changeScope(Private);
  });
}

void ChatWindow::pressed(const KeyPress& press) {
  if (press.key == Key::Enter && send_->visible()) return send();
  if (press.key != Key::Up && (press.key != Key::Down || history_ >= 0)) return;
  history_ += press.key == Key::Up ? -1 : 1;
  input_->setText(chat().getChatSendMessage(history_));
}

bool ChatWindow::obeys(const std::string& text) {
  const auto has = [&](const char* word) { return text.find(word) != std::string::npos; };
  const bool isOn = !text.empty() && text.back() >= '1' && text.back() <= '9';
  if (has("!showlog")) {
    Log::setShowLog(isOn);
    return true;
  }
  if (has("!ping")) {
    NResponder::dispatch(text.back() == '1' ? ApplicationCMD::PING_START
                                            : ApplicationCMD::PING_STOP);
  } else if (has("!savelog")) {
    GameConfig::savelog = isOn;
    Log::error(this, "savelog open:" + textOf(isOn));
  } else if (has("!checkfont")) {
    GameConfig::checkMissingChar = true;
    Log::error(this, "checkfont open:true");
  }
  return false;
}

void ChatWindow::send() {
  const std::string text = input_->text();
  if (text.empty() || obeys(text)) return;
  if (channel_ == Country) return say(ChatScope::COUNTRY);
  if (channel_ == World) return sayToWorld();
  if (finding_) return;  // it would reach the person before
  if (privateName_.empty()) return askName();
  say(ChatScope::PRIVATE, privateName_, privateID_);
}

void ChatWindow::say(int scope, const std::string& name, const Long& id) {
  const auto& player = PlayerModelLocator::instance();
  const std::string text = input_->text();
  const bool isBlocked = scope == ChatScope::PRIVATE && chat().isInBlackList(name);
  if (!isBlocked &&
      !ChatCGMessage::CG_CHAT_MSG(0, text, name, id, player.name, player.roleUUID, scope)) {
    return;
  }
  chat().addChatSendMessage(text);
  input_->setText({});
  history_ = 0;
}

void ChatWindow::sayToWorld() {
  constexpr int GOLD = 10;
  const std::string question = StringUtil::substitute(localText("Chat.dialogChatWorld"),
                                                      PlayerModelLocator::instance().chatWorldCost);
  const auto back = [this] { show(); };
  const bool asks = TipManager::alert(GOLD, question,
                                      {.callBack = [this, back] { back(), say(ChatScope::WORLD); }},
                                      {.callBack = back});
  asks ? hide(false) : say(ChatScope::WORLD);
}
