#include "game/module/main/MenuEntries.h"

#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/UIModelLocator.h"

void follow(const MenuEntry& entry) {
  switch (entry.leads) {
    case Leads::Window:
      return WindowManager::setCurrentWindow(entry.target);
    case Leads::Screen:
      return ScreenManager::setCurrentScreen(entry.target);
    case Leads::Call:
      return entry.call();
    case Leads::Nowhere:
      return;
  }
}

Ptr<Menu> makeMenu(const MenuEntry& entry, float scale, Menu::Opens opens) {
  const auto button = StyleManager::createButton(entry.picture ? entry.picture : entry.name);
  button->setInitScale(scale);
  button->on(TRIGGERED, button.get(), [entry] { follow(entry); });
  const auto menu = make<Menu>(button, opens);
  menu->setName(entry.name);
  UIModelLocator::addUI(entry.name, *menu);
  menu->setShineArgs(Menu::Shine::Over, entry.afterTap);
  if (!entry.flag) return menu;
  auto& functions = GameFuncModelLocator::instance();
  functions.bind(entry.flag, menu.get(), &Menu::setVisible);
  auto& extras = functions.menu(entry.flag);
  extras.bind(&MenuState::count, menu.get(), &Menu::setCount);
  extras.bind(&MenuState::shine, menu.get(), &Menu::setShowShine);
  extras.bind(&MenuState::showtip, menu.get(), &Menu::setShowtip);
  return menu;
}

Ptr<Menu> makeNamedButton(const MenuEntry& entry, float scale) {
  const auto menu = makeMenu(entry, scale);
  menu->displayButton()->setName(entry.name);
  return menu;
}
