// A gem in its cell. One that is refined shows its stars and its level, any other how many there
// are.
#pragma once

#include "game/common/model/GemDataModelLocator.h"
#include "game/component/GIcon.h"
#include "game/component/GList.h"

class GLabel;
class Star;

class GemCell : public Container {
 public:
  static constexpr float SIZE = 80;
  enum class Counts { Shown, Hidden };
  explicit GemCell(Counts counts = Counts::Hidden) : counts_(counts) {}

  // Any record of an item, also that of a preview; or none.
  template <typename Item>
  void setGem(const Item* gem) {
    if constexpr (requires { gem->index; }) {
      if (gem && gem->index < 0) gem = nullptr;
    }
    if (!gem || gem->templateId == 0) return show("", 0, false, "");
    show(gem->icon, gem->count, gem->itemType == GemDataModelLocator::REFINED_GEM, gem->extraInfo);
  }
  void setGlowing(bool glows) { glow_->setVisible(glows); }

 protected:
  void initialize() override;

 private:
  void show(const std::string& icon, int count, bool isRefined, const std::string& extraInfo);

  Counts counts_;
  Ptr<GIcon> picture_;
  Ptr<Node> glow_;
  Ptr<GLabel> count_;
  Ptr<Star> stars_;
  Ptr<Picture> level_;
};

class GemRender final : public GListItemRenderer<CommonItem> {
 public:
  void setSelected(bool selected) override;

 protected:
  void initialize() override;
  void show(CommonItem* gem) override;
  bool takesTap() override { return data() && data()->index >= 0; }

 private:
  Ptr<GemCell> cell_;
};
