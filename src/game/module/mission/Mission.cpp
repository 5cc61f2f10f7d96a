#include "game/module/mission/Mission.h"

#include <cmath>

#include "game/common/GameConfig.h"
#include "game/common/managers/BattleManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/tutorial/TutorialModal.h"
#include "game/constant/ApplicationCMD.h"
#include "game/module/mission/MissionItem.h"
#include "platform/display/Touch.h"
#include "platform/motion/Tween.h"
#include "platform/text/Language.h"

namespace {

constexpr Point MAP{1280, 800};
constexpr Time TURN = 500ms;
constexpr int FIGHT = 1;  // the type of the stages that lead through a chapter

void forgetStage() {
  BattleManager::gotoChapterID = BattleManager::gotoRaidID = 0;
  BattleManager::needRefresh = true;
}

// Between top and bottom of the plate that it stands on.
void middle(Node& text) {
  const auto& plate = text.parent()->children().front();
  text.setY(std::floor((plate->height() - text.height()) / 2));
}

}  // namespace

void registMission() {
  static Scope life;
  life.end();
  NResponder::add(ApplicationCMD::ROLE_END, life, &forgetStage);
  ScreenManager::registScreen<Mission>(ScreenType::MISSION_SCREEN);
}

void Mission::initialize() {
  Screen::initialize();
  makeMap();
  makeButtons();
  always(ApplicationCMD::GC_RAID_CHAPTER_INFO, &Mission::arrived);
}

void Mission::makeMap() {
  const auto picture = [](const Ptr<Container>& where, float x) {
    return where->add(make<GIcon>(MAP, GIcon::Memory::Kept), {x, 0});
  };
  land_ = add(make<Container>());
  map_ = land_->add(make<Container>());
  const auto grounds = map_->add(make<Container>());
  former_ = picture(grounds, 0);
  ground_ = picture(grounds, 0);
  stages_ = map_->add(make<Container>());
  previousMap_ = picture(map_, -MAP.x);
  nextMap_ = picture(map_, MAP.x);
  for (const Ptr<Node>& shown : {Ptr<Node>(grounds), Ptr<Node>(previousMap_), Ptr<Node>(nextMap_)})
    shown->on(TOUCHED, this, &Mission::swipe);
  arrow_ = map_->add(image("arrow"));
  arrow_->setTouchable(false);
  arrow_->setVisible(false);
  setViewPort(Rect{0, 0, MAP.x, MAP.y});
}

void Mission::makeButtons() {
  title_ = add(make<Container>());
  const auto plate = title_->add(image("fb-ditu"));
  name_ = title_->add(label("lishugrow-30", "",
                            {.color = rgb(0xffffec),
                             .align = Align::Center,
                             .maxWidth = plate->width(),
                             .size = Language::of(GameConfig::language).letters.titles}));
  name_->setShrinks(true);
  previous_ = add(StyleManager::createButton("4/arrow_left"));
  previous_->on(TRIGGERED, this, [this] { turn(Way::Previous); });
  next_ = add(StyleManager::createButton("4/arrow_right"));
  next_->on(TRIGGERED, this, [this] { turn(Way::Next); });
  branch_ = add(make<Container>());
  const auto sign = branch_->add(image("branch"));
  branchName_ = branch_->add(
      label("blackgrow-24", "", {.align = Align::Center, .maxWidth = sign->width() - 20}), {10, 0});
  branchName_->setShrinks(true);
  branch_->setUnit(true);
  branch_->on(TOUCHED, this, &Mission::touchBranch);
}

void Mission::onResize() {
  if (!land_) return;
  placeMap();
  constexpr float GAP = 8;
  const float top = land_->y() < 0 ? 40 : 64;  // where the map is cut off, its prizes lie higher
  const float width = title_->width(), middle = top + title_->height() / 2,
              left = std::floor((StageManager::stageLayoutBounds().width - width) / 2);
  const auto place = [middle](Node& node, float x) {
    node.setPosition({x, std::floor(middle - node.height() / 2)});
  };
  const float before = left - previous_->width() - GAP, behind = left + width + GAP;
  place(*title_, left);
  place(*previous_, before);
  place(*next_, behind);
  // On a wide stage the last city lies at the right, and there is room at the left.
  constexpr float HUD = 150;
  const float first = before - GAP - branch_->width();
  place(*branch_, first > HUD ? first : behind + next_->width() + GAP);
}

// What a wide stage cuts off above and below leaves the road and its prizes between title and
// bottom bar. Where it would cut off more, the map is a little flatter.
void Mission::placeMap() {
  constexpr float ROAD_TOP = 216, ROAD_BOTTOM = 675, TITLE = 106, BOTTOM_BAR = 78;
  StageManager::cover(*land_, MAP.x, MAP.y);
  const float height = StageManager::stageLayoutBounds().height, room = height - BOTTOM_BAR - TITLE,
              road = ROAD_BOTTOM - ROAD_TOP,
              scale = std::max(height / MAP.y, std::min(land_->scaleX(), room / road));
  land_->setScaleY(scale);
  const float least = std::min(0.f, height - MAP.y * scale);
  land_->setY(std::clamp(TITLE + (room - road * scale) / 2 - ROAD_TOP * scale, least, 0.f));
}

// After a line-up that was cancelled, nothing has changed.
void Mission::prepareOpen(const std::any&, Call onPrepared) {
  checkInitialize();
  if (!std::exchange(BattleManager::needRefresh, true) && chapter_) return onPrepared();
  onPrepared_ = std::move(onPrepared);
  SceneCGMessage::CG_REQUEST_RAID_CHAPTER_INFO(std::exchange(BattleManager::gotoChapterID, 0),
                                               BattleManager::gotoRaidID);
}

void Mission::onOpen() {
  SoundModelLocator::playMusic(SoundType::MUSIC_RAIDFACE);
  layOut();
}

void Mission::onClose() {
  stopTweens(*map_);
  turn_.reset();
  onPrepared_ = nullptr;
}

void Mission::arrived(const Ptr<RaidChapterInfoData>& chapter) {
  chapter_ = chapter;
  if (const auto prepared = std::exchange(onPrepared_, nullptr)) return prepared();
  if (!isOpen()) return;  // the next opening shows it
  if (turn_ && turn_->chapterID == chapter->chapterID) {
    slide(std::exchange(turn_, std::nullopt)->way);
  } else if (!isTweening(*map_)) {
    layOut();
  }
}

void Mission::turn(Way way) {
  const bool isBack = way == Way::Previous;
  if (!(isBack ? previous_ : next_)->visible()) return;
  turn_ = {way, isBack ? chapter_->previousChapterID : chapter_->nextChapterID};
  SceneCGMessage::CG_REQUEST_RAID_CHAPTER_INFO(turn_->chapterID, 0);
}

void Mission::swipe(Touch& touch) {
  if (touch.phase() != Phase::Ended) return;
  const float way = (touch.position().x - touch.start().x) / StageManager::scaleFactor;
  if (std::abs(way) > static_cast<float>(StageManager::stageLayoutWidth) / 4)
    turn(way > 0 ? Way::Previous : Way::Next);
}

void Mission::touchBranch(Touch& touch) {
  branch_->setAlpha(touch.phase() == Phase::Began || touch.phase() == Phase::Moved ? 0.7f : 1);
  if (touch.phase() != Phase::Ended || !touch.isOver(*branch_)) return;
  if (touch.isSecondClick()) return;  // the way back stands there by then
  SoundModelLocator::playSound(SoundType::SOUND_CLICK);
  turn_.reset();
  const int main = chapter_->branchChapterID;
  SceneCGMessage::CG_REQUEST_RAID_CHAPTER_INFO(main > 0 ? main : chapter_->previousChapterID, 0);
}

// The small picture comes in at the side, and stays until the large one is there.
void Mission::slide(Way way) {
  const auto side = static_cast<float>(way);
  const auto& preview = way == Way::Previous ? previousMap_ : nextMap_;
  map_->setX(0);
  preview->setX(-side * MAP.x);
  preview->setSource(ResourcePath::getMissionSmallBGImage(chapter_->backgroundImage));
  preview->setVisible(true);
  TutorialModal::instance().hide();
  tween(*map_, {.x = side * MAP.x}, TURN, {.done = [this, preview] {
    preview->setX(0);
    layOut();
  }});
}

void Mission::layOut() {
  map_->setX(0);
  name_->setText(chapter_->chapterName);
  middle(*name_);
  showButtons();
  showStages();
  showGround();
}

void Mission::showButtons() {
  const bool hasBranch = chapter_->branchChapterID > 0;
  const bool isBranch = !hasBranch && chapter_->isBranch > 0;
  previous_->setVisible(!isBranch && chapter_->previousChapterID != 0);
  next_->setVisible(!isBranch && chapter_->nextChapterID != 0);
  next_->setEnabled(chapter_->finished != 0);
  branch_->setVisible(isBranch || (hasBranch && chapter_->branchChapterUnlocked > 0));
  branchName_->setText(isBranch ? chapter_->previousChapterName : chapter_->branchChapterName);
  middle(*branchName_);
}

void Mission::showStages() {
  const MissionItem* last = nullptr;  // that was won on the way through
  bool wantsArrow = chapter_->finished == 0;
  arrow_->setVisible(false);
  for (std::size_t i = 0; i < chapter_->raids.size(); ++i) {
    const auto& stage = chapter_->raids[i];
    if (i == items_.size()) items_.push_back(stages_->add(make<MissionItem>()));
    MissionItem& item = *items_[i];
    item.setData(stage);
    item.setAlerting(BattleManager::gotoRaidID > 0 && BattleManager::gotoRaidID == stage->raidID);
    const bool isNext = last && stage->finished <= 0 && stage->unlocked > 0 &&
                        stage->previousRaidID == last->data()->raidID;
    if (stage->finished > 0 && stage->raidType == FIGHT) last = &item;
    if (wantsArrow && isNext) {
      showArrow(*last, item);
      wantsArrow = false;
    }
  }
  for (std::size_t i = chapter_->raids.size(); i < items_.size(); ++i) items_[i]->setData(nullptr);
}

void Mission::showArrow(const MissionItem& from, const MissionItem& to) {
  const Point start = from.centre(), way = to.centre() - start;
  arrow_->setRotation(0);
  arrow_->setWidth(std::hypot(way.x, way.y));
  arrow_->setPosition({start.x - 8, start.y});
  arrow_->setRotation(std::atan2(way.y, way.x));
  arrow_->setVisible(true);
}

// The former picture stays beneath until the new one is there.
void Mission::showGround() {
  const auto url = ResourcePath::getMissionBackgroundImage(chapter_->backgroundImage);
  if (ground_->url().empty()) {
    previousMap_->setSource(ResourcePath::getMissionSmallBGImage(chapter_->backgroundImage));
    previousMap_->setX(0);
  }
  if (ground_->url() != url) {
    std::swap(ground_, former_);
    if (!former_->isLoaded()) former_->setSource(std::string());  // nobody waits for it any more
    ground_->parent()->add(ground_);
    ground_->setSource(url);
  }
  ground_->fetch([this] { settle(); });
}

void Mission::settle() {
  if (!ground_->isLoaded())
    ground_->setSource(ResourcePath::getMissionSmallBGImage(chapter_->backgroundImage));
  former_->setSource(std::string());
  showPreview(*previousMap_, chapter_->previousBackgroundImage, Way::Previous);
  showPreview(*nextMap_, chapter_->nextBackgroundImage, Way::Next);
  if (isOpen()) pointAtStage();
}

void Mission::showPreview(GIcon& preview, int picture, Way side) {
  preview.setVisible(false);
  preview.setX(-static_cast<float>(side) * MAP.x);
  if (picture != 0) preview.setSource(ResourcePath::getMissionSmallBGImage(picture));
}

void Mission::pointAtStage() {
  const auto marked = std::ranges::find_if(items_, &MissionItem::isAlerting);
  if (marked != items_.end())
    TutorialModal::instance().pointTarget(*marked, {.direction = Pointer::Above});
}
