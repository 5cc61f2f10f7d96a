#include "game/module/city/AreaItem.h"

#include <cmath>

#include "game/common/model/SoundModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/component/common/Outline.h"
#include "game/constant/UINameType.h"
#include "game/constant/UtilsBuildingPostion.h"
#include "platform/display/Movie.h"
#include "platform/display/Touch.h"

namespace {

constexpr float LIGHTS_A_SECOND = 24;

// The ground that belongs to a plot, as far as the middle of the lanes around it.
class PlotGround final : public Node {
 public:
  Rect content() const override { return {-30, 48, 220, 110}; }

 protected:
  void paint(const Place&, Canvas&) const override {}
  Ptr<Node> hitInside(Point own) override {
    const Rect area = content();
    const float across = std::abs(own.x - area.x - area.width / 2) / area.width;
    const float down = std::abs(own.y - area.y - area.height / 2) / area.height;
    return across + down < 0.5f ? Node::hitInside(own) : nullptr;
  }
};

}  // namespace

void AreaItem::initialize() {
  block_ = add(make<Container>());
  block_->setUnit(true);
  block_->add(make<PlotGround>());
  flag_ = add(image("4/building_update"), {112, 38});
  timeBack_ = add(image("namebg", {110, 26}), {25, 12});
  time_ = add(countdown("black-bf-20", {},
                        {.color = rgb(0xc79201), .align = Align::Center, .maxWidth = 110}),
              {25, 13});
  add(image("4/tb-dengji"), {62, 116})->setTouchable(false);
  level_ = add(
      label("black-bf-16", "", {.color = rgb(0x000000), .align = Align::Center, .maxWidth = 36}),
      {62, 118});
  time_->setTouchable(false);
  level_->setTouchable(false);
  hammer_ = add(make<Movie>(StyleManager::textures("biuldHammer")), {48, 40});
  for (const Ptr<Node>& part : {flag_, timeBack_, Ptr<Node>(hammer_)}) {
    part->on(TOUCHED, this, [this, part = part.get()](Touch& touch) {
      if (touch.phase() == Phase::Ended && touch.isOver(*part)) strike();
    });
  }
  UIModelLocator::addUI(UINameType::RENDER_SPEEDHARMMER + ("_" + textOf(index_)), *hammer_);
  light_ = add(make<Movie>(StyleManager::textures("levelupSmall"), LIGHTS_A_SECOND));
  light_->setLoops(false);
  light_->setTouchable(false);
  light_->on(MOVIE_ENDED, this, [this] { light_->setVisible(false); });
  light_->setVisible(false);
  setVisible(false);
}

void AreaItem::setData(int areaType, Ptr<BuildingInfoData> building) {
  UIModelLocator::removeUI(name_, *block_);
  areaType_ = areaType;
  building_ = std::move(building);
  setVisible(building_ != nullptr);
  if (!building_) return;
  showPicture();
  if (const auto place = UtilsBuildingPostion::getBuildingPos(areaType, building_->index)) {
    setPosition(*place);
  }
  level_->setText(textOf(building_->level));
  showUpgrade();
  name_ = UINameType::getAreaNameByType(areaType, building_->index);
  UIModelLocator::addUI(name_, *block_);  // it may be pointed at as it stands now
}

void AreaItem::updateData(const BuildingUpdateInfoData& update) {
  if (!building_) return;
  const bool isHigher = building_->level < update.level;
  building_->canSpeedup = update.canSpeedup;
  building_->levelupLeftTime = update.levelupLeftTime;
  building_->levelupSilverCost = update.levelupSilverCost;
  building_->levelupWoodCost = update.levelupWoodCost;
  building_->output = update.output;
  building_->level = update.level;
  level_->setText(textOf(building_->level));
  showUpgrade();
  if (!isHigher) return;
  SoundModelLocator::playSound(SoundType::SOUND_BUILDINGLEVELUP);
  light_->setVisible(light_->frameCount() > 0);
  light_->stop();
  light_->play();
}

void AreaItem::showPicture() {
  if (std::exchange(image_, building_->modelImage) == image_) return;
  if (picture_) block_->remove(picture_);
  picture_ = block_->add(outlined("4/" + textOf(image_)));
}

// The hammer stands still as long as the player may strike with it.
void AreaItem::showUpgrade() {
  const int seconds = building_->levelupLeftTime;
  const bool isBuilding = seconds > 0;
  for (const Ptr<Node>& part : {flag_, timeBack_, Ptr<Node>(time_), Ptr<Node>(hammer_)}) {
    part->setVisible(isBuilding);
  }
  hammer_->stop();
  if (!isBuilding) return;
  if (building_->canSpeedup == 0) hammer_->play();
  time_->start(seconds, [this] {
    timeBack_->setVisible(false);
    time_->setVisible(false);
  });
}

void AreaItem::strike() {
  SoundModelLocator::playSound(SoundType::SOUND_USEITEM);
  if (building_) AreaCGMessage::CG_SPEEDUP_UPGRADE_BUILDING(areaType_, building_->index);
}
