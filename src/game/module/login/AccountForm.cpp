#include "game/module/login/AccountForm.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ServiceManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/component/common/Field.h"
#include "platform/data/Text.h"

namespace {
constexpr float PITCH = 70;
}

std::string loginText(const std::string& key) { return localText("login." + key); }

void refuse(const std::string& text, Node* over) {
  const auto target = over ? std::static_pointer_cast<Node>(over->shared_from_this()) : nullptr;
  TipManager::bubble(text, target, {.size = 25});
}

bool fits(const std::string& text, const std::string& patternKey) {
  const std::string pattern = ServiceManager::getGlobalValueByName(patternKey);
  return !pattern.empty() && matches(pattern, text);
}

std::string AccountForm::Row::trimmedText() const { return std::string(trimmed(input->text())); }

void AccountForm::Row::mark(bool good) const {
  if (!flag) return;
  flag->setTexture(StyleManager::texture(good ? "name_available" : "name_error"));
}

void AccountForm::Row::clear() const {
  input->setText("");
  if (flag) flag->setTexture(nullptr);
}

AccountForm::Row AccountForm::addRow(const std::string& labelKey, Shows shows) {
  const float y = std::exchange(next_, next_ + PITCH);
  add(label("black-22", loginText(labelKey), {.align = Align::Right, .maxWidth = 150}),
      {-20, y + 15});
  Row row{add(field(shows), {145, y}), nullptr};
  fields_.push_back(row.input);
  if (marks_ == Marks::None) return row;
  add(image("dl-xinghao"), {512, y + 12});
  row.flag = add(make<Picture>(), {540, y + 12});
  return row;
}

Ptr<TextInput> AccountForm::field(Shows shows, Align align) {
  const auto made =
      framed(make<TextInput>(), {360, 58},
             {.frame = "dl-shurukuang", .grid = {}, .margins = {.left = 20, .right = 20}});
  made->setFormat({.font = "Arial", .size = 20, .color = rgb(0xffffff), .align = align});
  made->setPassword(shows == Shows::Dots);
  // What an input method made can't be seen as dots, nor typed again into such a field.
  if (shows != Shows::Text) made->setAllowed(" -~");
  return made;
}

void AccountForm::setButton(const Ptr<Button>& button) { enterPresses(button, fields_); }

std::vector<Ptr<TextInput>> AccountForm::editable() const {
  auto found = fields_;
  std::erase_if(found, [](const auto& field) { return !field->isEditable(); });
  return found;
}

void AccountForm::focusFirst() {
  if (const auto all = editable(); !all.empty()) all.front()->focusAtOnce();
}

bool AccountForm::isBlank() const {
  return std::ranges::all_of(editable(), [](const auto& field) { return field->text().empty(); });
}

bool AccountForm::passes(std::initializer_list<Check> checks, Focus focus) const {
  for (const Check& check : checks) {
    if (!check.wrong) continue;
    refuse(check.bubble, parent());
    check.row->mark(false);
    if (focus == Focus::ToRow) check.row->input->focus();
    return false;
  }
  return true;
}
