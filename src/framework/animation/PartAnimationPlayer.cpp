#include "framework/animation/PartAnimationPlayer.h"

#include "framework/animation/FrameMovie.h"

namespace {
constexpr Time LONGEST_STEP = 33300us;  // a slow display slows the animation down, it skips nothing
}

PartAnimationPlayer::PartAnimationPlayer(Ptr<Atlas> atlas, const Xml& animationXML)
    : atlas_(std::move(atlas)), quene_(PartAnimationQuene::create(animationXML)) {}

void PartAnimationPlayer::changeCloth(Ptr<Atlas> atlas, const Xml& animationXML) {
  removeAll();
  parts_.clear();
  animation_ = nullptr;
  atlas_ = std::move(atlas);
  quene_ = PartAnimationQuene::create(animationXML);
}

Ptr<PartAnimation> PartAnimationPlayer::playAnimation(const std::string& name, int loopCount,
                                                      bool reset, std::function<void()> onComplete,
                                                      std::function<void(double)> onProgress) {
  animation_ = atlas_ ? quene_->getAnimation(name) : nullptr;
  if (!animation_) return nullptr;
  loopCount_ = loopCount;
  loopIndex_ = 1;
  onComplete_ = std::move(onComplete);
  onProgress_ = std::move(onProgress);
  elapsed_ = {};
  for (const PartFrame& frame : animation_->frames) {
    for (const PartFrameNode& node : frame.nodes) getPart(node.partID);
  }
  if (reset) setCurrentFrame(0);
  play();
  return animation_;
}

void PartAnimationPlayer::play() {
  if (!animation_) return;
  for (const auto& child : children()) {
    if (const auto movie = std::dynamic_pointer_cast<Movie>(child)) movie->play();
  }
  setCurrentFrame(0);
  setAnimated(totalFrames() > 1);
}

void PartAnimationPlayer::pause(Movies movies) {
  setAnimated(false);
  if (movies == Movies::GoOn) return;
  for (const auto& child : children()) {
    if (const auto movie = std::dynamic_pointer_cast<Movie>(child)) movie->stop();
  }
}

void PartAnimationPlayer::stop(Movies movies) {
  setCurrentFrame(0);
  pause(movies);
}

Ptr<Node> PartAnimationPlayer::makePart(const Part& part, const Atlas& atlas) const {
  const Ptr<Picture> made = part.isMovie() ? make<FrameMovie>(atlas.textures(part.name),
                                                              static_cast<float>(part.frameRate))
                                           : make<Picture>(atlas.texture(part.name));
  made->setName(part.name);
  made->setPivot(part.pivot);
  return made;
}

Ptr<Node> PartAnimationPlayer::getPart(const std::string& partID) {
  auto& known = parts_[partID];
  const Part* part = quene_->getPart(partID);
  if (!known && part) known = makePart(*part, *atlas_);
  return known;
}

Ptr<Node> PartAnimationPlayer::getPartByName(const std::string& textureName) {
  const Part* part = quene_->getPartByName(textureName);
  return part ? getPart(part->id) : nullptr;
}

void PartAnimationPlayer::exchangePart(const std::string& partID, Ptr<Node> shown) {
  parts_[partID] = std::move(shown);
  if (animation_) placeParts();
}

void PartAnimationPlayer::placeParts() {
  const auto animation = animation_;
  const auto& nodes = animation->frames[static_cast<std::size_t>(frame_)].nodes;
  for (const PartFrameNode& node : nodes) {
    const auto part = add(getPart(node.partID));  // one that is here already moves to the top
    part->setPosition({node.x, node.y});
    part->setScaleX(node.scaleX);
    part->setScaleY(node.scaleY);
    part->setSkew({node.skewX, node.skewY});
    part->setAlpha(node.alpha);
  }
  while (children().size() > nodes.size()) remove(children().front());
}

void PartAnimationPlayer::setCurrentFrame(int frame) {
  if (!animation_ || frame < 0 || frame >= totalFrames()) return;
  const auto self = shared_from_this();
  const auto animation = animation_;
  frame_ = frame;
  placeParts();
  if (const auto script = animation->scripts.find(frame); script != animation->scripts.end()) {
    const auto call = script->second;
    call();
  }
  const auto progress = onProgress_;  // it may start another play
  if (loopCount_ != 0 && progress) {
    progress(static_cast<double>(loopIndex_) / loopCount_ * frame / animation->frameCount());
  }
}

void PartAnimationPlayer::advance(Time passed) {
  if (!animation_) return;
  const Time length{1000000 / animation_->frameRate};
  elapsed_ += std::min(passed, LONGEST_STEP);
  if (elapsed_ <= length) return;
  elapsed_ -= length;
  frame_ == totalFrames() - 1 ? endPass() : setCurrentFrame(frame_ + 1);
}

void PartAnimationPlayer::endPass() {
  const auto complete = onComplete_;
  if (loopCount_ != 0 && ++loopIndex_ > loopCount_) {
    pause();
  } else {
    setCurrentFrame(0);
    if (loopCount_ != 0) return;
  }
  if (complete) complete();
}
