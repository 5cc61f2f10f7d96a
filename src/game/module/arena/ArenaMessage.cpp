#include "game/module/arena/ArenaMessage.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"

class ArenaMessage::MessageRender final : public GListItemRenderer<std::string> {
 protected:
  void initialize() override {
    GListItemRenderer::initialize();
    add(image("4/arena_tipbg", {WIDTH, 58}));
    add(image("4/arena_icon"), {12, 9});
    text_ = add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = WIDTH - 80}),
                {66, 14});
    text_->setMarkup(true);
    text_->setShrinks(true);
  }
  void show(const std::string* message) override { text_->setText(message ? *message : ""); }

 private:
  Ptr<GLabel> text_;
};

void ArenaMessage::initialize() {
  constexpr float ROW = 58, GAP = 6;
  messages_ = add(list<MessageRender>({WIDTH, 2 * ROW + GAP}, vertical(GAP)));  // above his face
  messages_->setSelects(ListView::Selects::Nothing);
}

void ArenaMessage::updateInfo(const std::vector<std::string>& messages) {
  messages_->fill(messages.empty() ? std::vector{localText("Arena.noFights")} : messages,
                  Select::None);
}
