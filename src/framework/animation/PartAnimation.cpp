#include "framework/animation/PartAnimation.h"

#include <cmath>
#include <numbers>

#include "framework/logger/Log.h"
#include "platform/data/Numbers.h"
#include "platform/data/Xml.h"

namespace {

struct Field {
  const char* key;
  float PartFrameNode::*value;
  int decimals;
};

constexpr Field FIELDS[] = {
    {"x", &PartFrameNode::x, 2},
    {"y", &PartFrameNode::y, 2},
    {"scaleX", &PartFrameNode::scaleX, 3},
    {"scaleY", &PartFrameNode::scaleY, 3},
    {"skewX", &PartFrameNode::skewX, 3},
    {"skewY", &PartFrameNode::skewY, 3},
    {"rotation", &PartFrameNode::rotation, 3},
    {"alpha", &PartFrameNode::alpha, 2},
};

std::string fixed(float value, int decimals) {
  char text[32];
  std::snprintf(text, sizeof text, "%.*f", decimals, static_cast<double>(value));
  return text;
}

Xml element(const std::string& name) { return {name, {}, {}, {}}; }

const std::vector<const Xml*> listed(const Xml& parent, const char* list, const char* entry) {
  const Xml* found = parent.child(list);
  return found ? found->all(entry) : std::vector<const Xml*>();
}

}  // namespace

PartFrameNode PartFrameNode::fromXML(const Xml& xml) {
  PartFrameNode node;
  node.partID = xml.attribute("id");
  for (const Field& field : FIELDS) {
    const auto* text = xml.find(field.key);
    const auto value = text ? static_cast<float>(realOf(*text)) : node.*field.value;
    if (std::isfinite(value)) node.*field.value = value;
  }
  return node;
}

PartFrameNode PartFrameNode::fromNative(const std::string& partID, float alpha, const Matrix& m) {
  PartFrameNode node{partID, m.origin.x, m.origin.y};
  node.alpha = alpha;
  node.scaleX = std::hypot(m.across.x, m.across.y);
  node.scaleY = std::hypot(m.down.x, m.down.y);
  node.skewX = std::atan2(m.down.y, m.down.x) - std::numbers::pi_v<float> / 2;
  node.skewY = std::atan2(m.across.y, m.across.x);
  const float degrees = std::atan2(m.across.x, m.across.y) * 180 / std::numbers::pi_v<float> - 90;
  node.rotation = degrees - 360 * std::floor((degrees + 180) / 360);
  return node;
}

Xml PartFrameNode::toXML() const {
  Xml xml = element("Part");
  xml.attributes.push_back({"id", partID});
  const PartFrameNode usual;
  for (const Field& field : FIELDS) {
    const std::string text = fixed(this->*field.value, field.decimals);
    if (text != fixed(usual.*field.value, field.decimals))
      xml.attributes.push_back({field.key, text});
  }
  return xml;
}

Part Part::fromXML(const Xml& xml) {
  const auto number = [&](const char* key) { return integerOf(xml.attribute(key)); };
  return {xml.attribute("id"),
          xml.attribute("textureName"),
          xml.attribute("type"),
          number("frameRate"),
          {static_cast<float>(number("pivotX")), static_cast<float>(number("pivotY"))}};
}

Xml Part::toXML() const {
  Xml xml = element("Part");
  xml.attributes = {{"id", id},
                    {"textureName", name},
                    {"type", type},
                    {"pivotX", textOf(static_cast<int>(pivot.x))},
                    {"pivotY", textOf(static_cast<int>(pivot.y))}};
  if (isMovie()) xml.attributes.push_back({"frameRate", textOf(frameRate)});
  return xml;
}

void PartAnimation::addFrameNode(std::size_t index, PartFrameNode node) {
  if (frames.size() <= index) frames.resize(index + 1);
  if (!node.partID.empty()) frames[index].nodes.push_back(std::move(node));
}

Xml PartAnimation::toXML() const {
  Xml xml = element("Animation");
  xml.attributes = {
      {"name", name}, {"frameCount", textOf(frameCount())}, {"frameRate", textOf(frameRate)}};
  for (std::size_t i = 0; i < frames.size(); ++i) {
    Xml frame = element("Frame");
    frame.attributes.push_back({"index", textOf(static_cast<int>(i))});
    for (const auto& node : frames[i].nodes) frame.children.push_back(node.toXML());
    xml.children.push_back(std::move(frame));
  }
  return xml;
}

Ptr<PartAnimationQuene> PartAnimationQuene::create(const Xml& description) {
  static auto& known = *new std::map<std::string, std::weak_ptr<PartAnimationQuene>>;
  const std::string id = description.attribute("id");
  if (id.empty()) return std::make_shared<PartAnimationQuene>(description);
  auto& shared = known[id];
  auto quene = shared.lock();
  if (!quene) shared = quene = std::make_shared<PartAnimationQuene>(description);
  return quene;
}

PartAnimationQuene::PartAnimationQuene(const Xml& description) : id_(description.attribute("id")) {
  for (const Xml* part : listed(description, "Parts", "Part")) {
    if (!getPart(part->attribute("id"))) parts_.push_back(Part::fromXML(*part));
  }
  for (const Xml* xml : listed(description, "Animations", "Animation")) {
    if (animations_.contains(xml->attribute("name"))) continue;  // the first of a name holds
    PartAnimation animation{xml->attribute("name"), integerOf(xml->attribute("frameRate")), {}, {}};
    const auto frames = xml->all("Frame");
    const auto count =
        static_cast<std::size_t>(std::max(0, integerOf(xml->attribute("frameCount"))));
    for (std::size_t i = 0; i < std::min(count, frames.size()); ++i) {
      const auto index = static_cast<std::size_t>(integerOf(frames[i]->attribute("index")));
      if (index != i) break;
      PartFrame& frame = animation.frames.emplace_back();
      for (const Xml* node : frames[i]->all("Part")) {
        frame.nodes.push_back(PartFrameNode::fromXML(*node));
      }
    }
    if (animation.frames.size() == count) addAnimation(animation);
  }
}

void PartAnimationQuene::addAnimation(const PartAnimation& animation) {
  animations_[animation.name] = std::make_shared<PartAnimation>(animation);
}

void PartAnimationQuene::addPart(const Part& part) {
  std::erase_if(parts_, [&part](const Part& known) { return known.id == part.id; });
  parts_.push_back(part);
}

bool PartAnimationQuene::isPlayable(const PartAnimation& animation) const {
  if (animation.frameRate <= 0 || animation.frames.empty()) return false;
  for (const PartFrame& frame : animation.frames) {
    for (const PartFrameNode& node : frame.nodes) {
      const Part* part = getPart(node.partID);
      if (!part || (part->isMovie() && part->frameRate <= 0)) return false;
    }
  }
  return true;
}

Ptr<PartAnimation> PartAnimationQuene::getAnimation(const std::string& name) const {
  const auto found = animations_.find(name);
  if (found != animations_.end() && isPlayable(*found->second)) return found->second;
  Log::fatal(this, "not find id:" + id_ + " animation:" + name);
  return nullptr;
}

const Part* PartAnimationQuene::getPart(const std::string& partID) const {
  const auto found = std::ranges::find(parts_, partID, &Part::id);
  return found == parts_.end() ? nullptr : &*found;
}

const Part* PartAnimationQuene::getPartByName(const std::string& textureName) const {
  const auto found = std::ranges::find(parts_, textureName, &Part::name);
  return found == parts_.end() ? nullptr : &*found;
}

Xml PartAnimationQuene::toXML() const {
  Xml xml = element("AnimationQuene"), animations = element("Animations"), parts = element("Parts");
  xml.attributes = {{"partMode", "1"}, {"id", id_.empty() ? "quene" : id_}};
  for (const auto& [name, animation] : animations_)
    animations.children.push_back(animation->toXML());
  for (const Part& part : parts_) parts.children.push_back(part.toXML());
  xml.children = {std::move(animations), std::move(parts)};
  return xml;
}
