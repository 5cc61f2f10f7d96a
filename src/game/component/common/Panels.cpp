#include "game/component/common/Panels.h"

#include "framework/bus/NResponder.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/component/core/StyleWather.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/control/ScrollArea.h"
#include "platform/display/SlicedPicture.h"
#include "platform/text/Markup.h"

void dressAsItem(Button& row, Point size) {
  StyleWather::styleButton(row, &StyleManager::texture, "item", size, {15, 15, 62, 62});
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
      label("black-bf-22", "", {.color = rgb(0x3b321c), .align = Align::Center, .maxWidth = 259}),
      {265, 60});
  words_->setMaxHeight(80);
}

void HelpBox::initialize() {
  constexpr float WIDTH = 367;
  add(image("4/shop_bg_open"));
  area_ = add(make<ScrollArea>(), {10, 10});
  area_->setSize(WIDTH, 369);
  area_->setScrolling(ScrollArea::Scrolls::Never, ScrollArea::Scrolls::WhenLarger);
  Container& inside = area_->inside();
  title_ = inside.add(label("black-22", "", {.align = Align::Center, .maxWidth = WIDTH}), {0, 20});
  inside.add(image("4/zy_xian", {WIDTH, 0}), {0, 52});
  text_ = inside.add(label("black-20", "", {.color = rgb(0xffffff), .maxWidth = WIDTH}), {0, 65});
  text_->setMarkup(true);
}

void HelpBox::showDesc(const std::string& title, const std::vector<std::string>& lines) {
  std::string text;
  for (const auto& line : lines) text += (text.empty() ? "" : "<br>") + line;
  title_->setText(title);
  text_->setText(text);
  area_->setScrollPosition({0, 0});
}

void SpecialCity::initialize() {
  const bool isPanel = form_ == Form::Panel;
  if (isPanel) add(image("typeCityBg", {508, 124}, {55, 61, 7, 2}));
  const auto go = add(StyleManager::createButton("typeCity"), isPanel ? Point{363, 35} : Point{});
  go->on(TRIGGERED, this, [this] {
    if (cityID_ == 0) return;
    NResponder::dispatch(ApplicationCMD::GUIDE_TO_CITY, World::Home, cityID_, "");
    raise(CITY_ENTERED);
  });
  if (isPanel) {
    desc_ = add(label("black-20", "", {.color = ColorUtil::BLACK, .maxWidth = 305}), {59, 30});
    city_ =
        add(label("black-20", "", {.color = rgb(0x1baf30), .align = Align::Right, .maxWidth = 305}),
            {59, 80});
  } else {
    desc_ = add(label("black-20", "", {.color = ColorUtil::WHITE}), {0, 25});
    city_ = add(label("black-20", "", {.color = ColorUtil::LABEL_TITLE}), {0, 25});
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
             *color = occupied ? "#056405" : "#ed0000";
  city_->setText(cityName_ + localText("common.captureCity") +
                 ColorUtil::addHtmlColor(color, LocaleManager::getString(key)));
  if (form_ == Form::Panel) return;
  city_->setX(126);
  desc_->setX(126 + city_->width() + 10);
}
