#include "game/component/tutorial/Talker.h"

#include "framework/model/Data.h"
#include "game/common/managers/Escape.h"
#include "game/common/managers/LayerManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/tutorial/TutorialGraphics.h"
#include "platform/data/Text.h"
#include "platform/display/Movie.h"
#include "platform/display/Stage.h"
#include "platform/motion/Tween.h"

namespace {

constexpr float WIDTH = 790, MIDDLE = WIDTH / 2, HEIGHT = 350, SLIDE = 300;
constexpr int PLAYER = 1;

}  // namespace

void Talker::initialize() {
  dark_ = StageManager::createStageModalBlocker();
  speaker_ = add(make<Container>(), {MIDDLE, 0});
  speaker_->setPivot({MIDDLE, 0});
  body_ = speaker_->add(make<GIcon>(Point{}, GIcon::Memory::Kept));
  speaker_->add(image("trialDialog_bg", {505, 140}), {280, 200});
  words_ = add(label("black-22", "", {.color = rgb(0x3a2106), .maxWidth = 400}));
  next_ = add(make<Movie>(StyleManager::textures("XSX"), 24.f));
  next_->setTouchable(false);
  Stage::root().on(TOUCHED, this, [this](Touch& touch) {
    if (isOpen() && line_ > 0 && touch.phase() == Phase::Ended) nextLine();
  });
  escapeCloses(scope(), *words_, [this] { nextLine(); });
  NResponder::add(ResizeManager::RESIZED, this, [this] {
    stopTweens(*this);
    setPosition(place());
  });
}

void Talker::talk(Ptr<DialogueStepInfoData> turn, Call onEnd, Backdrop backdrop, int position) {
  checkInitialize();
  turn_ = std::move(turn);
  onEnd_ = std::move(onEnd);
  position_ = position;
  line_ = 0;
  readPictures();
  Container& top = LayerManager::getLayer(Layer::Top);
  if (backdrop == Backdrop::Dark) {
    top.add(dark_);
  } else {
    dark_->removeFromParent();
  }
  arrange();
  show(top);
}

Point Talker::place() const {
  const auto width = static_cast<float>(StageManager::stageLayoutWidth),
             height = static_cast<float>(StageManager::stageLayoutHeight);
  return {position_ == LEFT ? 0 : width - WIDTH, height - HEIGHT};
}

void Talker::play(List<DialogueStepInfoData> turns, Backdrop backdrop) {
  if (turns.empty()) return hide();
  const auto turn = turns.front();
  turns.erase(turns.begin());
  talk(
      turn, [this, turns, backdrop] { play(turns, backdrop); }, backdrop, turn->position);
}

void Talker::arrange() {
  const bool isLeft = position_ == LEFT;
  speaker_->setScaleX(isLeft ? 1.f : -1.f);
  words_->setPosition({isLeft ? 320.f : 45.f, 245});
  words_->setText("");
  next_->setPosition({isLeft ? 740.f : 450.f, 275});
  body_->setSource(turn_->halfBodyType == PLAYER
                       ? ResourcePath::getCharacterHalfImage(PlayerModelLocator::instance().icon)
                       : ResourcePath::getHeroHalfImage(turn_->halfBodyID));
  body_->registCallBack([this] { body_->setScale(HEIGHT / body_->content().height); });
}

// "1,9,9,-20,-20|3,…": the line, and the picture that is seen with it.
void Talker::readPictures() {
  pictures_.clear();
  for (const auto& entry : split(Data::parse(turn_->extraInfo).text("parameters"), '|')) {
    const auto comma = entry.find(',');
    if (comma == std::string::npos) continue;
    pictures_[static_cast<std::size_t>(integerOf(entry.substr(0, comma)))] =
        entry.substr(comma + 1);
  }
}

void Talker::onOpen() {
  const Point end = place();
  setPosition({position_ == LEFT ? end.x - SLIDE : end.x + SLIDE, end.y});
  tween(*this, {.x = end.x}, 400ms, {.ease = Ease::backOut});
  nextLine();
}

void Talker::nextLine() {
  picture_.reset();
  if (line_ >= turn_->contents.size()) {
    const auto done = std::exchange(onEnd_, nullptr);
    hide();
    if (done) done();
    return;
  }
  words_->setText(turn_->contents[line_++]);
  SoundModelLocator::playSound(SoundType::SOUND_PRINT);
  const auto picture = pictures_.find(line_);
  if (picture == pictures_.end()) return;
  picture_ = make<TutorialGraphics>(picture->second);
  picture_->showGraphics();
}

void Talker::onClose() {
  line_ = 0;
  picture_.reset();
  dark_->removeFromParent();
}
