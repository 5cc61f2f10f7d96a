#include "game/component/common/AwaitedPrize.h"

#include "framework/model/Data.h"
#include "game/constant/CapitalType.h"

void AwaitedPrize::claim(const Controls& controls, bool isSent, const Answer& answer) {
  answer ? awaitAnswer(controls, isSent, answer) : claiming_.begin(controls, isSent);
  if (isSent) ask();
}

void AwaitedPrize::ask() {
  refusal_.end();
  isAwaited_ = true;
  whenRefused(
      refusal_, [this] { isAwaited_ = false; }, "");
}

bool AwaitedPrize::arrived() {
  claiming_.end();
  refusal_.end();
  return std::exchange(isAwaited_, false);
}

bool AwaitedPrize::arrive(Node& from, const std::vector<std::string>& pictures, BurstLook look) {
  if (!arrived()) return false;
  look.sound = SoundType::SOUND_TASKCOMPLETE;
  burst(from, pictures, look);
  return true;
}

void awaitPrize(Control& button, bool isSent, const Answer& answer,
                const std::vector<std::string>& pictures) {
  awaitAnswer(button, isSent, answer);
  if (!isSent) return;
  struct Hearing : Activity {
    Scope answers;
  };
  const auto hearing = std::make_shared<Hearing>();
  button.scope().add(hearing);
  const auto end = [hearing = hearing.get()] {
    hearing->over = true;
    hearing->answers.end();
  };
  answer.listen(hearing->answers, [&button, pictures, end] {
    burst(button, pictures, {.sound = SoundType::SOUND_TASKCOMPLETE});
    end();
  });
  whenRefused(hearing->answers, end, "");
}

std::string pictureOf(int prizeType, const std::string& iconId) {
  constexpr int CURRENCY = 1, HERO = 3;
  return CapitalType::getIcon(prizeType == CURRENCY ? integerOf(iconId)
                              : prizeType == HERO   ? CapitalType::TYPE_HERO
                                                    : CapitalType::TYPE_ITEM);
}

std::string pictureOf(const BonusInfoData& bonus) {
  const bool isItem = Data::parse(bonus.extraInfo).has("icon");
  return CapitalType::getIcon(isItem ? CapitalType::TYPE_ITEM : bonus.bonusType);
}

std::string pictureOf(const RewardBriefData& reward) {
  return pictureOf(reward.rewardType, textOf(reward.currencyType));
}
