#include "game/module/adorn/AdornHuifuDialog.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/item/ItemIcon.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Adorn.h"

AdornHuifuDialog::AdornHuifuDialog() : Dialog(localText("AdornHuifuDialog.abilityProperty")) {}

void AdornHuifuDialog::initialize() {
  Dialog::initialize();
  add(label("black-20", localText("AdornHuifuDialog.huiFuProperty"),
            {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = 496}),
      {24, 62});
  add(image("dialog_line", {496, 0}), {24, 94});
  icon_ = add(make<ItemIcon>(Point{78, 78}, ItemIcon::Stars::Small), {40, 124});
  float y = 106;
  for (auto& property : properties_) {
    property = add(make<SimpleLabel>("", SimpleLabelLook{.maxWidth = 360}), {150, y});
    y += 29;
  }
  add(image("dialog_line", {496, 0}), {24, 228});
  skill_ = add(make<SimpleLabel>(
                   localText("Adorn.JiNeng"),
                   SimpleLabelLook{.maxWidth = 480, .align = Align::Center, .style = "black-20"}),
               {32, 244});
  add(button(StyleManager::STYLE_BUTTON_GREEN, localText("common.confirm")), {113, 303})
      ->on(TRIGGERED, this, &AdornHuifuDialog::restore);
  add(button(StyleManager::STYLE_BUTTON_GREEN, localText("common.cancel")), {279, 303})
      ->on(TRIGGERED, this, &AdornHuifuDialog::goBack);
  always(ApplicationCMD::GC_CAVE_FREE_TIMES, [this](int freeTimes) { freeCaveTimes_ = freeTimes; });
}

void AdornHuifuDialog::onData() {
  const auto* opening = data<AdornOpening>();
  item_ = opening->item;
  freeCaveTimes_ = opening->freeCaveTimes;
  icon_->setItem(&item_);
  const Data extra = Data::parse(item_.extraInfo);
  const std::vector<Data> rows = extra.list("backAdornProperty");
  for (std::size_t row = 0; row < UtilsAdorn::ROWS; ++row)
    UtilsAdorn::propertyOf(rows, row).value_or(AdornProperty()).showOn(*properties_[row]);
  const bool hasSkill = extra.has("backAdornSkillName") && extra.has("backAdornShowDesc");
  skill_->setTitle(hasSkill ? extra.text("backAdornSkillName") : localText("Adorn.JiNeng"));
  skill_->setText(extra.text("backAdornShowDesc"));
}

void AdornHuifuDialog::restore() {
  if (!UtilsAdorn::isStillThere(item_)) {
    TipManager::bubble(localText("consume.changed"));
    return hide();
  }
  AdornCGMessage::CG_RECOVER_CAVE(item_.bagId, item_.index, UtilsAdorn::wearerOf(item_));
  goBack();
}

void AdornHuifuDialog::goBack() {
  WindowManager::showWindow(WindowType::WINDOW_ADORN_CARVE, AdornOpening{item_, freeCaveTimes_});
}
