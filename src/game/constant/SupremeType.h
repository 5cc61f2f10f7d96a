// The tournament between servers: its codes, its windows, and where its tree's 31 places stand.
#pragma once

#include "game/constant/WindowType.h"

// One place of the tree. Sides are 1 left and 2 right.
struct SupremeLayoutData {
  int positionX, positionY;  // of the head
  int positionNameLabel;     // 0 none, at a side, or 3 below
  int buttonState;           // 0 none, at a side, or 3 far below
  int prevLineState;         // the line from its two contestants: 0 none, or its side
  int prevLineWidth;
  int nextLineRound;      // the line to the winner's next place: 0 none, or its length from 1 to 3
  int nextLineDirection;  // 1 left and up, 2 left and down, 3 right and up, 4 right and down
  int headSize;
};

namespace SupremeType {

inline constexpr int GROUP_NONE = 0, GROUP_RED = 1, GROUP_BLUE = 2;

inline constexpr int DOUBLEGOLD_FREE = 0, DOUBLEGOLD_TOPPEST = -1;

inline constexpr int CHEERSSTATE_NONE = 0, CHEERSSTATE_CAN_CHEERS = 1, CHEERSSTATE_HAS_CHEERS = 2;

inline constexpr int ENTER_PANEL_BATTLE_DOUBLE = 0, ENTER_PANEL_WATCH_CHEER = 1,
                     ENTER_PANEL_SHOW_RESULT = 2, ENTER_PANEL_BATTLE_OVER = 3;

inline constexpr int SubWindow[] = {
    WindowType::WINDOW_SUPREME_REWARD,       WindowType::WINDOW_SUPREME_ZHUWEI,
    WindowType::WINDOW_SUPREME_DOUBLEREWARD, WindowType::WINDOW_SUPREME_DOUBLE_SELF,
    WindowType::WINDOW_SUPREME_RESULT,       WindowType::WINDOW_SUPREME_SCHEDULE};

// The champion first, the entrants last: place i belongs to the winner of 2i + 1 and 2i + 2.
inline constexpr SupremeLayoutData SchedulePosition[] = {
    {439, 152, 3, 3, 0, 24, 0, 0, 82}, {384, 282, 3, 1, 1, 24, 0, 0, 50},
    {525, 282, 3, 2, 2, 24, 0, 0, 50}, {288, 154, 0, 1, 1, 24, 3, 4, 50},
    {288, 410, 0, 1, 1, 24, 3, 3, 50}, {621, 154, 0, 2, 2, 24, 3, 2, 50},
    {621, 410, 0, 2, 2, 24, 3, 1, 50}, {192, 90, 0, 1, 1, 24, 2, 4, 50},
    {192, 218, 0, 1, 1, 24, 2, 3, 50}, {192, 346, 0, 1, 1, 24, 2, 4, 50},
    {192, 474, 0, 1, 1, 24, 2, 3, 50}, {717, 90, 0, 2, 2, 24, 2, 2, 50},
    {717, 218, 0, 2, 2, 24, 2, 1, 50}, {717, 346, 0, 2, 2, 24, 2, 2, 50},
    {717, 474, 0, 2, 2, 24, 2, 1, 50}, {96, 58, 1, 0, 0, 24, 1, 4, 50},
    {96, 122, 1, 0, 0, 24, 1, 3, 50},  {96, 186, 1, 0, 0, 24, 1, 4, 50},
    {96, 250, 1, 0, 0, 24, 1, 3, 50},  {96, 314, 1, 0, 0, 24, 1, 4, 50},
    {96, 378, 1, 0, 0, 24, 1, 3, 50},  {96, 442, 1, 0, 0, 24, 1, 4, 50},
    {96, 506, 1, 0, 0, 24, 1, 3, 50},  {813, 58, 2, 0, 0, 24, 1, 2, 50},
    {813, 122, 2, 0, 0, 24, 1, 1, 50}, {813, 186, 2, 0, 0, 24, 1, 2, 50},
    {813, 250, 2, 0, 0, 24, 1, 1, 50}, {813, 314, 2, 0, 0, 24, 1, 2, 50},
    {813, 378, 2, 0, 0, 24, 1, 1, 50}, {813, 442, 2, 0, 0, 24, 1, 2, 50},
    {813, 506, 2, 0, 0, 24, 1, 1, 50}};

}  // namespace SupremeType
