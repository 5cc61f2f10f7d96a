#include "game/common/model/CardHeroModelLocator.h"

#include "framework/bus/NResponder.h"
#include "game/constant/ApplicationCMD.h"

CardHeroModelLocator::CardHeroModelLocator() {
  NResponder::add(ApplicationCMD::ROLE_END, life_, [this] {
    cardHeros.clear();
    currentHeroUuid = {};
    currCardSkillId = currHeroId = 0;
  });
}
