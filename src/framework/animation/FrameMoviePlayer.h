// Several movies by their names, of which one is seen.
#pragma once

#include "framework/animation/FrameMovie.h"
#include "platform/display/Container.h"

struct Xml;

class FrameMoviePlayer : public Container {
 public:
  // Whatever gives the textures whose names begin alike: an atlas, or a pack.
  using Textures = std::function<std::vector<Ptr<const Texture>>(const std::string& prefix)>;

  // By a packet's description, or by names. The default one plays from the start.
  FrameMoviePlayer(Textures textures, const Xml& animationXML, std::string defaultAnimation = {});
  FrameMoviePlayer(Textures textures, const std::vector<std::string>& names,
                   std::string defaultAnimation = {}, float frameRate = 12);

  bool hasAnimation(const std::string& name) const { return movies_.contains(name); }
  const std::string& currentAnimation() const { return current_; }

  // Without a reset it goes on where it was left. None, and a log line, for an unknown name.
  Ptr<FrameMovie> playAnimation(const std::string& name, int loopTimes = 0, bool reset = false,
                                std::function<void()> onComplete = nullptr,
                                std::function<void(double)> onProgress = nullptr);
  void setPaused(bool paused);

 protected:
  void initialize() override;

 private:
  void addMovie(const Textures& textures, const std::string& name, float frameRate, Point pivot);

  std::map<std::string, Ptr<FrameMovie>> movies_;
  std::string default_, current_;
};
