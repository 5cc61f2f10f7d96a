#include "game/component/tutorial/TutorialStep.h"

#include "framework/logger/Log.h"
#include "game/common/managers/BattleTypeManager.h"
#include "game/common/managers/JumpManager.h"
#include "game/common/managers/QuestManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/component/tutorial/Talker.h"
#include "game/component/tutorial/TutorialGraphics.h"
#include "game/component/tutorial/TutorialModal.h"
#include "game/component/window/Window.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/UINameType.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Player.h"
#include "platform/core/Loop.h"
#include "platform/data/Text.h"
#include "platform/display/Touch.h"

namespace {

constexpr int BATTLE = 1, JUMP = 2, POINT = 3;
constexpr Time SETTLES = 500ms;           // what has just been opened
constexpr Time LONGEST_ABSENCE = 1500ms;  // of what is pointed at
constexpr Time LONGEST_WAIT = 8s;         // for a dialogue

class BattleStep final : public TutorialStep {
  void run() override {
    NResponder::add(ApplicationCMD::BATTLE_FINISHED, this, [this] {
      WindowManager::hideWindow(WindowType::WINDOW_BATTLE_END);
      ScreenManager::hideScreen(ScreenType::BATTLE_SCREEN);
      end();
    });
    // A call on a phone has led out of it.
    NResponder::add(ApplicationCMD::ON_GAME_ACTIVATE, this, &BattleStep::leadOn);
    leadOn();
  }

  bool leadOn() override {
    return ScreenManager::currentScreen() == ScreenType::BATTLE_SCREEN ||
           NewbieCGMessage::CG_REQUEST_NEWBIE_BATTLE(integerOf(parameter(0)));
  }
};

class JumpStep final : public TutorialStep {
  void run() override {
    JumpManager::jump({parameter(0), parameter(1), parameter(2)});
    end();
  }
};

class PointStep final : public TutorialStep {
  void run() override {
    Log::log(nullptr, "[PointStep]" + parameter(0));
    NResponder::add(ApplicationCMD::ON_UI_CHANGED, this, [this](const std::string& name) {
      if (name == parameter(0)) point();
    });
    isFolded() ? unfold() : point();
  }

  bool showsPicture() const override { return false; }  // its arrow does

  bool leadOn() override {
    const auto target = UIModelLocator::getUI(parameter(0));
    if (isFolded()) return unfold(), true;
    if (target && target->isOnStage()) return point(), true;
    const bool isInQuests = !target && parameter(0) == UINameType::BUTTON_QUEST_ROAD;
    const int window = isInQuests ? WindowType::WINDOW_QUEST_MAIN : target ? windowOf(*target) : 0;
    if (absence_) absence_->over = true;
    if (window != 0) WindowManager::setCurrentWindow(window);
    // Some windows open only with what they show.
    return window != 0 && WindowManager::currentWindow() != ViewNavigator::NONE;
  }

  static int windowOf(const Node& target) {
    for (const Node* node = &target; node; node = node->parent()) {
      const auto* window = dynamic_cast<const Window*>(node);
      if (window && WindowManager::hasWindow(window->windowID)) return window->windowID;
    }
    return 0;
  }

  bool isFolded() const {
    const auto target = UIModelLocator::getUI(parameter(0));
    return target && target->parent() &&
           target->parent()->name().find("menuGroup") != std::string::npos;
  }

  void unfold() {
    const std::weak_ptr<Owner> self = weak_from_this();
    TutorialModal::instance().lockStage();  // so that no other window opens above it meanwhile
    NResponder::dispatch(
        ApplicationCMD::UI_MAINMENU_SWITCH, 1,
        [this, self] {
          if (self.expired()) return;
          TutorialModal::instance().unlockStage();
          point();
        },
        true);
  }

  void point() {
    if (isOver()) return;
    touches_ = make<Owner>();
    pointAtQuestWithout();
    const auto target = UIModelLocator::getUI(parameter(0));
    if (!target) return;
    const auto offset = split(parameter(3), '|');
    const bool hasOffset = offset.size() == 2;
    TutorialModal::instance().pointTarget(
        target, {.tip = parameter(1),
                 .direction = static_cast<Pointer>(integerOf(parameter(2))),
                 .offset = hasOffset ? Point{static_cast<float>(realOf(offset[0])),
                                             static_cast<float>(realOf(offset[1]))}
                                     : Point{},
                 .hasModal = hasModal(),
                 .picture = parameter(5)});
    // The player may close its window, and open it again.
    target->on(REMOVED_FROM_STAGE, touches_.get(), [this] { pointAtQuestWithout(); });
    target->on(ADDED_TO_STAGE, touches_.get(),
               [this] { Loop::clock().after(touches_->scope(), SETTLES, [this] { point(); }); });
    target->on(TOUCHED, touches_.get(), [this, target = target.get()](Touch& touch) {
      if (touch.phase() != Phase::Ended) return;
      // By its place: the press may have opened a window above it, or closed its own.
      const bool isAway =
          target->isOnStage() && !target->bounds(nullptr).contains(touch.position());
      if (isAway) return;
      touches_.reset();
      TutorialModal::instance().hide();
      end();
    });
  }

  // Which leads back to it, as long as it isn't there.
  void pointAtQuestWithout() {
    absence_ = Loop::clock().after(touches_->scope(), LONGEST_ABSENCE, [this] {
      const auto target = UIModelLocator::getUI(parameter(0));
      if (isOver() || (target && target->isOnStage())) return;
      TutorialModal::instance().pointTarget(UIModelLocator::getUI(UINameType::TIP_QUEST),
                                            {.direction = Pointer::Below});
    });
  }

  Ptr<Owner> touches_;  // of the one that bears the name now
  Ptr<Activity> absence_;
};

class TalkStep final : public TutorialStep {
 public:
  ~TalkStep() override { wait(false); }
  static Talker& talker() {
    static const auto& talker = *new Ptr<Talker>(make<Talker>());
    return *talker;
  }

 private:
  // Nothing can be touched until the dialogue is there, and the player sees why.
  void wait(bool waits) {
    if (std::exchange(waits_, waits) == waits) return;
    ScreenManager::setLoadingState(waits);
    waits ? TutorialModal::instance().lockStage() : TutorialModal::instance().unlockStage();
  }

  void run() override {
    asked_ = NResponder::add(ApplicationCMD::GC_DIALOGUE_LIST, this, &TalkStep::play);
    late_ = Loop::clock().after(scope(), LONGEST_WAIT, [this] {
      Log::error(nullptr, "[TalkStep]no dialogue came:" + parameter(0));
      wait(false);
      end();
    });
    wait(true);
    NResponder::add(ApplicationCMD::GC_FAILED_MSG, this, [this] { wait(false); });
    Log::log(nullptr, "[TalkStep]" + parameter(0));
    DialogueCGMessage::CG_REQUEST_DIALOGUE(integerOf(parameter(0)));
  }

  void play(const List<DialogueStepInfoData>& turns) {
    Log::log(nullptr, "请求引导对话完成:" + parameter(0));
    asked_->over = late_->over = true;
    wait(false);
    turns_ = turns;
    next(0);
  }

  void next(std::size_t turn) {
    if (turn >= turns_.size()) return end();
    const std::weak_ptr<Owner> self = weak_from_this();
    talker().talk(
        turns_[turn],
        [this, self, turn] {
          if (!self.expired()) next(turn + 1);
        },
        hasModal() ? Talker::Backdrop::Dark : Talker::Backdrop::None, turns_[turn]->position);
  }

  bool waits_ = false;
  Ptr<Activity> asked_, late_;
  List<DialogueStepInfoData> turns_;
};

// It only ends by its time.
class CloseStep final : public TutorialStep {
  void run() override {
    const int window = integerOf(parameter(0));
    Log::log(nullptr, "[CloseStep]" + textOf(window));
    window != 0 ? WindowManager::hideWindow(window) : WindowManager::setCurrentWindow(-1);
  }
};

class UnknownStep final : public TutorialStep {
  void run() override { end(); }
};

Ptr<TutorialStep> stepOf(int kind) {
  switch (kind) {
    case BATTLE:
      return make<BattleStep>();
    case JUMP:
      return make<JumpStep>();
    case POINT:
      return make<PointStep>();
    case 4:
      return make<TalkStep>();
    case 5:
      return make<OpenFuncStep>();
    case 6:
      return make<CloseStep>();
  }
  Log::error(nullptr, "[TutorialStep]no such kind: " + textOf(kind));
  return make<UnknownStep>();
}

std::map<int, OpenFuncStep::Effect>& effects() {
  static auto& effects = *new std::map<int, OpenFuncStep::Effect>;
  return effects;
}

}  // namespace

Ptr<TutorialStep> TutorialStep::create(Ptr<NewbieStepInfoData> record, int questID) {
  const auto step = stepOf(record->newbieType);
  step->record_ = std::move(record);
  step->questID_ = questID;
  return step;
}

bool TutorialStep::pointBack(const NewbieStepInfoData& record) {
  const auto& parameters = record.newbieParameters;
  if (record.newbieType != POINT || parameters.size() < 3) return false;
  const auto target = UIModelLocator::getUI(parameters[0]);
  if (!target || !target->isOnStage()) return false;
  const auto direction = static_cast<Pointer>(integerOf(parameters[2]));
  TutorialModal::instance().pointTarget(target, {.tip = parameters[1], .direction = direction});
  return true;
}

bool TutorialStep::needsNoRoom(const NewbieStepInfoData& record) {
  const auto& parameters = record.newbieParameters;
  return onlyPoints(record) && (parameters.size() < 5 || integerOf(parameters[4]) == 0);
}

bool TutorialStep::onlyPoints(const NewbieStepInfoData& record) {
  return record.newbieType == POINT;
}

bool TutorialStep::jumps(const NewbieStepInfoData& record) { return record.newbieType == JUMP; }

bool TutorialStep::isBegun(const NewbieStepInfoData& record) {
  return record.newbieType == BATTLE &&
         ScreenManager::currentScreen() == ScreenType::BATTLE_SCREEN &&
         BattleTypeManager::check(BattleTypeManager::Guide);
}

void TutorialStep::hideTalk() { TalkStep::talker().hide(); }

void TutorialStep::execute() {
  if (showsPicture() && !parameter(5).empty()) {
    picture_ = make<TutorialGraphics>(parameter(5));
    picture_->showGraphics();
  }
  // On the stage's clock, which waits for the game to be seen.
  if (record_->autoJumpTime > 0) {
    Loop::stageClock().after(scope(), std::chrono::seconds(record_->autoJumpTime),
                             [this] { end(); });
  }
  run();
}

void TutorialStep::end() {
  if (std::exchange(over_, true)) return;
  const auto self = shared_from_this();
  scope().end();
  picture_.reset();
  QuestManager::instance().completeStep(questID(), stepID());
}

std::string TutorialStep::parameter(std::size_t place) const {
  const auto& all = record_->newbieParameters;
  return place < all.size() ? all[place] : std::string();
}

bool TutorialStep::hasModal() const { return integerOf(parameter(4)) != 0; }

void OpenFuncStep::run() {
  const std::weak_ptr<Owner> self = weak_from_this();
  playOpenEffect(
      integerOf(parameter(0)),
      [this, self] {
        if (!self.expired()) end();
      },
      parameter(1));
}

void OpenFuncStep::registOpenEffect(int openID, Effect effect) {
  effects()[openID] = std::move(effect);
}

void OpenFuncStep::playOpenEffect(int openID, std::function<void()> onComplete,
                                  const std::string& tip) {
  const auto effect = effects().find(openID);
  if (effect != effects().end() && !GameFuncModelLocator::instance().isOpen(openID)) {
    return effect->second(std::move(onComplete), tip);
  }
  Log::fatal(nullptr, "[OpenFuncStep]不播放开放功能效果ID:" + textOf(openID));
  onComplete();
}
