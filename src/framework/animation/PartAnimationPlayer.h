// Plays the part animations of one packet. Each part is one object, placed anew by every frame.
#pragma once

#include "framework/animation/PartAnimation.h"
#include "platform/display/Atlas.h"
#include "platform/display/Container.h"

class PartAnimationPlayer : public Container {
 public:
  PartAnimationPlayer(Ptr<Atlas> atlas, const Xml& animationXML);
  void changeCloth(Ptr<Atlas> atlas, const Xml& animationXML);

  // 0 passes play for ever, and `onComplete` then runs after each. None for an unknown name.
  Ptr<PartAnimation> playAnimation(const std::string& name, int loopCount = 0, bool reset = false,
                                   std::function<void()> onComplete = nullptr,
                                   std::function<void(double)> onProgress = nullptr);
  enum class Movies { GoOn, Stop };
  void play();  // from the start
  void pause(Movies movies = Movies::GoOn);
  void stop(Movies movies = Movies::GoOn);  // and back to the start

  Ptr<Node> getPart(const std::string& partID);
  Ptr<Node> getPartByName(const std::string& textureName);
  void exchangePart(const std::string& partID, Ptr<Node> shown);

  int currentFrame() const { return frame_; }
  void setCurrentFrame(int frame);
  int totalFrames() const { return animation_ ? animation_->frameCount() : -1; }

  void advance(Time passed) override;

 protected:
  virtual Ptr<Node> makePart(const Part& part, const Atlas& atlas) const;

 private:
  void placeParts();
  void endPass();

  Ptr<Atlas> atlas_;
  Ptr<PartAnimationQuene> quene_;
  Ptr<PartAnimation> animation_;
  std::map<std::string, Ptr<Node>> parts_;
  std::function<void()> onComplete_;
  std::function<void(double)> onProgress_;
  int frame_ = 0, loopCount_ = 0, loopIndex_ = 1;
  Time elapsed_{};
};
