#include "platform/text/CharacterRule.h"

#include "platform/data/Utf8.h"

bool allows(const std::string& rule, char32_t character) {
  bool allowed = rule.empty() || rule[0] == '^', refusing = false;
  for (std::size_t at = 0; at < rule.size();) {
    char32_t first = nextCharacter(rule, at);
    if (first == '^') {
      refusing = !refusing;
      continue;
    }
    if (first == '\\' && at < rule.size()) first = nextCharacter(rule, at);
    char32_t last = first;
    if (at + 1 < rule.size() && rule[at] == '-') last = nextCharacter(rule, ++at);
    if (character >= first && character <= last) allowed = !refusing;
  }
  return allowed;
}
