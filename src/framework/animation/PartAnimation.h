// Animations whose frames place a few reusable pictures instead of being whole pictures.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "platform/core/Scope.h"
#include "platform/display/Geometry.h"

struct Xml;

// One part as a frame places it: its pivot comes to (x, y).
struct PartFrameNode {
  std::string partID;
  float x = 0, y = 0, scaleX = 1, scaleY = 1, skewX = 0, skewY = 0, rotation = 0, alpha = 1;

  static PartFrameNode fromXML(const Xml& xml);
  static PartFrameNode fromNative(const std::string& partID, float alpha, const Matrix& matrix);
  Xml toXML() const;
};

struct PartFrame {
  std::vector<PartFrameNode> nodes;  // the first lies at the back
};

struct Part {
  std::string id, name, type;  // the texture's name, or how those of a movie begin
  int frameRate = 0;
  Point pivot;

  bool isMovie() const { return type == "movie"; }
  static Part fromXML(const Xml& xml);
  Xml toXML() const;
};

struct PartAnimation {
  std::string name;
  int frameRate = 12;
  std::vector<PartFrame> frames;

  int frameCount() const { return static_cast<int>(frames.size()); }
  void addFrameNode(std::size_t index, PartFrameNode node);
  void addFrameScript(int frame, std::function<void()> script) {
    scripts[frame] = std::move(script);
  }
  Xml toXML() const;

  std::map<int, std::function<void()>> scripts;
};

// All animations of a packet and their parts, read once for all who play them.
class PartAnimationQuene {
 public:
  static Ptr<PartAnimationQuene> create(const Xml& description);
  explicit PartAnimationQuene(const Xml& description);

  // None, and a log line, for one that isn't there or can't be played.
  Ptr<PartAnimation> getAnimation(const std::string& name) const;
  const Part* getPart(const std::string& partID) const;
  const Part* getPartByName(const std::string& textureName) const;

  // They take the place of what has their name or id.
  void addAnimation(const PartAnimation& animation);
  void addPart(const Part& part);
  Xml toXML() const;

 private:
  bool isPlayable(const PartAnimation& animation) const;

  std::string id_;
  std::vector<Part> parts_;
  std::map<std::string, Ptr<PartAnimation>> animations_;
};
