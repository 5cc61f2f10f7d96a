/*
 * Lets the player sign up while a clock runs down, with the latest news in four lines below.
 * GC_REGIST_PANEL reaches onData, which ends the button's waiting, starts the clock and sets the
 * button by the player's state. The clock's steps call count, which queries the server at
 * intervals, while GC_REGIST_INFO feeds addNews. Closing stops the clock and resets steps and
 * news, so each opening begins afresh.
 */
#include "game/module/crossArena/CrossArenaRegister.h"

#include "framework/model/Data.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/UIModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/Panels.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/UINameType.h"
#include "game/net/protocol/Crossarenaclient.h"

namespace {

constexpr Point SIZE{640, 540};
constexpr int OPEN = 0, REGISTERED = 1, NEWS_STEPS = 3;
// MIDDLE is the column left between the two figures: 640 - 2 * 190 = 260.
constexpr float LINE = 28, LEFT = 190, MIDDLE = SIZE.x - 2 * LEFT;

}  // namespace

void CrossArenaRegister::initialize() {
  TextureWindow::initialize();
  add(make<BackgroundCurtain>(SIZE));
  makePeople();
  const auto title = add(image("4/crossArena_title"));
  title->setPosition({std::floor((SIZE.x - title->width()) / 2), 4});
  addCloseButton("close", {SIZE.x - 52, 8});
  help_ = add(StyleManager::createButton("btn_help"), {18, 12});

  const auto centred = [this](const char* style, const std::string& text, float y, Color color) {
    const auto made =
        add(label(style, text, {.color = color, .align = Align::Center, .maxWidth = MIDDLE}),
            {LEFT, y});
    made->setShrinks(true);
    return made;
  };
  centred("black-22", localText("CrossAreana.timeLeft"), 116, ColorUtil::LABEL_TITLE);
  time_ = add(countdown("black-30", {},
                        {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = MIDDLE}),
              {LEFT, 150});
  condition_ = centred("black-20", "", 210, ColorUtil::LABEL_NORMAL);
  register_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("CrossAreana.register")),
                  {(SIZE.x - 152) / 2, 262});
  register_->on(TRIGGERED, this,
                [this] { waiting_.begin(*register_, CrossarenaclientCGMessage::CG_REGIST()); });
  UIModelLocator::addUI(UINameType::CROSSARENA_REGISTER, *register_);

  // Four lines of 28 plus 14 above and below make the box 140 high, with the first line at 386 +
  // 14 = 400. The 4 has to follow the size of news_.
  add(image("windowBox2", {SIZE.x - 40, 4 * LINE + 28}), {20, 386});
  for (std::size_t i = 0; i < news_.size(); ++i) {
    news_[i] = add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 560}),
                   {40, 400 + LINE * static_cast<float>(i)});
    news_[i]->setShrinks(true);
  }
  clearNews();
  always(ApplicationCMD::GC_REGIST_INFO,
         [this](const std::string& content, const std::string&) { addNews(content); });
}

void CrossArenaRegister::makePeople() {
  constexpr float SCALE = 0.56f;
  // A negative scaleX mirrors the picture and lets it extend leftwards from x, which is why the
  // second figure is placed at the right edge.
  const auto person = [this](int hero, float x, float scaleX) {
    const auto made = add(icon(ResourcePath::getHeroHalfImage(hero)), {x, 74});
    made->setScaleX(scaleX), made->setScaleY(SCALE);
    made->setTouchable(false);
  };
  person(20074, -6, SCALE);
  person(20064, SIZE.x + 6, -SCALE);
}

void CrossArenaRegister::onData() {
  const auto* told = data<CrossarenaclientGCMessage::GC_REGIST_PANEL>();
  // Ends the wait begun by a click before the button is set below, so that the panel has the last
  // word on its state.
  waiting_.end();
  clock_.start(
      told->leftTime, [this] { hide(); }, [this] { count(); });
  time_->setClock(ClockType::CLOCK_CROSSARENA_BEGIN);
  condition_->setText(StringUtil::substitute(localText("CrossAreana.condition"), told->level));
  // Only OPEN enables the button. A state that is neither OPEN nor REGISTERED disables it but
  // keeps the ordinary caption.
  register_->setEnabled(told->stat == OPEN);
  register_->setText(
      localText(told->stat == REGISTERED ? "CrossAreana.hadRegister" : "CrossAreana.register"));
  const std::string desc = Data::parse(told->extraInfo).text("desc");
  if (!desc.empty())
    TipManager::registTip(
        *help_, [desc] { return std::any(desc); },
        Placement{.anchor = Anchor::TopLeft, .offset = {50, 0}, .space = help_});
}

void CrossArenaRegister::count() {
  // The count is tested before it is raised, so queries go out at steps 0, 3, 6 and so on: at the
  // first step, then at every third.
  if (steps_++ % NEWS_STEPS == 0) CrossarenaclientCGMessage::CG_REGIST_QUERY();
}

void CrossArenaRegister::addNews(const std::string& content) {
  // Each line takes the text of the one below it. Going upwards through the indexes copies every
  // text before it is overwritten: a, b, c, d with the news e become b, c, d, e.
  for (std::size_t i = 1; i < news_.size(); ++i) news_[i - 1]->setText(news_[i]->text());
  news_.back()->setText(content);
}

void CrossArenaRegister::onClose() {
  clock_.stop();
  steps_ = 0;
  clearNews();
}

void CrossArenaRegister::clearNews() {
  for (const auto& line : news_) line->setText("");
  // Stands in the last line, where news enters, so it moves up with the others and is gone after
  // the fourth piece of news.
  news_.back()->setText(localText("CrossAreana.awaitNews"));
}
