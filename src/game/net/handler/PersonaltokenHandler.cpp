#include "game/common/model/BattleModelLocator.h"

namespace {

template <typename Change>
void change(int cross, Change change) {
  auto& battle = BattleModelLocator::getInstance();
  change(battle.personalTokens(cross != 0 ? WorldType::Cross : WorldType::Home));
  battle.fixPersonalTokenChange();
}

}  // namespace

void PersonaltokenHandler::GC_PERSONAL_TOKEN_LIST(const List<PersonalTokenData>& tokens, int cross,
                                                  const std::string&) {
  change(cross, [&](auto& list) { list.replace(tokens); });
}

void PersonaltokenHandler::GC_NEW_PERSONAL_TOKEN(const Ptr<PersonalTokenData>& token, int cross,
                                                 const std::string&) {
  change(cross, [&](auto& list) { list.push_back({token}); });
}

void PersonaltokenHandler::GC_PERSONAL_TOKEN_EXPIRED(int tokenID, int cross, const std::string&) {
  change(cross, [&](auto& list) { list.remove(tokenID); });
}
