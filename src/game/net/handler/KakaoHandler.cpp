#include "game/common/sdk/KakaoSdkManager.h"
#include "game/net/protocol/Kakao.h"

void KakaoHandler::GC_KAKAO_TUOTUI_TIMES(int times, const std::string&) {
  KakaoSdkManager::getInstance().tuotuiTimes = times;
}
