#include "game/component/common/MarchBanner.h"

#include "framework/animation/FrameMoviePlayer.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/resource/ResourceManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "platform/motion/Tween.h"

namespace {

constexpr int LEADER = 500000, RIDER = 300000;  // and the country whose colour they wear
constexpr float HEIGHT = 150, LENGTH = 440;     // of the column, as its figures are drawn
constexpr Point RIDERS[] = {{-92, -34}, {-180, -34}, {-268, -34}, {-356, -34},
                            {-130, -8}, {-218, -8},  {-306, -8},  {-394, -8}};

}  // namespace

void MarchBanner::initialize() {
  setTouchable(false);
  add(icon(ResourcePath::getWarBigSkillBGImage("zd_tx_5"), size_));
  column_ = add(make<Container>(), {0, size_.y});
  column_->setScale(size_.y / HEIGHT);
  add(words_, {(size_.x - words_->width()) / 2, size_.y * 0.4f - words_->height() / 2});
}

void MarchBanner::ride(Scope& scope, Time duration) {
  column_->removeAll();
  const int colour = std::clamp(PlayerModelLocator::instance().astarCountry(), 1, 10);
  const auto call = [&](int figure, auto arrive) {
    ResourceManager::loadPacket(scope, ResourcePath::getCharacterRes(figure + colour),
                                [=](const Ptr<TexturePacket>& packet) { arrive(*packet); });
  };
  call(LEADER, [this](const TexturePacket& packet) { join(packet, {0, -14}, 0); });
  call(RIDER, [this](const TexturePacket& packet) {
    for (int i = 0; i < std::ssize(RIDERS); ++i) join(packet, RIDERS[i], i);
  });
  tween(scope, 0, size_.x + LENGTH * column_->scaleX(), duration,
        [this](double front) { moveTo(static_cast<float>(front)); }, {.ease = Ease::linear});
}

// Every third one bears a banner.
void MarchBanner::join(const TexturePacket& packet, Point place, int step) {
  const auto* figures = dynamic_cast<const AnimationPacket*>(&packet);
  if (!figures || !figures->textureAtlas) return;
  const auto textures = [atlas = figures->textureAtlas](const std::string& prefix) {
    return atlas->textures(prefix);
  };
  const auto rider = column_->add(make<Container>(), place);
  rider->add(image("4/march_dust"), {-110, -36});
  if (step % 3 == 1) rider->add(image("4/march_flag"), {-46, -116});
  const auto figure = rider->add(make<FrameMoviePlayer>(textures, figures->animationXML));
  if (const auto run = figure->playAnimation("L_Run")) run->setCurrentFrame(step);
}

// They come out of the distance and fade into it.
void MarchBanner::moveTo(float front) {
  constexpr float SOFT = 140;
  column_->setX(front);
  for (const auto& rider : column_->children()) {
    const float at = front + rider->x() * column_->scaleX();
    rider->setAlpha(std::clamp(std::min(at, size_.x - at) / SOFT, 0.f, 1.f));
  }
}
