#include "game/module/gem/WeaponInlayDesc.h"

#include "framework/model/Data.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/Panels.h"
#include "game/component/common/ScrollText.h"
#include "game/component/common/Showcase.h"
#include "game/module/gem/GemRender.h"

void WeaponInlayDesc::initialize() {
  constexpr float LEFT = 24, WIDTH = SIZE.x - 2 * LEFT, CAPTION = 110, TOP = 214;
  add(make<WindowTile>(SIZE));
  adviser_ = add(make<NpcTalker>(), {0, 70});
  adviser_->setScale(0.88f);
  adviser_->setClip(Rect{-40, 0, 580, 424});
  adviser_->talk(localText("WeaponWindow.weaponNpcTalk"));
  content_ = add(make<Container>());
  showcase_ = content_->add(make<Showcase>(Point{SIZE.x, TOP}));
  const auto cell = make<GemCell>();
  cell->setScale(2.1f);
  cell_ = showcase_->present(cell);
  count_ = content_->add(
      label("black-24", "", {.color = ColorUtil::WHITE, .align = Align::Right, .maxWidth = 100}),
      {196, 114});  // the cell's lower right corner
  desc_ = content_->add(make<ScrollText>(Point{WIDTH, 60}), {LEFT, TOP + 14});
  progress_ = content_->add(make<Container>(), {LEFT, TOP + 88});
  progress_->add(
      label("black-20", localText("GemNew.jinglianPro"), {.color = ColorUtil::LABEL_NORMAL}));
  experience_ = progress_->add(StyleManager::createComponentByStyle<GProgressBar>(
                                   StyleManager::STYLE_PROGRESSBAR_NORMAL, {WIDTH - CAPTION, 26}),
                               {CAPTION, 0});
  content_->add(label("black-20", localText("WeaponWindow.weaponDescTip"),
                      {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = WIDTH}),
                {LEFT, SIZE.y - 100});
  content_
      ->add(button(StyleManager::STYLE_BUTTON_GREEN, localText("WeaponWindow.btnInlay")),
            {(SIZE.x - 152) / 2, SIZE.y - 60})
      ->on(TRIGGERED, this, [this] { raise(TRIGGERED); });
}

void WeaponInlayDesc::setData(const Ptr<CommonItem>& gem) {
  gem_ = gem ? *gem : CommonItem();
  adviser_->setVisible(!gem);
  content_->setVisible(gem != nullptr);
  if (!gem) return;
  const bool isRefined = gem_.itemType == GemDataModelLocator::REFINED_GEM;
  cell_->setGem(&gem_);
  count_->setText(gem_.count > 1 && !isRefined ? textOf(gem_.count) : "");
  showcase_->setTitle(gem_.name);
  desc_->setText(gem_.desc);
  progress_->setVisible(isRefined);
  const Data extra = Data::parse(gem_.extraInfo);
  const int now = extra.integer("currRefineLevel"), most = extra.integer("refineMax");
  experience_->setValue(1. * now / std::max(most, 1));
  experience_->setStateText(extra.integer("isRefineGemFull") != 0
                                ? localText("GemNew.proMax")
                                : textOf(now) + "/" + textOf(most));
}
