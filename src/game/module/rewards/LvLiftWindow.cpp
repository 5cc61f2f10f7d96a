#include "game/module/rewards/LvLiftWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/common/Burst.h"
#include "game/constant/ApplicationCMD.h"

void LvLiftWindow::initialize() {
  TabWindow::initialize();
  add(image("windowBox2", {893, 104}), {24, 10});
  add(image("4/gift_title2"), {260, 26});
  hero_ = add(icon(ResourcePath::getHeroHalfImage("20035"), {206, 288}), {680, 200});
  none_ = add(label("black-22", localText("LvLiftWindow.none"),
                    {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = 560}),
              {64, 270});
  none_->setVisible(false);
  bags_ = add(list<LvItem>({LvItem::SIZE.x, 366}, vertical(5)), {24, 122});
  always(ApplicationCMD::GC_LIMIT_SALE_PANEL, [this](const List<LimitBonusBagDataShort>& bags) {
    none_->setVisible(bags.empty());
    hero_->setVisible(bags.size() < 2);  // else there is no room for him
    bags_->fill(bags, Select::None);
  });
  always(ApplicationCMD::GC_BUY_LIMIT_SALE_BAG_SUCCESS, [this] { hasBought_ = true; });
}

void LvLiftWindow::onOpen() {
  LvllimitsaleCGMessage::CG_SHOW_LIMIT_SALE_BAG_PANEL();
  if (!std::exchange(hasBought_, false)) return;
  SoundModelLocator::playSound(SoundType::SOUND_TASKCOMPLETE);
  burst(*this, {470, 62}, {"4/redBoxSmall", "capital_1", "capital_3"},
        {.count = 24, .height = 220});
}
