// The rows and cells of the workshop's lists.
#pragma once

#include "game/component/item/SmallItemRender.h"
#include "platform/display/Picture.h"

class SimpleLabel;

enum AdornTab { Compose = 1, Carve, Disassemble };

class AdornTabRender final : public GListItemRenderer<int> {
 protected:
  void initialize() override;
  void show(const int* tab) override;

 private:
  Ptr<Picture> icon_;
};

// A base that may become a better adornment.
class AdornItemRender final : public SmallItemRender {
 protected:
  void initialize() override;
  void show(CommonItem* item) override;

 private:
  Ptr<SimpleLabel> govern_, brave_;
};

// Marks what a hero wears.
class AdornSmallItemRender final : public SmallItemRender {
 protected:
  void initialize() override;
  void show(CommonItem* item) override;

 private:
  Ptr<Node> worn_;
};
