// The opening screen: it covers the game until the login can be seen, says what is going on, and
// lets the player try again what failed.
#pragma once

#include "game/common/managers/VersionManager.h"
#include "platform/core/Sequence.h"
#include "platform/display/Container.h"

class Label;
class Movie;
class Picture;
class Button;
class TexturePacket;

class Loading : public Container {
 public:
  // `onService` runs when the list of servers is in, `onComplete` when the game can start.
  void start(const Ptr<TexturePacket>& art, std::function<void()> onComplete,
             std::function<void()> onService);

 private:
  Sequence opening();
  void showArt();
  void addRetryButton();
  void addBar();
  void place(const Ptr<Node>& node, Point offset);
  void checkUpdate();
  void update();
  void updated(VersionManager::Result result);
  void tell(int state, const std::string& key);
  void showState(int state, const std::string& message, const std::function<void()>& retry);
  void showText(const std::string& message);
  void showProgress(double part);

  Ptr<Picture> image(const std::string& name) const;
  Ptr<Movie> movie(const std::string& name, float frameRate) const;

  Ptr<TexturePacket> art_;
  std::function<void()> onComplete_, onService_, retry_;
  Ptr<Movie> circle_;
  Ptr<Button> retryButton_;
  Ptr<Container> bar_;
  Ptr<Node> barBack_, barFill_;
  Ptr<Label> text_;
  float barWidth_ = 0, barRight_ = 0;
  double progress_ = 0;
  std::string versionURL_, assetVersion_;
};
