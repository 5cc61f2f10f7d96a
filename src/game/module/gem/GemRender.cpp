#include "game/module/gem/GemRender.h"

#include "framework/model/Data.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/common/Capital.h"

void GemCell::initialize() {
  constexpr float RIM = 4;
  add(image("1600/gem_item", {SIZE, SIZE}));
  picture_ = add(make<GIcon>(Point{SIZE - 2 * RIM, SIZE - 2 * RIM}), {RIM, RIM});
  glow_ = add(image("1600/gem_item_selected", {SIZE + 4, SIZE + 4}), {-2, -2});
  glow_->setVisible(false);
  count_ = add(label("blackgrow-24", "",
                     {.color = ColorUtil::WHITE,
                      .align = Align::Right,
                      .maxWidth = SIZE - 2 * RIM,
                      .size = 22}),
               {RIM, SIZE - 26});
  stars_ = add(make<Star>("1600/ws_star", 18.f), {RIM, SIZE - 22});
  level_ = add(make<Picture>(), {SIZE - 26, 2});
}

void GemCell::show(const std::string& icon, int count, bool isRefined,
                   const std::string& extraInfo) {
  constexpr float ROOM = SIZE - 8;
  picture_->setSource(icon.empty() ? "" : ResourcePath::getItemImage(icon));
  const bool isCounted = counts_ == Counts::Shown && !icon.empty() && !isRefined;
  count_->setText(isCounted ? textOf(count) : "");
  const Data extra = isRefined ? Data::parse(extraInfo) : Data();
  stars_->setScale(1);
  stars_->setStar(extra.integer("showStar"));
  stars_->setScale(std::min(1.f, ROOM / std::max(stars_->width(), 1.f)));
  const int level = extra.integer("refineLevel");
  const auto badge =
      level > 0 ? StyleManager::texture("1600/gemnew_" + textOf(level)) : Ptr<const Texture>();
  level_->setVisible(badge != nullptr);
  if (badge) level_->setTexture(badge);
}

void GemRender::initialize() {
  GListItemRenderer::initialize();
  cell_ = add(make<GemCell>(GemCell::Counts::Shown));
  setSize(GemCell::SIZE, GemCell::SIZE);
}

void GemRender::show(CommonItem* gem) { cell_->setGem(gem); }

void GemRender::setSelected(bool selected) {
  GListItemRenderer::setSelected(selected);
  if (cell_) cell_->setGlowing(isSelected());
}
