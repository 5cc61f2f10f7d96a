#include "game/module/world/TokenMenus.h"

#include "game/component/common/MenuEntries.h"
#include "game/constant/WindowType.h"

void TokenMenus::initialize() {
  using namespace UINameType;
  using Functions = GameFuncModelLocator;
  constexpr MenuEntry TOKENS[] = {
      {0, BUTTON_OFFICAL, &Functions::officalToken, Leads::window(WindowType::WINDOW_OFFICALTOKEN)},
      {1, BUTTON_PERSONTOKEN, &Functions::crossPersonalToken,
       Leads::window(WindowType::WINDOW_PERSONTOKEN)}};
  const auto group = add(make<MenuGroup>(84.f));
  for (const MenuEntry& entry : TOKENS) {
    group->addMenu(entry.slot, makeMenu(entry, {.named = Named::Another}));
  }
}
