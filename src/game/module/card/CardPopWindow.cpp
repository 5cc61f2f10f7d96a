/*
 * Gives small card windows their common background, view port and corner button, and tells whoever
 * opened them once when they close.
 */
#include "game/module/card/CardPopWindow.h"

#include "game/common/managers/StyleManager.h"

void CardPopWindow::initialize() {
  add(image("tip_bg", SIZE));
  setViewPort(Rect{0, 0, SIZE.x, SIZE.y});
}

// To be called last by a subclass, so that the button is added above its other parts.
void CardPopWindow::addClose() {
  const auto close = add(StyleManager::createButton("close"));
  close->setPosition({SIZE.x - close->width() + 10, -10});
  close->on(TRIGGERED, this, [this] { hide(); });
}

void CardPopWindow::onClose() {
  // The callback is taken out before it is called, so a second closing doesn't call it again.
  if (const auto tell = std::exchange(onClosed, nullptr)) tell();
}
