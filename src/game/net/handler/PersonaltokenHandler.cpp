#include "game/common/model/BattleModelLocator.h"

namespace {

auto& tokensOf(int cross) {
  return BattleModelLocator::getInstance().personalTokens(cross != 0 ? WorldType::Cross
                                                                     : WorldType::Home);
}

}  // namespace

void PersonaltokenHandler::GC_PERSONAL_TOKEN_LIST(const List<PersonalTokenData>& tokens, int cross,
                                                  const std::string&) {
  tokensOf(cross).replace(tokens);
}

void PersonaltokenHandler::GC_NEW_PERSONAL_TOKEN(const Ptr<PersonalTokenData>& token, int cross,
                                                 const std::string&) {
  tokensOf(cross).add(token);
}

void PersonaltokenHandler::GC_PERSONAL_TOKEN_EXPIRED(int tokenID, int cross, const std::string&) {
  tokensOf(cross).remove(tokenID);
}
