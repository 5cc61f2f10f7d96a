// The scene of a prayer: the upper one of three cards is turned, then the newest result is told.
#pragma once

#include "platform/control/Control.h"

struct PrayerResult {
  int cardHeroID = 0, status = 0;
  bool hasExtra = false;
  std::string extraInfo;
};

class CardPrayEffects final : public Container {
 public:
  static constexpr Point SIZE{610, 296};

  void play(PrayerResult result, Ptr<Node> face);  // CHANGED tells when it is over
  void stop();
  void cover();  // the cards lie on their faces again, unless the next one is being turned
  const PrayerResult& result() const { return result_; }

 protected:
  void initialize() override;

 private:
  void spread();
  void gather();
  void turn();
  void showFace(const Ptr<Node>& face);
  void playNext(const char* effect, const std::function<void()>& then);

  Ptr<Container> left_, right_, upper_;
  Ptr<Node> back_, face_, next_;
  PrayerResult result_;
  bool isPlaying_ = false;
  int plays_ = 0;
};
