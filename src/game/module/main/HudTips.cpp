#include "game/module/main/HudTips.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/ActivityManager.h"
#include "game/common/managers/JumpManager.h"
#include "game/common/managers/QuestManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/UIFaceManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/ChatModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ClockType.h"
#include "game/constant/UINameType.h"
#include "game/constant/WindowType.h"
#include "platform/core/Loop.h"
#include "platform/data/Utf8.h"
#include "platform/motion/Tween.h"
#include "platform/text/Markup.h"

namespace {

constexpr float RIM = 10;  // of the quest's box, beside its title
constexpr float ON_FRAME = 34, ABOVE_MENU = 84;  // a quest's words, where it leads
constexpr float CHAT_HEIGHT = 47, MENU = 74;  // at its right

bool isOnMap() {
  const int screen = ScreenManager::currentScreen();
  return screen == ScreenType::GAMEWORLD_SCREEN || screen == ScreenType::MISSION_SCREEN ||
         screen == ScreenType::WORLD_SCREEN;
}

std::string withoutTags(std::string text) {
  for (std::size_t begin = text.find('<'); begin != std::string::npos;
       begin = text.find('<', begin)) {
    const std::size_t end = text.find_first_of(">\n", begin);
    if (end == std::string::npos) break;
    text[end] == '>' ? (void)text.erase(begin, end + 1 - begin) : (void)++begin;
  }
  return text;
}

}  // namespace

void ChatTip::initialize() {
  ground_ = add(make<ColorBox>(1.f, CHAT_HEIGHT, rgb(0, 0)));
  add(image("chatbuble", {32, 32}), {0, 4});
  text_ = add(label("black-20", "", {.color = rgb(0xffffff)}), {34, 9});
  text_->setMarkup(true);
  text_->setShrinks(true);
  setUnit(true);
  on(TAPPED, this, [this] {
    setVisible(false);
    NResponder::dispatch(ApplicationCMD::CHAT_SWITCH, true, true);
  });
  NResponder::add(ApplicationCMD::GC_CHAT_MSG, this, &ChatTip::updateMsg);
  NResponder::add(ApplicationCMD::UI_MAINMENU_STATE, this,
                  [this](bool isOpen) { setVisible(!isOpen); });
  NResponder::add(ApplicationCMD::ON_GAME_ENTER, this, [this] { text_->setText(""); });
  NResponder::add(ResizeManager::RESIZED, this, &ChatTip::place);
  place();
}

void ChatTip::place() {
  const float width = static_cast<float>(StageManager::stageLayoutWidth),
              height = static_cast<float>(StageManager::stageLayoutHeight);
  width_ = width - 450;
  ground_->setWidth(width_);
  text_->setWidth(width_ - MENU);
  setClip(Rect{0, 0, width_, CHAT_HEIGHT});
  setPosition({std::trunc((width + 155 - width_) / 2), height - CHAT_HEIGHT + 10});
}

void ChatTip::setVisible(bool visible) {
  Container::setVisible(visible && UIFaceManager::chatAvailable() && UIFaceManager::chatOpening);
}

void ChatTip::updateMsg(const ChatLine& line) {
  ChatLine shown = line;
  const int limit = static_cast<int>(width_ / 22);
  const std::string words = inOneLine(readMarkup(withoutTags(line.content)).text);
  shown.content = escapeMarkup(StringUtil::getCutString(words, limit));
  shown.title.clear();
  text_->setText(ChatUtils::formatMessage(shown));
}

void Announce::initialize() {
  setViewPort(Rect{0, 0, 760, 42});
  setTouchable(false);
  NResponder::add(ApplicationCMD::ADD_ANNOUNCE, this, &Announce::announce);
}

void Announce::announce(const std::string& text) {
  if (text.empty()) return;
  texts_.push_back(text);
  if (!std::exchange(playing_, true)) start(scope(), play());
}

Sequence Announce::play() {
  for (; !texts_.empty(); texts_.pop_front()) {
    const auto strip = add(make<Container>(), {0, 20});
    strip->add(image("xt_gg"));
    // The strip fades out at its ends.
    const auto text = strip->add(
        label("black-22", "", {.color = rgb(0xffffff), .align = Align::Center, .maxWidth = 500}),
        {130, 0});
    text->setMaxHeight(42);
    text->setShrinks(true);
    text->setMarkup(true);
    text->setText(texts_.front());
    strip->setAlpha(0);
    co_await tweened(*strip, {.y = 0, .alpha = 1}, 500ms, {.ease = Ease::backIn});
    co_await after(2500ms);
    co_await tweened(*strip, {.y = -20, .alpha = 0}, 500ms, {.ease = Ease::backOut});
    strip->removeFromParent();
  }
  playing_ = false;
}

void QuestTip::initialize() {
  ground_ = add(image("questtip_bg", {WIDTH, 80}));
  title_ = add(label("black-20", "", {.color = rgb(0xffffff), .align = Align::Center}), {RIM, 6});
  title_->setMaxHeight(68);
  title_->setShrinks(true);
  setWidth(WIDTH);
  setUnit(true);
  UIModelLocator::addUI(UINameType::TIP_QUEST, *this);
  on(TAPPED, this, &QuestTip::follow);
  QuestManager::instance().bind(&QuestManager::mainQuests, this, &QuestTip::updateQuest);
}

void QuestTip::setWidth(float width) {
  ground_->setWidth(width);
  title_->setMaxWidth(width - 2 * RIM);
}

void QuestTip::updateQuest(const List<QuestInfoData>& quests) {
  quest_ = quests.empty() ? nullptr : quests.front();
  title_->setText(quest_ ? quest_->title : "");
  setVisible(quest_ != nullptr);
  if (quest_ && quest_->isNewbie != 0) QuestManager::instance().startTutorial(quest_);
}

void QuestTip::setVisible(bool visible) { Container::setVisible(visible && availAble_ && quest_); }

void QuestTip::checkAvailAble() {
  availAble_ = isOnMap();
  setVisible(quest_ != nullptr);
}

void QuestTip::follow() {
  jump_.end();
  Loop::clock().after(jump_, 100ms, [this] {
    if (!quest_ || QuestManager::instance().leadOn(*quest_)) return;
    const auto& link = quest_->guideParameters;
    if (link.empty() || JumpManager::isThere(link)) return TipManager::tell(quest_->description);
    const std::string goal = quest_->description;
    JumpManager::jump(link);
    const bool hasMenu = isOnMap() && WindowManager::currentWindow() == ViewNavigator::NONE;
    const float foot =
        static_cast<float>(StageManager::stageLayoutHeight) - (hasMenu ? ABOVE_MENU : ON_FRAME);
    TipManager::bubble(goal, nullptr,
                       {.color = ColorUtil::LABEL_TITLE,
                        .offset = foot,
                        .range = 10,
                        .durationRate = 3,
                        .isCrit = false,
                        .endsWithScreen = true});
  });
}

void ActivityTip::initialize() {
  ground_ = add(image("country_bg", {WIDTH, 66}));
  award_ = add(image("awardWord"), {0, 19});
  name_ = add(label("black-20", "", {.color = rgb(0), .align = Align::Center}), {0, 5});
  name_->setMaxHeight(31);
  name_->setShrinks(true);
  time_ = add(
      countdown("black-bf-22", {}, {.color = rgb(0xff0000), .align = Align::Center, .size = 20}),
      {0, 33});
  setWidth(WIDTH);
  setUnit(true);
  UIModelLocator::addUI(UINameType::TIP_ACTIVITY, *this);
  on(TAPPED, this, [this] {
    if (activity_) WindowManager::setCurrentWindow(WindowType::WINDOW_COUNTRY);
  });
  ActivityManager::instance().bind(&ActivityManager::activities, this,
                                   &ActivityTip::updateActivity);
}

void ActivityTip::setWidth(float width) {
  ground_->setWidth(width);
  name_->setMaxWidth(width);
  time_->setMaxWidth(width);
  award_->setX(std::trunc((width - award_->width()) / 2));
}

void ActivityTip::updateActivity(const List<ActivityInfoData>& activities) {
  constexpr int RUNS = 1, REWARDS = 2;
  activity_ = ActivityManager::instance().needTip ? activities.front() : nullptr;
  const int status = activity_ ? activity_->status : 0;
  award_->setVisible(status == REWARDS);
  name_->setVisible(status == RUNS);
  time_->setVisible(status == RUNS);
  if (status == RUNS) {
    name_->setText(activity_->activityName);
    time_->setClock({ClockType::CLOCK_ACTIVITY_TIP, activity_->activityID});
  }
  setVisible(activity_ != nullptr);
}

void ActivityTip::setVisible(bool visible) {
  Container::setVisible(visible && availAble_ && activity_);
}

void ActivityTip::checkAvailAble() {
  availAble_ = isOnMap();
  setVisible(activity_ != nullptr);
}
