// Plays the real game from a short script, without a display and as fast as the machine allows.
//
//   city                    a new player comes from the login into the city, past the tutorial;
//                           with a number to that quest, so all that comes before it is open; 0
//                           is behind all but those of the contests
//   until text "木材|wood"  one of these texts; also: words KEY (in the language that is played),
//                           screen 4, window 2301, ui NAME, seen NAME (not hidden either), game
//                           over, each with "no" before it for the opposite
//   still window 2301       the same, right now
//   tap ui btn_quest        also: text, words, or a point such as 480 320
//   drag 480 320 200 320    from one point to another
//   wheel 480 320 3         the mouse's, there, by three notches down; -3 is up
//   point 480 320           the mouse rests there
//   open 5004               a window to which nothing leads yet
//   type "liubei"           into the field that has the focus; "[许昌|Xuchang]" is one of both, as
//                           the language asks
//   key enter               for that field, too; see KEYS
//   wait 2s                 of the game's time; what was asked is answered within 250ms
//   tour 1000 8999          opens all screens and windows with these ids, see Tour
//   size 1600 720           the window's, in pixels
//   sizes 1000 8999         the windows with these ids keep their places in it, see Sizes
//   shot city               city.png in the folder for pictures
//   server drop             a command for the local server, as soon as it can be done
//   done CG_X               since the last such line the server has carried out this request, and
//                           not refused it; CG_CONFIRM_CONSUME is whatever is paid for
//   doing, news, meet       a table of things that meet each other, see Meetings
//   same                    the player has what the server keeps for him, see Account
//   kit ID CODE LEVEL       what a vendor's kit says unasked, such as OnLogout ""
//   back, leave, return     the device's key, and going to the background and back
//   other tap 480 320       a second player does the line, in a game of his own; his pictures are
//                           in the folder "other"
//   other again             he closes his game and starts it anew
//
// Lines at the beginning that tools/scripts reads:
//
//   # options: --device=android      starts the game so
//   # service: hasfb=1               changes the script's copy of the service list
//
// A line that can't be done ends the script, with a picture of what is there instead.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "Echo.h"
#include "Meetings.h"
#include "platform/core/Clock.h"
#include "platform/display/Node.h"

class OtherGame;

class Player {
 public:
  using Words = std::vector<std::string>;

  Player(std::string pictures, int controlPort, Words otherGame);
  ~Player();

  bool play(const std::string& script);  // the lines of a file
  bool run(const std::string& line);
  void shoot(const std::string& name) const;
  std::string askServer(const std::string& command) const;  // its answer, as JSON

 private:
  struct Commands;

  void setRealm() const;
  bool until(const Words& words);
  bool isThere(const Words& words) const;
  bool tap(const Words& words);

  std::string pictures_;
  int controlPort_;
  Words otherGame_;  // the command that starts it
  std::unique_ptr<OtherGame> other_;
  Echo echo_;
  Meetings meetings_;
  Scope life_;
  bool isOver_ = false;  // the player has left the game
};

// The topmost visible label that holds a text, or one of several: "木材|wood".
Ptr<Node> findText(const std::string& texts);
