#include "game/module/sacrifice/SacrificeRender.h"

#include "framework/model/Data.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/SoundManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/resource/ResourceManager.h"
#include "game/component/common/Payment.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/ItemType.h"
#include "game/constant/UINameType.h"
#include "game/module/sacrifice/SacrificeWindow.h"
#include "platform/display/Movie.h"

namespace {

constexpr Point SIZE{172, 390};
constexpr int TEN = 10;

}  // namespace

void SacrificeRender::initialize() {
  GListItemRenderer::initialize();
  setSize(SIZE.x, SIZE.y);
  picture_ = add(make<Picture>());
  cost_ = add(
      label("black-22", "", {.color = rgb(0xffcc00), .align = Align::Center, .maxWidth = SIZE.x}),
      {0, 302});
  start_ =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("MaterialWindow.btnLabelSacrifice")),
          {10, 334});
  start_->setTouchable(false);  // the whole cell is pressed
  veil_ = add(image("1000/js-mengban", SIZE));
  flames_ = add(make<Movie>(ResourceManager::getTextures("sacrificeEffect"), 24.f), {-14, 60});
  flames_->setLoops(false);
  flames_->on(MOVIE_ENDED, this, [this] {
    veil_->setVisible(false);
    flames_->setVisible(false);
    burning_.end();
    tellHarvest();
  });
  for (const Ptr<Node>& shown : {veil_, Ptr<Node>(flames_)}) {
    shown->setVisible(false);
    shown->setTouchable(false);
  }
  on(TRIGGERED, this, &SacrificeRender::offer);
  on(REMOVED_FROM_STAGE, this, [this] { burning_.end(); });
  NResponder::add(ApplicationCMD::GC_SACRIFICE_RESULT, this, &SacrificeRender::offered);
}

bool SacrificeRender::isFree(int times) const {
  return SacrificeWindow::LeftFreeTimes >= times && data()->enableFreeSacrifice == 1;
}

void SacrificeRender::show(SacrificeModeInfoData* mode) {
  const bool isMode = mode && mode->materialType != MaterialType::TYPE_NULL;
  picture_->setTexture(StyleManager::texture(
      "1000/" +
      MaterialType::getSacriceImage(mode ? mode->materialType : MaterialType::TYPE_NULL)));
  cost_->setVisible(isMode);
  start_->setVisible(isMode);
  if (!isMode) return;
  if (mode->materialType >= 1 && mode->materialType <= 6) {
    start_->setName(UINameType::BUTTON_SACRIFICE + textOf(mode->materialType));
  }
  const bool isTen = SacrificeWindow::TenTimeSacrifice && !mode->extraInfo.empty();
  const int cost = isFree(isTen ? TEN : 1) ? 0
                   : isTen                 ? Data::parse(mode->extraInfo).integer("tenCost")
                                           : mode->goldCost;
  cost_->setText(CapitalType::getAmount(CapitalType::TYPE_GOLD_CHARGE, cost));
}

void SacrificeRender::offer() {
  if (!data() || data()->materialType == MaterialType::TYPE_NULL || flames_->visible()) return;
  const bool isTen = SacrificeWindow::TenTimeSacrifice;
  const int mode = data()->modeID;
  waitsFor_ = mode;
  if (!isFree(isTen ? TEN : 1)) {
    return pay({start_, std::static_pointer_cast<Control>(shared_from_this())},
               ConsumeType::SACRIFICE, {mode, isTen ? 1 : 0},
               {.until = ApplicationCMD::GC_SACRIFICE_RESULT});
  }
  awaitAnswer({start_, std::static_pointer_cast<Control>(shared_from_this())},
              isTen ? MaterialCGMessage::CG_START_TEN_SACRIFICE(mode)
                    : MaterialCGMessage::CG_START_SACRIFICE(mode),
              ApplicationCMD::GC_SACRIFICE_RESULT);
}

void SacrificeRender::offered(const MaterialGCMessage::GC_SACRIFICE_RESULT& result) {
  if (waitsFor_ == 0 || result.modeID != waitsFor_) return;
  waitsFor_ = 0;
  result_ = result;
  if (isOnStage()) SoundModelLocator::playSound(SoundType::SOUND_SACRIFICE);
  const bool isShown = isOnStage() && flames_->frameCount() > 0;
  if (SacrificeWindow::TenTimeSacrifice || !isShown) return tellHarvest();
  veil_->setVisible(true);
  flames_->setVisible(true);
  burning_.show({start_});
  flames_->stop();
  flames_->play();
}

void SacrificeRender::tellHarvest() {
  const int multiple = result_.understandingMultiple;
  if (!data() || !isOnStage() ||
      (multiple != 1 && multiple != 2 && multiple != 4 && multiple != 10))
    return;
  const auto self = std::static_pointer_cast<Node>(shared_from_this());
  BubbleArgs words{.size = 24, .color = ColorUtil::getColorByMultiple(multiple)};
  if (multiple > 1) {
    TipManager::bubble("", self,
                       {.offset = 45,  // the harvest rises below it
                        .icon = StyleManager::texture("1000/js-crit-" + textOf(multiple))});
    words.offset = 50;
  }
  TipManager::bubble(
      MaterialType::getMaterialName(data()->materialType) + " +" + textOf(result_.outputMaterial),
      self, words);
}
