#include "game/component/common/HelpButton.h"

#include "game/common/managers/Escape.h"
#include "game/common/managers/HelpManager.h"
#include "game/common/managers/StyleManager.h"
#include "platform/display/Stage.h"

void HelpButton::initialize() {
  box_ = add(make<HelpBox>(), {side_ == Box::Right ? 0.f : -340.f, 0});
  box_->setVisible(false);
  add(StyleManager::createButton("btn_help"))->on(TRIGGERED, this, &HelpButton::toggle);
}

void HelpButton::toggle() {
  if (isOpen()) {
    reader_.reset();
    box_->setVisible(false);
    raise(CHANGED);
  } else {
    open();
    if (helpID_ != 0) {
      asking_.end();
      HelpManager::callHelpMessage(asking_, helpID_, [this](const HelpManager::Texts& texts) {
        setLines(texts);
        open();  // also when it was closed in the meantime
      });
    }
  }
  raise(PICKED);
}

void HelpButton::open() {
  box_->showSections(sections_);
  if (isOpen()) return;
  box_->setVisible(true);
  read();
  raise(CHANGED);
}

void HelpButton::read() {
  reader_ = make<Owner>();
  Stage::root().on(TOUCHED, reader_.get(), [this](Touch& touch) {
    const bool isElsewhere = touch.target() && !touch.target()->isInside(*this);
    if (touch.phase() == Phase::Began && isElsewhere) close();
  });
  escapeCloses(reader_->scope(), *box_, [this] { close(); });
}

void HelpButton::close() {
  asking_.end();
  reader_.reset();
  if (!isOpen()) return;
  box_->setVisible(false);
  raise(CHANGED);
}

void HelpButton::setLines(std::vector<std::string> lines) {
  setSections({{sections_.front().title, std::move(lines)}});
}

void HelpButton::setSections(std::vector<HelpBox::Section> texts) {
  sections_ = std::move(texts);
  if (isOpen()) box_->showSections(sections_);
}
