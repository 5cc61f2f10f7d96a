#include "game/module/gem/GemHelpPanel.h"

#include "framework/bus/NResponder.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/ScrollText.h"

void GemHelpPanel::initialize() {
  constexpr float RIM = 16, TITLE = 40;
  box_ = add(make<Container>(), place_);
  box_->add(image("windowBox", size_));
  box_->add(label("black-22", localText("Gem.helpTitle"),
                  {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = size_.x}),
            {0, 12});
  text_ = box_->add(make<ScrollText>(size_ - Point{2 * RIM, TITLE + 2 * RIM}), {RIM, TITLE + RIM});
  box_->setVisible(false);
  add(StyleManager::createButton("btn_help"))->on(TRIGGERED, this, [this] { setOpen(!isOpen()); });
  NResponder::add(ApplicationCMD::GC_GEM_DESC, this, &GemHelpPanel::fill);
}

void GemHelpPanel::setOpen(bool open) {
  if (open && !isKnown_) GemCGMessage::CG_GEM_DESC();
  box_->setVisible(open);
  raise(CHANGED);
}

void GemHelpPanel::fill(List<GemCompoundDesc> levels) {
  isKnown_ = true;
  std::ranges::stable_sort(levels, {}, &GemCompoundDesc::level);
  std::string text;
  for (const auto& level : levels) text += level->desc + "<br>";
  text_->setText(text);
}
