#include "game/component/common/Panels.h"

#include "framework/bus/NResponder.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/core/StyleWather.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/control/ScrollArea.h"
#include "platform/display/SlicedPicture.h"
#include "platform/text/Markup.h"

void dressAsItem(Button& row, Point size) {
  StyleWather::styleButton(row, &StyleManager::findTexture, "item", size, {15, 15, 62, 62});
}

void heading(Container& where, const char* key, Point position, float width) {
  where.add(image("zy_biaoti", {width, 40}), position);
  where.add(label("black-22", localText(key),
                  {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = width}),
            {position.x, position.y + 6});
}

void caption(Container& where, const char* key, Point position) {
  where.add(label("black-22", localText(key) + ":", {.color = ColorUtil::LABEL_TITLE}), position);
}

void addArrows(ListView& list) {
  list.setPaged(true);
  list.setBar(ScrollArea::Bar::None);
  list.setSelects(ListView::Selects::Nothing);
  const auto back = StyleManager::createButton("4/arrow_left"),
             on = StyleManager::createButton("4/arrow_right");
  const float middle = std::trunc((list.height() - back->height()) / 2);
  list.parent()->add(back, list.position() + Point{-back->width(), middle});
  list.parent()->add(on, list.position() + Point{list.width(), middle});
  list.setArrows(back, on);
}

void BackgroundCurtain::initialize() {
  constexpr float WIDTH = 670, HEAD = 71, BODY = 632;
  const float head = std::trunc(size_.x * HEAD / WIDTH), body = std::trunc(size_.x * BODY / WIDTH);
  add(image("bg_curtain_head", {size_.x, head}));
  add(image("bg_curtain", {body, size_.y - head}), {std::trunc((size_.x - body) / 2), head});
}

void WindowTile::initialize() {
  add(image("itemBox", size_, {3, 3, 72, 72}));
  const auto tiles = add(make<TiledPicture>(StyleManager::texture("window_tile")), {2, 2});
  tiles->setSize(size_.x - 4, size_.y - 4);
}

void NpcTalker::initialize() {
  add(icon(ResourcePath::getHeroHalfImage("20038")), {-41, 0});
  add(image("talk_bg", {280, 96}), {255, 52});
  words_ = add(
      label("black-bf-22", "", {.color = rgb(0x3b321c), .align = Align::Center, .maxWidth = 246}),
      {272, 60});
  words_->setMaxHeight(80);
  words_->setBalanced(true);
}

void HelpBox::initialize() {
  ground_ = add(image("4/shop_bg_open", HIGHEST, {60, 60, 267, 269}));
  area_ = add(make<ScrollArea>(), {26, 10});
  area_->setScrolling(ScrollArea::Scrolls::Never, ScrollArea::Scrolls::WhenLarger);
}

void HelpBox::showSections(const std::vector<Section>& sections) {
  constexpr float WIDTH = 335, RIM = 43, LEAST = 130;  // clear of the box's corners
  Container& inside = area_->inside();
  inside.removeAll();
  float y = 0;
  for (const auto& [title, lines] : sections) {
    std::string text;
    for (const auto& line : lines) text += (text.empty() ? "" : "<br>") + line;
    if (!title.empty()) {
      inside.add(label("black-22", title, {.align = Align::Center, .maxWidth = WIDTH}),
                 {0, y + 20});
      inside.add(image("4/zy_xian", {WIDTH, 0}), {0, y + 52});
      y += 48;
    }
    const auto words = inside.add(
        label("black-20", "", {.color = ColorUtil::WHITE, .maxWidth = WIDTH}), {0, y + 20});
    words->setMarkup(true);
    words->setText(text);
    y += 20 + words->height();
  }
  const float height = std::clamp(y + RIM, LEAST, HIGHEST.y);
  ground_->setSize(HIGHEST.x, height);
  area_->setSize(WIDTH, height - RIM);
  area_->setScrollPosition({});
}

bool leadToCity(int cityID) {
  if (cityID == 0) return false;
  if (!GameFuncModelLocator::instance().world) {
    TipManager::bubble(localText("system.tipNotOpen"));
    return false;
  }
  NResponder::dispatch(ApplicationCMD::GUIDE_TO_CITY, WorldType::Home, cityID, "");
  return true;
}

void SpecialCity::initialize() {
  const bool isPanel = form_ == Form::Panel;
  if (isPanel) add(image("typeCityBg", {508, 124}, {55, 61, 7, 2}));
  const auto go = add(StyleManager::createButton("typeCity"), isPanel ? Point{363, 35} : Point{});
  go->on(TRIGGERED, this, [this] {
    if (leadToCity(cityID_)) raise(CITY_ENTERED);
  });
  if (isPanel) {
    desc_ = add(label("black-20", "", {.color = ColorUtil::BLACK, .maxWidth = 305}), {59, 30});
    city_ =
        add(label("black-20", "", {.color = rgb(0x1baf30), .align = Align::Right, .maxWidth = 305}),
            {59, 80});
  } else {
    ground_ = add(image("namebg"));  // red names need a dark ground
    desc_ = add(label("black-20", "", {.color = ColorUtil::WHITE}));
    city_ = add(label("black-20", "", {.color = ColorUtil::LABEL_TITLE}));
    for (const auto& line : {desc_, city_}) line->setMaxHeight(go->height());
  }
  desc_->setMarkup(true);
  city_->setMarkup(true);
}

void SpecialCity::setCityData(const std::string& desc, int cityID, const std::string& cityName,
                              const std::string& cityDesc) {
  cityID_ = cityID;
  cityName_ = escapeMarkup(cityName);
  desc_->setText(
      StringUtil::substitute(desc, ColorUtil::addHtmlColor("#ed0000", cityName_), cityDesc));
}

void SpecialCity::setOccupy(bool occupied) {
  const char *key = occupied ? "common.captureYes.@text" : "common.captureNo.@text",
             *green = form_ == Form::Panel ? "#056405" : "#00ff00",
             *color = occupied ? green : "#ed0000";
  city_->setText(cityName_ + localText("common.captureCity") +
                 ColorUtil::addHtmlColor(color, LocaleManager::getString(key)));
  if (form_ == Form::Panel) return;
  city_->setX(126);
  desc_->setX(126 + city_->width() + 10);
  ground_->setPosition({100, 8});
  ground_->setSize(desc_->x() + desc_->width() - 60, 32);
}
