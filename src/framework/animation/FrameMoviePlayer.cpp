#include "framework/animation/FrameMoviePlayer.h"

#include "framework/logger/Log.h"
#include "platform/data/Xml.h"

FrameMoviePlayer::FrameMoviePlayer(Textures textures, const Xml& animationXML,
                                   std::string defaultAnimation)
    : default_(std::move(defaultAnimation)) {
  const Xml* all = animationXML.child("Animations");
  if (!all) return;
  for (const Xml* movie : all->all("Animation")) {
    const auto number = [&](const char* key) {
      return static_cast<float>(integerOf(movie->attribute(key)));
    };
    addMovie(textures, movie->attribute("name"), number("frameRate"),
             {number("pivotX"), number("pivotY")});
  }
}

FrameMoviePlayer::FrameMoviePlayer(Textures textures, const std::vector<std::string>& names,
                                   std::string defaultAnimation, float frameRate)
    : default_(std::move(defaultAnimation)) {
  for (const std::string& name : names) addMovie(textures, name, frameRate, {});
}

void FrameMoviePlayer::initialize() {
  if (!default_.empty()) playAnimation(default_);
}

void FrameMoviePlayer::addMovie(const Textures& textures, const std::string& name, float frameRate,
                                Point pivot) {
  const auto frames = textures(name);
  if (frames.empty() || frameRate <= 0) return Log::error(this, "a movie without frames: " + name);
  const auto movie = make<FrameMovie>(frames, frameRate);
  movie->setPivot(pivot);
  movies_[name] = movie;
}

Ptr<FrameMovie> FrameMoviePlayer::playAnimation(const std::string& name, int loopTimes, bool reset,
                                                std::function<void()> onComplete,
                                                std::function<void(double)> onProgress) {
  const auto found = movies_.find(name);
  if (found == movies_.end()) {
    Log::error(this, "找不到对应动作集合:" + name);
    return nullptr;
  }
  const auto movie = found->second;
  if (current_ != name) {
    removeAll();
    current_ = name;
    add(movie);
  }
  movie->playLoop(loopTimes, reset, std::move(onComplete), std::move(onProgress));
  return movie;
}

void FrameMoviePlayer::setPaused(bool paused) {
  const auto movie = movies_.find(current_);
  if (movie == movies_.end()) return;
  paused ? movie->second->pause() : movie->second->play();
}
