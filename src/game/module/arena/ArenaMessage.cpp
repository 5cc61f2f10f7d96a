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
  messages_ = add(list<MessageRender>({WIDTH, 58}, vertical(6)));
  messages_->setSelects(ListView::Selects::Nothing);
}

void ArenaMessage::setHeight(float height) { messages_->setHeight(height); }

void ArenaMessage::updateInfo(const std::vector<std::string>& messages) {
  messages_->fill(messages.empty() ? std::vector{localText("Arena.noFights")} : messages,
                  Select::None);
}
