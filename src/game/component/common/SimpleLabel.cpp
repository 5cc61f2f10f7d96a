#include "game/component/common/SimpleLabel.h"

#include "framework/util/NumberFormatter.h"
#include "game/common/managers/StyleManager.h"
#include "game/constant/CapitalType.h"
#include "platform/data/Numbers.h"

namespace {
constexpr float GAP = 10, LINE_GAP = 2, LINE = 22, FADES = 16;  // the ends of a ground
}

void SimpleLabel::initialize() {
  parts_ = add(make<Container>());
  title_ = parts_->add(label("black-bf-22"));
  const char* style = look_.style ? look_.style : look_.bitmapFont ? "black-bf-22" : "black-22";
  value_ = parts_->add(label(style, "", {.color = rgb(0xffffff)}));
  setTitle(caption_);
}

void SimpleLabel::setTitle(const std::string& title) {
  caption_ = title;
  title_->setText(title.empty() ? "" : title + ":");
  place();
}

void SimpleLabel::setText(const std::string& text) {
  value_->setText(text);
  title_->setText(text.empty() || caption_.empty() ? caption_ : caption_ + ":");
  place();
}

GIcon& SimpleLabel::makeIcon(Side side, float size) {
  if (!icon_) icon_ = parts_->add(make<GIcon>(Point{size, size}));
  icon_->setY(std::trunc((line() - icon_->height()) / 2));
  side_ = side;
  place();
  return *icon_;
}

void SimpleLabel::setIcon(Ptr<const Texture> texture, Side side, float size) {
  if (texture) return makeIcon(side, size).setSource(std::move(texture));
  parts_->remove(std::exchange(icon_, nullptr));
  place();
}

void SimpleLabel::setIcon(const std::string& url, Side side, float size) {
  if (url.empty()) return setIcon(Ptr<const Texture>(), side, size);
  makeIcon(side, size).setSource(url);
}

void SimpleLabel::setCapital(int type, int amount, Side side) {
  setText(NumberFormatter::formatRound(amount));
  setIcon(StyleManager::texture(CapitalType::getIcon(type)), side, value_->height());
}

void SimpleLabel::addGround() {
  ground_ = image("namebg");
  insert(ground_, 0);
  place();
}

void SimpleLabel::reset() {
  title_->setText("");
  value_->setText("");
  setIcon(Ptr<const Texture>());
}

float SimpleLabel::line() const { return look_.style ? value_->height() : LINE; }

void SimpleLabel::place() {
  if (look_.style) title_->setY(std::trunc((line() - title_->height()) / 2));
  const float title = title_->width(), icon = icon_ ? icon_->width() : 0;
  if (look_.maxWidth > 0) value_->setMaxWidth(look_.maxWidth - title - icon - GAP);
  const bool isBefore = icon_ && side_ == Side::Left;
  value_->setPosition({title + GAP + (isBefore ? icon : 0), 0});
  if (icon_) icon_->setX(title + GAP + (isBefore ? 0 : value_->width() + GAP));
  const float free = look_.maxWidth - parts_->content().right();
  parts_->setX(look_.align == Align::Left     ? 0
               : look_.align == Align::Center ? std::floor(free / 2)
                                              : free);
  if (!ground_) return;
  ground_->setVisible(!value_->text().empty());
  ground_->setPosition({parts_->x() + value_->x() - FADES, value_->y() - 2});
  ground_->setSize(value_->width() + 2 * FADES, value_->height() + 4);
}

void SimpleLabelContainer::initialize() {
  title_ = add(label("black-bf-22", caption_.empty() ? "" : caption_ + ":"));
  if (look_.maxHeight <= 0) {
    content_ = add(make<Container>());
  } else {
    const auto area = add(make<ScrollArea>());
    area->setSize(look_.maxWidth, look_.maxHeight);
    area->setScrolling(ScrollArea::Scrolls::Never, ScrollArea::Scrolls::WhenLarger);
    content_ = area->inside().add(make<Container>());
  }
  place();
}

void SimpleLabelContainer::setTitle(const std::string& title) {
  title_->setText(title);
  place();
}

void SimpleLabelContainer::setLines(std::vector<Line> lines) {
  content_->removeAll();
  lines_.clear();
  const float width = look_.maxWidth > 0 ? look_.maxWidth - title_->width() : 0;
  for (const Line& line : lines) {
    lines_.push_back(content_->add(
        make<SimpleLabel>("", SimpleLabelLook{.maxWidth = width, .bitmapFont = look_.bitmapFont})));
    lines_.back()->setText(line.text);
    if (line.texture) lines_.back()->setIcon(line.texture, line.side, line.size);
  }
  place();
}

void SimpleLabelContainer::setHtml(bool html) {
  for (const auto& line : lines_) line->setHtml(html);
  place();
}

void SimpleLabelContainer::setContentColor(Color color) {
  for (const auto& line : lines_) line->setContentColor(color);
}

void SimpleLabelContainer::place() {
  const float left = title_->text().empty() ? GAP : title_->width() + GAP;
  Node* moved = content_->parent() == this ? content_.get() : content_->parent()->parent();
  moved->setX(left);
  Point next;
  for (const auto& line : lines_) {
    line->setPosition(next);
    look_.isAcross ? next.x += line->width() + GAP : next.y += line->height() + LINE_GAP;
  }
}

void SimpleLabelContainer::leaveStage() {
  Container::leaveStage();
  setLines({});
}
