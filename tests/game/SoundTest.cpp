#include <gtest/gtest.h>

#include "game/common/model/SoundModelLocator.h"
#include "platform/core/Loop.h"
#include "platform/files/Files.h"
#include "support/TemporaryFolders.h"
#include "support/Until.h"

namespace {

constexpr char HEAD[] = "ID3";  // of an MP3

// Writes down what would be heard.
struct Recorder final : SoundDevice {
  struct Channel final : SoundChannel {
    explicit Channel(Recorder& device, std::string piece)
        : recorder(device), name(std::move(piece)) {}
    Time position() const override { return 7s; }
    void stop() override { recorder.heard += "-" + name + " "; }
    void setVolume(float volume) override { recorder.heard += volume > 0 ? "loud " : "silent "; }
    Recorder& recorder;
    std::string name;
  };
  Ptr<SoundChannel> play(const Ptr<const std::string>& bytes, const Play& play) override {
    const std::string name = bytes->substr(sizeof HEAD - 1);
    heard += name + (play.from > Time{} ? "@7 " : " ");
    loops = play.loops;
    return std::make_shared<Channel>(*this, name);
  }
  std::string take() { return std::exchange(heard, {}); }
  std::string heard;
  int loops = 0;
};

struct SoundTest : testing::Test {
  SoundTest() {
    SoundDevice::set(device);
    for (const char* name : {"a", "b", "c"}) {
      Files::write(Files::in(Folder::Storage, name), std::string(HEAD) + name);
      sounds.addExternalSound(Files::in(Folder::Storage, name), name,
                              *name == 'c' ? SoundDevice::Kind::Effect : SoundDevice::Kind::Music);
    }
  }
  ~SoundTest() override {
    for (const char* name : {"a", "b", "c"}) sounds.stopSound(name);
    SoundDevice::set(nullptr);
  }
  std::string heard() {
    for (int i = 0; i < 20; ++i) Loop::step();
    return device->take();
  }

  TemporaryFolders folders;
  Ptr<Recorder> device = std::make_shared<Recorder>();
  SoundManager sounds;
};

}  // namespace

TEST_F(SoundTest, MusicGoesOnWhereItStoppedAndEffectsBeginAnew) {
  sounds.playSound("a");
  EXPECT_EQ(heard(), "a ");
  EXPECT_EQ(device->loops, 9999);
  sounds.stopSound("a");
  sounds.playSound("b");
  EXPECT_EQ(heard(), "-a b ");
  sounds.stopSound("b");
  sounds.playSound("a");
  EXPECT_EQ(heard(), "-b a@7 ");

  sounds.playSound("c");
  sounds.playSound("c");
  EXPECT_EQ(heard(), "c ");  // twice while it was loaded is once
  sounds.playSound("c");
  sounds.playSound("c");
  EXPECT_EQ(heard(), "c ");  // and so is twice in the same moment
  sounds.playSound("c");
  sounds.stopAllSounds();
  sounds.playSound("c");
  EXPECT_EQ(heard(), "c -a -c c ");
  EXPECT_EQ(device->loops, 0);
}

TEST_F(SoundTest, APieceIsLoweredBeforeTheNextOneBegins) {
  for (const char* name : {"a", "b"}) {
    SoundManager::getInstance().addExternalSound(Files::in(Folder::Storage, name), name,
                                                 SoundDevice::Kind::Music);
  }
  auto& model = SoundModelLocator::instance();
  model.setMusicOn(true);
  SoundModelLocator::playMusic("a");
  EXPECT_EQ(heard(), "a ");
  SoundModelLocator::playMusic("b");
  EXPECT_EQ(heard(), "loud loud loud loud loud loud loud loud loud -a b ");
  model.setMusicOn(false);
  device->take();
  SoundModelLocator::playMusic("a");
  EXPECT_EQ(heard(), "-b ") << "what is off stays off";
  model.setMusicOn(true);
  SoundModelLocator::playMusic({});
  heard();
}

TEST_F(SoundTest, OnlyAShortMp3IsAnEffect) {
  const std::string sounds[] = {"RIFF....WAVEfmt ", HEAD + std::string(300'000, ' '), ""};
  for (const std::string& bytes : sounds) {
    const std::string file = Files::in(Folder::Storage, "updated");
    Files::write(file, bytes);
    SoundManager effects;
    effects.addExternalSound(file, "updated");
    effects.playSound("updated");
    EXPECT_EQ(heard(), "") << bytes.substr(0, 20);
    effects.playSound("updated");
    EXPECT_EQ(heard(), "");
  }
}

TEST_F(SoundTest, WhatIsMutedIsNotStarted) {
  sounds.playSound("a");
  heard();
  sounds.mute(SoundDevice::Kind::Music);
  sounds.playSound("b");
  sounds.playSound("c");
  sounds.playSound("unknown");
  EXPECT_EQ(heard(), "silent c ");
  sounds.unmute(SoundDevice::Kind::Music);  // it ran on silently
  EXPECT_EQ(heard(), "loud ");
  EXPECT_FALSE(sounds.addExternalSound("elsewhere", "a"));
}
