#include "game/component/common/Field.h"

#include "game/common/managers/StyleManager.h"

void putIntoFrame(TextInput& field, Point size, const FieldLook& look) {
  field.setFrame(image(look.frame, size, look.grid), size, look.margins);
}

void enterPresses(const Ptr<Button>& button, const std::vector<Ptr<TextInput>>& fields) {
  for (const auto& field : fields) field->on(ENTERED, button.get(), &Button::tap);
}
