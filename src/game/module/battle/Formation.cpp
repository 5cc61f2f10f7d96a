#include "game/module/battle/Formation.h"

#include <ranges>

#include "framework/animation/FrameMoviePlayer.h"
#include "game/common/resource/ResourceManager.h"
#include "game/common/resource/ResourcePath.h"
#include "platform/core/Loop.h"
#include "platform/motion/Tween.h"

namespace {

constexpr int FOOT = 0, ARCHERS = 1, RIDERS = 2, ENGINES = 3, KIND_OF_SOLDIER = 100000;
constexpr int ARROWS = 102, ROCKS = 105;
constexpr int PLAIN = KIND_OF_SOLDIER;  // who stands in for a model that can't be had
constexpr Time BETWEEN_FALLS = 35ms, LYING = 250ms, FADING = 550ms;
constexpr float BACKWARDS = 1.4f;

}  // namespace

int Formation::kind() const { return std::clamp(icon_ / KIND_OF_SOLDIER - 1, FOOT, ENGINES); }
int Formation::shot() const { return kind() == ARCHERS ? ARROWS : kind() == ENGINES ? ROCKS : 0; }
bool Formation::isRiding() const { return kind() == RIDERS; }

const Formation::Ranks& Formation::ranks() const {
  static constexpr Ranks RANKS[] = {{2, 9, 65}, {2, 9, 65}, {1, 9, 65}, {1, 3, 150}};
  return RANKS[kind()];
}

bool Formation::isStanding(int group) const {
  return strength_ > 0 && (general_ <= 0 || group != GROUPS / 2);
}

void Formation::load() {
  if (std::exchange(isLoaded_, true)) return;
  load(icon_, Who::Soldiers);
  if (general_ > 0) load(general_, Who::General);
}

void Formation::load(int icon, Who who) {
  ++loading_;
  ResourceManager::loadPacket(
      scope(), ResourcePath::getCharacterRes(icon), [=, this](const Ptr<TexturePacket>& packet) {
        const auto found = std::dynamic_pointer_cast<AnimationPacket>(packet);
        if (found && found->textureAtlas) {
          place(*found, who);
        } else if (icon != PLAIN) {
          load(PLAIN, who);
        }
        --loading_;
      });
}

// Engines are so large that each is a group of its own.
Point Formation::placeOf(int row, int column) const {
  const auto [rows, columns, gap] = ranks();
  const int across = gap / 2, down = across / 2;
  const bool isWide = columns == GROUPS;
  const float apart = static_cast<float>(column / (columns / GROUPS)) * (isWide ? 0.7f : 0.9f);
  const Point shift = !isWide ? Point{150, 75} : isLeft_ ? Point{100, 65} : Point{70, 100};
  return {
      std::trunc(static_cast<float>(across) * (static_cast<float>(row + column) + apart) - shift.x),
      std::trunc(static_cast<float>(down) * (static_cast<float>(column - row) + apart) - shift.y)};
}

Ptr<FrameMoviePlayer> Formation::put(const AnimationPacket& packet, int row, int column) {
  const auto textures = [atlas = packet.textureAtlas](const std::string& prefix) {
    return atlas->textures(prefix);
  };
  const auto figure = make<FrameMoviePlayer>(textures, packet.animationXML, movement(animation_));
  figure->setPosition(placeOf(row, column));
  const auto lower = std::ranges::find_if(  // whoever stands lower covers him
      children(), [&](const auto& other) { return other->y() > figure->y(); });
  insert(figure, static_cast<std::size_t>(lower - children().begin()));
  figure->playAnimation(movement(animation_), loops_, false);
  return figure;
}

// The general has the middle for himself.
void Formation::place(const AnimationPacket& packet, Who who) {
  const auto [rows, columns, gap] = ranks();
  if (who == Who::General) {
    leader_ = put(packet, 0, (columns - 1) / 2);
    leader_->setScale(1.25f);
    return;
  }
  for (int row = 0; row < rows; ++row) {
    for (int column = 0; column < columns; ++column) {
      const int group = column / (columns / GROUPS);
      if (general_ > 0 && group == GROUPS / 2) continue;
      groups_[static_cast<std::size_t>(group)].push_back(put(packet, row, column));
      ++most_;
    }
  }
  while (const auto missing = takeFallen()) missing->removeFromParent();
}

void Formation::playAnimation(const std::string& name, int loops) {
  animation_ = name;
  loops_ = loops;
  if (leader_) leader_->playAnimation(movement(name), loops, true);
  for (const auto& soldier : std::views::join(groups_)) {
    const auto play = [this, raw = soldier.get()] {
      raw->playAnimation(movement(animation_), loops_, true);
    };
    Loop::stageClock().after(soldier->scope(), Time(static_cast<int>(randomPart() * 160000)), play);
  }
}

void Formation::setStrength(double part) {
  strength_ = std::clamp(part, 0., 1.);
  Time delay{};
  for (; const auto soldier = takeFallen(); delay += BETWEEN_FALLS) fall(soldier, delay);
  if (strength_ == 0 && leader_) fall(std::exchange(leader_, nullptr), delay);
}

// One too many for the strength that is left: the last of the fullest group, so that all thin out
// alike and the front rank stays closed.
Ptr<FrameMoviePlayer> Formation::takeFallen() {
  std::size_t standing = 0;
  for (const auto& group : groups_) standing += group.size();
  if (static_cast<double>(standing) <= std::ceil(strength_ * static_cast<double>(most_))) return {};
  auto& group = *std::ranges::max_element(groups_, {}, &Group::size);
  const auto soldier = group.back();
  group.pop_back();
  return soldier;
}

void Formation::fall(const Ptr<FrameMoviePlayer>& soldier, Time delay) {
  Loop::stageClock().after(soldier->scope(), delay, [this, raw = soldier.get()] {
    raw->playAnimation(movement("Hurt"), 1, true);
    if (kind() != ENGINES)
      tween(*raw, {.rotation = isLeft_ ? -BACKWARDS : BACKWARDS}, LYING, {.ease = Ease::in});
    tween(*raw, {.alpha = 0}, FADING, {.delay = LYING, .done = [raw] { raw->removeFromParent(); }});
  });
}

void Formation::move(Point way, Time there, Time back) {
  if (!isLeft_) way = way * -1;
  tween(*this, {.x = way.x, .y = way.y}, there,
        {.done = [this, back] { tween(*this, {.x = 0, .y = 0}, back); }});
}

void Formation::lunge() {
  shot() ? move({-6, 3}, LUNGE, LUNGE) : move({24, -12}, LUNGE, 2 * LUNGE);
}

void Formation::giveWay() { move({-10, 5}, 60ms, 180ms); }
