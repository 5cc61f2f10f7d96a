// The parts of the display that stay above every screen: the player's header, menus, tips.
#pragma once

#include "game/common/managers/ResizeManager.h"

struct WebPageOpening;

namespace UIFaceType {
inline constexpr int HEADER = 1;
inline constexpr int MAINMENU = 2;
inline constexpr int BOTTOM = 3;
inline constexpr int CHATTIP = 4;
inline constexpr int BUILD_TRAIN_LIST = 5;
inline constexpr int SOLDIER_LIST = 6;
inline constexpr int TOP_CONTAINER = 7;
inline constexpr int ANNOUNCE = 8;
inline constexpr int QUESTTIP = 9;
inline constexpr int TRDock = 10;
inline constexpr int TOP_MENU = 11;
inline constexpr int ACTIVITY_TIP = 12;
inline constexpr int RIGHT_BOTTOM_MENU = 13;
inline constexpr int LEFT_BOTTOM_MENU = 14;
inline constexpr int EVENT_TIP_ICON = 15;
inline constexpr int KAKAO_BOTTOM_MENU = 16;
}  // namespace UIFaceType

class UIFaceManager {
 public:
  enum class Follows { Others, Nobody };  // Nobody: `show` and `hide` leave it alone

  static void addUIElement(int id, const Ptr<Node>& part, Placement placement = {Anchor::TopLeft},
                           Follows follows = Follows::Others);  // the first holds
  static Ptr<Node> getUIElement(int id);
  static void setVisible(int id, bool visible);

  static void show();
  static void hide();
  static bool isOpen() { return open_; }

  static bool chatAvailable() { return chatAvailable_; }
  static void setChatAvailable(bool available);  // whether the screen has a chat
  static inline bool chatOpening = true;         // false while the main menu is unfolded

  static void reset();  // at the return to the login
  static void showWebPage(const WebPageOpening& page);

 private:
  static void setAllVisible(bool visible);
  static inline bool open_ = false, chatAvailable_ = false;
};
