// The colours that mean something, and the grey look of what can't be used.
#pragma once

#include <string>

#include "platform/display/Node.h"

namespace ColorUtil {

inline constexpr Color LABEL_TITLE = rgb(0xffe377), LABEL_SUBTITLE = rgb(0xf1d771),
                       LABEL_NORMAL = rgb(0xf0e1b6), WHITE = rgb(0xffffff), BLACK = rgb(0x000000),
                       RED = rgb(0xff0000), GREEN = rgb(0x00ff00), BLUE = rgb(0x0000ff),
                       GREY = rgb(0x000000), YELLOW = rgb(0xfecb00);

Color getColorByQuality(int quality);  // of items, heroes and cards
std::string getColorByQualityHtml(int quality);
Color getColorByCountry(int country);
Color getColorByMultiple(int multiple);  // of a reward

std::string html(Color color);  // such as "#ffe377"
std::string addHtmlColor(const std::string& color, const std::string& text);
std::string addHtmlColor(Color color, const std::string& text);

void addDisplayObjectGrayFilter(Node& node);
void removeDisplayObjectGrayFilter(Node& node);

}  // namespace ColorUtil
