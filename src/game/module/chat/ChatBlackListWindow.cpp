/*
 * Edits the player's black list in two columns, the names that talked recently and the blocked
 * ones, with a field to block a typed name. Buttons and confirm change the lists in
 * ChatModelLocator, not the columns. The bindings made in onOpen then bring the columns in line
 * through follow. onClose ends the bindings and a pending search, empties the columns and asks for
 * the chat again.
 */
#include "game/module/chat/ChatBlackListWindow.h"

#include "framework/bus/NResponder.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/ChatModelLocator.h"
#include "game/component/NativeText.h"
#include "game/component/common/Field.h"
#include "game/component/common/Panels.h"
#include "game/constant/ApplicationCMD.h"

namespace {

constexpr int WIDEST_NAME = 10;  // Chinese characters count twice

ChatModelLocator& chat() { return ChatModelLocator::instance(); }

// Row by row, so that the others keep their ticks. New names are the last.
void follow(Collection<std::string>& shown, const ChatModelLocator::Names& names) {
  // With a, b, c shown and a, c, d wanted, b is removed, c keeps its row and d is added at the
  // end. Names are matched in order, so one that has moved is taken out and added anew, without
  // its tick.
  int row = 0;
  for (const auto& name : names) {
    while (row < shown.size() && shown.at(row) != name) shown.remove(row);
    if (row == shown.size()) shown.add(name);
    ++row;
  }
  while (shown.size() > row) shown.remove(row);
}

}  // namespace

void ChatBlackRender::initialize() {
  GListItemRenderer::initialize();
  dressAsItem(*this, {330, 52});
  add(image("check_up"), {10, 9});
  check_ = add(image("check_selected"), {10, 9});
  check_->setVisible(false);
  name_ = add(label("black-22", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 260}), {58, 13});
  name_->setShrinks(true);
}

void ChatBlackRender::setSelected(bool selected) {
  GListItemRenderer::setSelected(selected);
  // The mark exists only after initialize, so an earlier call passes it by.
  if (check_) check_->setVisible(selected);
}

void ChatBlackRender::show(const std::string* name) { name_->setText(name ? *name : ""); }

ChatBlackListWindow::ChatBlackListWindow() : Dialog(localText("Chat.playerBlackList"), 825, 504) {}

void ChatBlackListWindow::initialize() {
  Dialog::initialize();
  input_ = add(framed(make<NativeText>(), {360, 48}), {36, 66});
  input_->setFormat(StyleManager::getTextStyle("black-22"));
  input_->setPrompt(localText("Chat.inputBlackListName"));
  input_->on(CHANGED, this, [this] {
    // Cut at each change with nothing appended, so that 10 Latin letters or 5 Chinese characters
    // remain.
    input_->setText(StringUtil::getCutString(input_->text(), WIDEST_NAME, ""));
  });
  const auto confirm =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("common.confirm")), {449, 66});
  confirm->on(TRIGGERED, this, &ChatBlackListWindow::confirm);
  enterPresses(confirm, {input_});
  add(button(StyleManager::STYLE_BUTTON_YELLOW, localText("Chat.btnReset")), {615, 66})
      ->on(TRIGGERED, this, [this] { input_->setText({}); });
  recent_ = addColumn("Chat.playerRecently", "Chat.nobodyTalks", 36);
  blocked_ = addColumn("Chat.playerBlackList", "Chat.nobodyBlocked", 428);
  addMove("Chat.btnAdd", 140, recent_, &ChatModelLocator::addBlackList);
  addMove("Chat.btnRemove", 532, blocked_, &ChatModelLocator::removeBlackList);
}

ChatBlackListWindow::Column ChatBlackListWindow::addColumn(const char* title, const char* nobody,
                                                           float x) {
  heading(*this, title, {x, 122}, 360);
  add(image("windowBox2", {360, 244}), {x, 162});
  const LabelLook look{.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = 320};
  const Column made{add(list<ChatBlackRender>({330, 214}, vertical(2)), {x + 15, 177}),
                    add(label("black-20", localText(nobody), look), {x + 20, 270})};
  // Several names can be ticked, and one press of the button below moves them all.
  made.list->setSelects(ListView::Selects::Several);
  return made;
}

void ChatBlackListWindow::addMove(const char* key, float x, const Column& from, Move move) {
  // The list is captured as a Ptr of its own, so the handler doesn't depend on the reference from
  // once this method has returned.
  add(button(StyleManager::STYLE_BUTTON_GREEN, localText(key)), {x, 414})
      ->on(TRIGGERED, this, [=, this, list = from.list] {
        (chat().*move)(list->allSelected());
        // -1 takes away the ticks in both columns, also in the one that nothing was moved from. It
        // must follow the move, which reads them.
        recent_.list->setSelectedIndex(-1);
        blocked_.list->setSelectedIndex(-1);
      });
}

void ChatBlackListWindow::onOpen() {
  input_->setText({});
  input_->focusAtOnce();
  for (const auto& [column, names] : {std::pair(recent_, &ChatModelLocator::chatPlayerList),
                                      {blocked_, &ChatModelLocator::blackList}}) {
    // The first fill starts without ticks. Later changes go through follow instead, because
    // another fill would lose the ticks set while the window is open.
    column.list->fill(chat().*names, Select::None);
    chat().bind(names, this, [column, names] {
      follow(column.list->all(), chat().*names);
      column.nobody->setVisible((chat().*names).empty());
    });
  }
}

void ChatBlackListWindow::onClose() {
  // The bindings end before the columns are emptied, so that a change in the model no longer
  // reaches a closed window.
  chat().unbind(this);
  // An answer that comes after closing must not block anyone.
  search_.end();
  recent_.list->reset();
  blocked_.list->reset();
  // The first true asks for the chat to be shown. The second matters only when it is hidden.
  NResponder::dispatch(ApplicationCMD::CHAT_SWITCH, true, true);
}

// The name as the server writes it counts, and the first of two answers.
void ChatBlackListWindow::confirm() {
  const std::string name = input_->text();
  if (name.empty()) return;
  // The name was copied above, so the field can be emptied for the next one while the search still
  // runs.
  input_->setText({});
  chat().findPlayer(search_, name, [this](const Long& id, const std::string& found) {
    search_.end();
    // A default id means that there is no such player, and nothing is added.
    if (id == Long()) return TipManager::bubble(localText("Chat.userIsNotExist"));
    chat().addBlackList({found});
  });
}
