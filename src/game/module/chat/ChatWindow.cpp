#include "game/module/chat/ChatWindow.h"

#include "framework/bus/NResponder.h"
#include "framework/managers/SystemManager.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/ApplicationManager.h"
#include "game/common/managers/LayerManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ResizeManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/UIFaceManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/CrossCountryModelLocator.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/ChatTextArea.h"
#include "game/component/NativeText.h"
#include "game/component/common/Answer.h"
#include "game/component/common/Field.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/constant/WindowType.h"
#include "game/module/chat/ChatCommands.h"
#include "game/module/chat/ChatDialogPrivateName.h"
#include "platform/control/TabBar.h"
#include "platform/core/Loop.h"
#include "platform/motion/Tween.h"

namespace {

constexpr Point SIZE{945, 600};
constexpr Time FADE = 200ms;
constexpr int MOST_CHARACTERS = 50;

ChatModelLocator& chat() { return ChatModelLocator::instance(); }

Ptr<ChatTextArea> makeLines(std::function<void()> leave) {
  constexpr Point ROOM{SIZE.x - 84, 406};
  constexpr auto MOST = ChatModelLocator::MAX_CHATLINE;
  if (SystemManager::isAndroid() && ApplicationManager::useFTE) {
    return make<ChatTextAreaTLF>(ROOM, MOST, std::move(leave));
  }
  return make<ChatTextArea>(ROOM, MOST, std::move(leave));
}

}  // namespace

void ChatWindow::initialize() {
  Container::initialize();
  add(StageManager::createStageModalBlocker());
  panel_ = add(make<Container>());
  panel_->setViewPort(Rect{0, 0, SIZE.x, SIZE.y});
  panel_->add(image("dialogBg", SIZE, {36, 36, 126, 126}));
  panel_->add(StyleManager::createButton("close"), {SIZE.x - 62, 6})
      ->on(TRIGGERED, this, &ChatWindow::leave);
  panel_->add(image("windowBox2", {SIZE.x - 48, 432}), {24, 72});
  lines_ = panel_->add(makeLines([this] { leave(); }), {42, 86});
  quiet_ = panel_->add(
      label("black-22", localText("Chat.quiet"),
            {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = SIZE.x}),
      {0, 270});
  input_ = panel_->add(framed(make<NativeText>(), {640, 48}), {72, 522});
  input_->setFormat(StyleManager::getTextStyle("black-24"));
  input_->setMostCharacters(MOST_CHARACTERS);
  input_->setSoftKeyboard({.returnKey = SoftKeyboard::ReturnKey::Done});
  input_->on(KEY_DOWN, this, &ChatWindow::pressed);
  input_->on(ENTERED, this, [this] {
    if (send_->visible()) send();
  });
  target_ =
      panel_->add(label("black-20", "", {.color = ColorUtil::GREEN, .maxWidth = 120}), {84, 534});
  target_->setShrinks(true);
  target_->setTouchable(false);
  send_ = panel_->add(button(StyleManager::STYLE_BUTTON_GREEN, localText("MailWindow.send")),
                      {736, 521});
  send_->on(TRIGGERED, this, &ChatWindow::send);
  price_ = panel_->add(make<SimpleLabel>(), {620, 534});
  price_->setTouchable(false);
  closed_ = panel_->add(label("black-20", localText("system.tipNotOpen"),
                              {.color = ColorUtil::RED, .align = Align::Center, .maxWidth = 160}),
                        {730, 536});

  nameDialog_ = panel_->add(make<ChatDialogPrivateName>(), {242, 200});
  nameDialog_->on(NAME_CONFIRMED, this, &ChatWindow::find);
  nameDialog_->on(NAME_CANCELLED, this, [this] { changeScope(Country); });

  ResizeManager::add(panel_, {.anchor = Anchor::Center});
  changeScope(Country);  // the model is there now, and forgets the old lines before they are read
  NResponder::add(ApplicationCMD::GC_CHAT_MSG, this, &ChatWindow::heard);
  NResponder::add(ApplicationCMD::TEXT_LINK_ACTION, this,
                  [this](const std::string&, const std::string& name) { find(name); });
  NResponder::add(ApplicationCMD::ON_GAME_ENTER, this, &ChatWindow::beginAnew);
  CrossCountryModelLocator::getInstance().bind(&CrossCountryModelLocator::isInCrossCountryScreen,
                                               this, [this](bool isAbroad) { addTabs(isAbroad); });
}

// Abroad nobody speaks to the whole world.
void ChatWindow::addTabs(bool isAbroad) {
  const std::pair<Channel, const char*> all[] = {{Country, "4/chat_country"},
                                                 {World, "4/chat_world"},
                                                 {Private, "4/chat_private"},
                                                 {Blocked, "4/chat_blocked"}};
  channels_.clear();
  std::vector<std::string> pictures;
  for (const auto& [channel, picture] : all) {
    if (channel == World && isAbroad) continue;
    channels_.push_back(channel);
    pictures.push_back(picture);
  }
  if (tabs_) tabs_->removeFromParent();
  tabs_ = panel_->add(tabs(std::move(pictures)), {24, 16});
  markTab();
  tabs_->on(PICKED, this, &ChatWindow::picked);
  // Another tap asks for somebody else to talk to.
  tabs_->tabAt(tabOf(Private))->on(TRIGGERED, this, &ChatWindow::askName);
}

int ChatWindow::tabOf(Channel channel) const {
  const auto found = std::ranges::find(channels_, channel);
  return found == channels_.end() ? -1 : static_cast<int>(found - channels_.begin());
}

void ChatWindow::markTab() {
  if (tabs_) tabs_->setSelectedIndex(tabOf(channel_));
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
  input_->focusAtOnce();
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

void ChatWindow::leave() {
  hide(true);
  changeScope(Country);
}

void ChatWindow::picked() {
  const Channel channel = channels_[static_cast<std::size_t>(tabs_->selectedIndex())];
  if (channel != Blocked) return changeScope(channel);
  markTab();
  WindowManager::showWindow(WindowType::WINDOW_CHATBLACKLIST);
  hide(false);
}

// A search for somebody to talk to ends with the channel that it is for.
void ChatWindow::changeScope(Channel channel) {
  channel_ = channel;
  markTab();
  nameDialog_->setVisible(false);
  if (channel != Private) stopFinding();
  const bool isWorld = channel == World, isOpen = GameFuncModelLocator::instance().worldChat;
  price_->setVisible(isWorld && isOpen);
  price_->setCapital(CapitalType::TYPE_GOLD_CHARGE, PlayerModelLocator::instance().chatWorldCost);
  send_->setVisible(!isWorld || isOpen);
  closed_->setVisible(isWorld && !isOpen);
  placeField();
  fill();
}

// Between the name of whom he talks to and the price.
void ChatWindow::placeField() {
  const bool isNamed = channel_ == Private && !privateName_.empty();
  target_->setText(isNamed ? privateName_ : "");
  input_->setMargins(
      {.left = isNamed ? 24 + target_->width() : 12, .right = price_->visible() ? 108.f : 12.f});
}

void ChatWindow::fill() {
  collecting_.end();
  collected_.clear();
  lines_->clearMessage();
  std::vector<std::string> all;
  const auto& known = channel_ == World     ? chat().worldLines
                      : channel_ == Private ? chat().privateLines
                                            : chat().lines;
  for (const ChatLine& line : known) {
    all.push_back(ChatUtils::formatMessage(line));
  }
  lines_->appendMsgs(all);
  quiet_->setVisible(all.empty());
}

// What a lost link kept him from saying is the first that Up brings.
void ChatWindow::beginAnew() {
  const std::string unsaid = input_->text();
  if (!unsaid.empty() && unsaid != chat().getChatSendMessage(-1)) chat().addChatSendMessage(unsaid);
  input_->setText({});
  history_ = 0;
  changeScope(Country);
}

// Many lines may come at once: they are laid out together.
void ChatWindow::heard(const ChatLine& line) {
  if (line.fromRoleUUID == PlayerModelLocator::instance().roleUUID) unheard_.end();
  const bool isMeant = channel_ == World ? line.scope == ChatScope::WORLD || line.showForce
                                         : channel_ != Private || line.scope == ChatScope::PRIVATE;
  if (!shown_ || !isMeant) return;
  if (collected_.empty()) {
    Loop::stageClock().after(collecting_, {}, [this] { showCollected(); });
  }
  collected_.push_back(ChatUtils::formatMessage(line));
}

void ChatWindow::showCollected() {
  lines_->appendMsgs(std::exchange(collected_, {}));
  quiet_->setVisible(false);
}

void ChatWindow::askName() {
  stopFinding();
  forgetTarget();
  nameDialog_->ask();
}

// What is said until the answer would reach the person before.
void ChatWindow::forgetTarget() {
  privateName_.clear();
  placeField();
}

void ChatWindow::stopFinding() {
  search_.end();
  finding_ = false;
}

void ChatWindow::find(const std::string& name) {
  stopFinding();
  forgetTarget();
  finding_ = true;
  input_->focusAtOnce();
  Loop::clock().after(search_, LONGEST_ANSWER, [this] {
    finding_ = false;
    changeScope(Private);  // where the next line asks for a name
  });
  chat().findPlayer(search_, name, [this](const Long& id, const std::string& found) {
    if (id == Long()) {
      TipManager::bubble(localText("Chat.userIsNotExist"));
      return changeScope(Country);
    }
    stopFinding();
    privateID_ = id;
    privateName_ = found;
    changeScope(Private);
  });
}

void ChatWindow::pressed(const KeyPress& press) {
  if (press.key != Key::Up && (press.key != Key::Down || history_ >= 0)) return;
  history_ += press.key == Key::Up ? -1 : 1;
  input_->setText(chat().getChatSendMessage(history_));
}

void ChatWindow::send() {
  std::string text = input_->text();
  if (text.empty() || obeyChatCommand(text) || finding_) return;
  if (channel_ == Country) return say(text, ChatScope::COUNTRY);
  if (channel_ == World) return sayToWorld();
  if (privateName_.empty()) return askName();
  say(text, ChatScope::PRIVATE, privateName_, privateID_);
}

void ChatWindow::say(std::string text, int scope, const std::string& name, const Long& id) {
  const auto& player = PlayerModelLocator::instance();
  const bool isBlocked = scope == ChatScope::PRIVATE && chat().isInBlackList(name);
  if (!isBlocked &&
      !ChatCGMessage::CG_CHAT_MSG(0, text, name, id, player.name, player.roleUUID, scope)) {
    return;
  }
  chat().addChatSendMessage(text);
  input_->setText({});
  input_->focusAtOnce();  // the next line may follow
  history_ = 0;
  if (!isBlocked) takeBackIfRefused(text);
}

// In another channel it would reach others.
void ChatWindow::takeBackIfRefused(const std::string& text) {
  unheard_.end();
  whenRefused(unheard_, [this, text, channel = channel_] {
    if (channel_ == channel && input_->text().empty()) input_->setText(text);
  });
}

void ChatWindow::sayToWorld() {
  constexpr int GOLD = 10;
  const std::string question = StringUtil::substitute(localText("Chat.dialogChatWorld"),
                                                      PlayerModelLocator::instance().chatWorldCost);
  const auto speak = [this] { say(input_->text(), ChatScope::WORLD); };
  const auto back = [this] { show(); };
  const bool asks =
      TipManager::alert(GOLD, question, {.callBack = [=] { back(), speak(); }}, {.callBack = back});
  asks ? hide(false) : speak();
}
