#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/net/protocol/Mail.h"

void MailHandler::GC_HAS_NEW_MAIL(const std::string&) {
  SoundModelLocator::playSound(SoundType::SOUND_NEWMESSAGE);
  GameFuncModelLocator::instance().setProperty(&GameFuncModelLocator::openEmail, true);
}
