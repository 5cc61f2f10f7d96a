#include "game/module/quest/Headings.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"

namespace {}  // namespace

void heading(Container& where, const char* key, Point position, float width) {
  where.add(image("zy_biaoti", {width, 40}), position);
  where.add(label("black-22", localText(key),
                  {.color = rgb(0xffe377), .align = Align::Center, .maxWidth = width}),
            {position.x, position.y + 6});
}

void caption(Container& where, const char* key, Point position) {
  where.add(label("black-22", localText(key) + ":", {.color = rgb(0xffe377)}), position);
}
