// Scripted dialogues: somebody slides in from a side and says line after line, touch by touch.
#pragma once

#include "game/component/window/Window.h"
#include "game/net/protocol/Dialogue.h"

class GIcon;
class GLabel;
class Movie;
class TutorialGraphics;

class Talker final : public Window {
 public:
  enum class Backdrop { None, Dark };
  static constexpr int LEFT = 1;

  // One turn; `onEnd` follows its last line, but not when it is hidden before.
  void talk(Ptr<DialogueStepInfoData> turn, Call onEnd, Backdrop backdrop = Backdrop::Dark,
            int position = LEFT);
  void play(List<DialogueStepInfoData> turns, Backdrop backdrop = Backdrop::Dark);  // all of them

 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  Point place() const;
  void arrange();
  void readPictures();
  void nextLine();

  Ptr<DialogueStepInfoData> turn_;
  Call onEnd_;
  int position_ = LEFT;
  std::size_t line_ = 0;  // from 1; 0 before the first
  std::map<std::size_t, std::string> pictures_;
  Ptr<TutorialGraphics> picture_;
  Ptr<Node> dark_;
  Ptr<Container> speaker_;
  Ptr<GIcon> body_;
  Ptr<GLabel> words_;
  Ptr<Movie> next_;
};
