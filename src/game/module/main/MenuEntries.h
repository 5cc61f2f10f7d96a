// Buttons that the server opens one by one, as tables.
#pragma once

#include "game/common/model/GameFuncModelLocator.h"
#include "game/component/common/Menu.h"
#include "game/constant/UINameType.h"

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

Ptr<Menu> makeMenu(const MenuEntry& entry, float scale = 1, Menu::Opens opens = Menu::Opens::Below);
// The name belongs to its button alone, without what shines on it.
Ptr<Menu> makeNamedButton(const MenuEntry& entry, float scale = 1);
void follow(const MenuEntry& entry);
