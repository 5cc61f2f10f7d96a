// Buttons that the server opens one by one, as tables.
//
//   constexpr MenuEntry ORDERS[] = {
//       {0, BUTTON_TRIBE, &Functions::tribeWar, Leads::window(WindowType::WINDOW_WAR)}};
//   for (const MenuEntry& entry : ORDERS) group->addMenu(entry.slot, makeMenu(entry));
#pragma once

#include "game/common/model/GameFuncModelLocator.h"
#include "game/component/common/Menu.h"
#include "game/constant/UINameType.h"
#include "game/constant/WindowType.h"

// Where a tap leads.
struct Leads {
  enum class To { Nowhere, Window, Screen, Call } to = To::Nowhere;
  int id = 0;
  void (*function)() = nullptr;

  static constexpr Leads window(int id) { return {To::Window, id}; }
  static constexpr Leads screen(int id) { return {To::Screen, id}; }
  static constexpr Leads call(void (*function)()) { return {To::Call, 0, function}; }
};

struct MenuEntry {
  int slot;
  const char* name;  // also of its picture, unless that has its own
  GameFuncModelLocator::Flag flag = nullptr;
  Leads leads = {};
  Menu::AfterTap afterTap = Menu::AfterTap::ShinesOn;
  const char* picture = nullptr;
};

// What tutorials and scripts find under the entry's name: the menu, its button without what shines
// on it, or another one that has the name already.
enum class Named { Menu, Button, Another };

struct MenuLook {
  float scale = 1;
  Menu::Opens opens = Menu::Opens::Below;
  Named named = Named::Menu;
};
Ptr<Menu> makeMenu(const MenuEntry& entry, const MenuLook& look = {});
