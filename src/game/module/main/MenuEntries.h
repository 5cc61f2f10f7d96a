// Buttons that the server opens one by one, as tables.
#pragma once

#include "game/common/model/GameFuncModelLocator.h"
#include "game/component/common/Menu.h"

enum class Leads { Nowhere, Window, Screen, Call };

struct MenuEntry {
  int slot;
  const char* name;  // also of its picture, unless that has its own
  GameFuncModelLocator::Flag flag = nullptr;
  Leads leads = Leads::Nowhere;
  int target = 0;
  void (*call)() = nullptr;
  Menu::AfterTap afterTap = Menu::AfterTap::ShinesOn;
  const char* picture = nullptr;
};

enum class Origin { Corner, Foot };  // what stays in place when an entry is made smaller

Ptr<Menu> makeMenu(const MenuEntry& entry, float scale = 1, Menu::Opens opens = Menu::Opens::Below);
void follow(const MenuEntry& entry);
