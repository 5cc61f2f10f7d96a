// The Korean editions that players enter through Kakao: its screens for friends, rankings, settings
// and service, and how often an account was taken off it.
#pragma once

#include "game/common/sdk/Adapter.h"
#include "game/common/sdk/KitCall.h"

class KakaoSdkManager : public Adapter {
 public:
  static KakaoSdkManager& getInstance() { return of<KakaoSdkManager>(); }
  static bool isEdition();

  static inline bool isKakaoUiOpend = false;  // a screen of Kakao's covers the game
  static constexpr int maxTuotuiTimes = 5;
  int tuotuiTimes = 0;  // the account was taken off so often; the game's server counts

  bool init(const Occasion& = {});
  bool login(const Occasion& = {});
  bool pay(const Occasion& order);
  bool ads(const Occasion& = {});
  bool adsWall(const Occasion& = {});
  bool onPause(const Occasion& = {});

  void openProtocol();     // the publisher's agreement
  void reportKakaoInfo();  // tells the game's server who plays
  void invite();
  void ranking();
  void kakaoSetting();
  void customerService();

 protected:
  void initialize() override;

 private:
  bool open(const char* screen, const KitValues& values = {});
  void take(const std::string& code, const std::string& level);

  std::string kakaoId_, timestamp_, sign_;  // of the last sign-in
};
