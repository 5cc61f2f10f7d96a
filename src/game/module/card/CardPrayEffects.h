// The scene of a prayer: it is celebrated, then the newest result is told.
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

  void play(PrayerResult result);  // CHANGED tells when it is over
  void stop();
  const PrayerResult& result() const { return result_; }

 protected:
  void initialize() override;

 private:
  void playNext(const char* effect, const std::function<void()>& then);

  PrayerResult result_;
  bool isPlaying_ = false;
  int plays_ = 0;
};
