// Plays the real game from a short script, without a display and as fast as the machine allows.
//
//   until text "进入游戏"   a text; also: words KEY (in the language that is played), screen 4,
//                           window 2301, ui NAME, each with "no" before it for the opposite
//   tap ui btn_quest        also: text, words, or a point such as 480 320
//   type "liubei"           into the field that has the focus
//   wait 2s                 of the game's time
//   tour 1000 8999          opens all screens and windows with these ids, see Tour
//   shot city               city.png in the folder for pictures
//   server drop             a command for the local server
//   back, leave, return     the device's key, and going to the background and back
//
// A line "# options: --device=android" starts the game so, see tools/scripts.
// A line that can't be done ends the script, with a picture of what is there instead.
#pragma once

#include <string>
#include <vector>

#include "platform/core/Clock.h"
#include "platform/display/Node.h"

class Player {
 public:
  explicit Player(std::string pictures, int controlPort = 8702)
      : pictures_(std::move(pictures)), controlPort_(controlPort) {}

  bool play(const std::string& script);  // the lines of a file
  bool run(const std::string& line);
  void shoot(const std::string& name) const;
  std::string askServer(const std::string& command) const;  // its answer, as JSON

 private:
  bool until(const std::vector<std::string>& words);
  bool isThere(const std::vector<std::string>& words) const;
  bool tap(const std::vector<std::string>& words);
  bool tellServer(const std::string& command) const;

  std::string pictures_;
  int controlPort_;
};

// The topmost visible label that holds a text.
Ptr<Node> findText(const std::string& text);
