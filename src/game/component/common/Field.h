// Fields to type into. The frame belongs to the field: a touch anywhere on it begins to type.
//
//   name_ = add(framed(make<TextInput>(), {360, 48}), {36, 66});
//   name_->setFormat(StyleManager::getTextStyle("black-22"));
//   const auto confirm = add(button(…));
//   enterPresses(confirm, {name_});
#pragma once

#include "platform/control/Button.h"
#include "platform/text/TextInput.h"

struct FieldLook {
  const char* frame = "itemBox";
  Rect grid = {3, 3, 72, 72};
  Margins margins = {12, 0, 12, 0};
};

void putIntoFrame(TextInput& field, Point size, const FieldLook& look);

template <typename Kind>
Ptr<Kind> framed(Ptr<Kind> field, Point size, const FieldLook& look = {}) {
  putIntoFrame(*field, size, look);
  return field;
}

// Enter in any of these fields is a tap on that button.
void enterPresses(const Ptr<Button>& button, const std::vector<Ptr<TextInput>>& fields);
