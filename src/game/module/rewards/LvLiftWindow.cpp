/*
 * Lists the bags on sale, asking for them at each opening. An empty list shows a note instead, and
 * a short one leaves room for the hero's scene. A purchase is only remembered when it happens and
 * is celebrated when this window next opens.
 */
#include "game/module/rewards/LvLiftWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/Burst.h"
#include "game/component/common/HeroScene.h"
#include "game/constant/ApplicationCMD.h"

namespace {
constexpr float TOP = 122, GAP = 5;  // of the bags
// Two rows end at 122 + 67 + 5 + 67 = 261; a third would reach 333, so from three bags on the
// scene is hidden.
constexpr std::size_t ABOVE_HIM = 2;
}  // namespace

void LvLiftWindow::initialize() {
  TabWindow::initialize();
  add(image("windowBox2", {893, 104}), {24, 10});
  add(image("4/gift_title2"), {260, 26});
  scene_ = add(make<HeroScene>(Point{894, 386}, "20035", Rect{600, 158, 230, 322}), {28, 122});
  none_ = add(label("black-22", localText("LvLiftWindow.none"),
                    {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = 560}),
              {64, 270});
  none_->setVisible(false);
  bags_ = add(list<LvItem>({LvItem::SIZE.x, 366}, vertical(GAP)), {24, TOP});
  always(ApplicationCMD::GC_LIMIT_SALE_PANEL, [this](const List<LimitBonusBagDataShort>& bags) {
    none_->setVisible(bags.empty());
    scene_->setVisible(bags.size() <= ABOVE_HIM);
    bags_->fill(bags, Select::None);
  });
  always(ApplicationCMD::GC_BUY_LIMIT_SALE_BAG_SUCCESS, [this] { hasBought_ = true; });
}

void LvLiftWindow::onOpen() {
  LvllimitsaleCGMessage::CG_SHOW_LIMIT_SALE_BAG_PANEL();
  // The flag is read and cleared in one step, so several purchases between two openings give one
  // burst.
  if (!std::exchange(hasBought_, false)) return;
  burst(*this, {470, 62}, {"4/redBoxSmall"},
        {.count = 24, .height = 220, .sound = SoundType::SOUND_TASKCOMPLETE});
}
