#include "game/component/common/MenuEntries.h"

#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/UIModelLocator.h"

namespace {

void follow(const Leads& leads) {
  switch (leads.to) {
    case Leads::To::Window:
      return WindowManager::setCurrentWindow(leads.id);
    case Leads::To::Screen:
      return ScreenManager::setCurrentScreen(leads.id);
    case Leads::To::Call:
      return leads.function();
    case Leads::To::Nowhere:
      return;
  }
}

}  // namespace

Ptr<Menu> makeMenu(const MenuEntry& entry, const MenuLook& look) {
  const auto button = StyleManager::createButton(entry.picture ? entry.picture : entry.name);
  button->setInitScale(look.scale);
  button->on(TRIGGERED, button.get(), [leads = entry.leads] { follow(leads); });
  const auto menu = make<Menu>(button, look.opens);
  if (look.named == Named::Button) button->setName(entry.name);
  if (look.named == Named::Menu) {
    menu->setName(entry.name);
    UIModelLocator::addUI(entry.name, *menu);
  }
  menu->setShineArgs(Menu::Shine::Under, entry.afterTap);
  if (!entry.flag) return menu;
  auto& functions = GameFuncModelLocator::instance();
  functions.bind(entry.flag, menu.get(), &Menu::setVisible);
  auto& extras = functions.menu(entry.flag);
  extras.bind(&MenuState::count, menu.get(), &Menu::setCount);
  extras.bind(&MenuState::shine, menu.get(), &Menu::setShowShine);
  extras.bind(&MenuState::showtip, menu.get(), &Menu::setShowtip);
  return menu;
}
