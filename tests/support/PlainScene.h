// A stage of plain layout units for widgets, and white pictures by the names that they ask for.
#pragma once

#include <gtest/gtest.h>

#include "framework/util/NumberFormatter.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourceManager.h"
#include "platform/display/Stage.h"

struct PlainScene : testing::Test {
  void SetUp() override {
    GameConfig::language = NumberFormatter::locale = "zh_CN";
    StyleManager::initialize();
    Stage::game().setPosition({});
    Stage::game().setScale(1);
    Stage::game().add(scene);
  }
  void TearDown() override {
    Stage::game().removeAll();
    GameConfig::language = NumberFormatter::locale = "zh_CN";
  }
  static void addPicture(const std::string& name, int width, int height) {
    const auto count = static_cast<std::size_t>(width * height);
    const Bitmap white{width, height, std::vector<std::uint32_t>(count, ~0u)};
    ResourceManager::addTexture(name, std::make_shared<Texture>(make<Sheet>(white)));
  }

  Ptr<Container> scene = make<Container>();
};
