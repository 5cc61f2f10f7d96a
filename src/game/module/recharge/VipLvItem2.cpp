/*
 * Draws one VIP level as a list of numbered privileges with a tag in the corner. The level's
 * descriptions become the rows, and each row takes its number from its place in the list. The tag
 * depends on whether the level is open and on the player's own level at the moment of showing.
 */
#include "game/module/recharge/VipLvItem2.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/PlayerModelLocator.h"

class ContentItem final : public GListItemRenderer<std::string> {
 protected:
  void initialize() override {
    GListItemRenderer::initialize();
    setSize(VipLvItem2::SIZE.x, 34);
    add(image("4/sc-tequan2", {28, 28}), {6, 3});
    number_ = add(make<Picture>(), {6, 3});
    privilege_ = add(label("black-20", "",
                           {.color = ColorUtil::LABEL_NORMAL, .maxWidth = VipLvItem2::SIZE.x - 48}),
                     {42, 3});
    privilege_->setShrinks(true);
  }
  void show(const std::string* privilege) override {
    // Rows count from 0 but the textures from 1, so the first row takes 4/zd_sz_x_1. Without a
    // privilege both number and text are cleared.
    number_->setTexture(privilege ? StyleManager::texture("4/zd_sz_x_" + textOf(index() + 1))
                                  : nullptr);
    privilege_->setText(privilege ? *privilege : "");
  }

 private:
  Ptr<Picture> number_;
  Ptr<GLabel> privilege_;
};

void VipLvItem2::initialize() {
  GListItemRenderer::initialize();
  setSize(SIZE.x, SIZE.y);
  privileges_ = add(list<ContentItem>(SIZE));
  privileges_->setSelects(ListView::Selects::Nothing);
  reached_ = add(image("4/tag_jie"), {SIZE.x - 96, 4});
  closed_ = add(image("4/VIP2-tu"), {SIZE.x - 96, 4});
}

void VipLvItem2::show(VipInfoData* level) {
  if (!level) return;
  privileges_->fill(level->descriptions, Select::None, textOf(level->level));
  // The tags share one place and need opposite values of isOpen, so they never overlap. With the
  // player at level 3, an open level 5 shows neither.
  reached_->setVisible(level->isOpen && PlayerModelLocator::instance().vipLevel >= level->level);
  closed_->setVisible(!level->isOpen);
}
