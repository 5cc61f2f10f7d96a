#include "game/module/arena/ArenaTopMember.h"

#include "framework/model/Data.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/UIModelLocator.h"
#include "game/common/openings/Battle.h"
#include "game/component/common/Panels.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/UINameType.h"
#include "platform/control/TabBar.h"

namespace {

constexpr int EARTH = 1, HEAVEN = 2;  // tabs come the other way round
constexpr Point SIZE{670, 394}, ROW{600, 48};

}  // namespace

class ArenaTopMember::TopMemberRender final : public GListItemRenderer<ArenaMemberInfoData> {
 protected:
  void initialize() override {
    GListItemRenderer::initialize();
    setSize(ROW.x, ROW.y);
    stripe_ = add(make<Picture>());
    rank_ = column(10, 60);
    country_ = add(make<Picture>(), {86, 6});
    name_ = column(140, 240);
    level_ = column(390, 80);
    view_ = add(StyleManager::createButton("zd-ck"), {520, 2});
    view_->on(TRIGGERED, this, [this] {
      if (data()) ArenaCGMessage::CG_ARENA_TOP_SELECT(data()->charId);
    });
  }
  void show(ArenaMemberInfoData* member) override {
    if (!member) return;
    stripe_->setTexture(
        StyleManager::texture(index() % 2 == 0 ? "4/gz_cunse_di" : "4/gz_cunse_di2"));
    stripe_->setSize(ROW.x, ROW.y);
    rank_->setText(textOf(member->rank));
    const auto emblem = StyleManager::texture(BattleType::getCountryIcon(member->country, 2));
    country_->setTexture(emblem);
    country_->setScaleX(0.7f), country_->setScaleY(0.7f);
    name_->setText(member->name);
    level_->setText(textOf(int{member->level}));
    view_->setVisible(Data::parse(member->extraInfo).integer("rankType") != EARTH);
  }

 private:
  Ptr<GLabel> column(float x, float width) {
    return add(label("black-22", "",
                     {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = width}),
               {x, 9});
  }

  Ptr<Picture> stripe_, country_;
  Ptr<GLabel> rank_, name_, level_;
  Ptr<GButton> view_;
};

void ArenaTopMember::initialize() {
  Window::initialize();
  add(make<BackgroundCurtain>(SIZE));
  const auto title = add(image("4/arena_bangtitle"));
  title->setPosition({(SIZE.x - title->width()) / 2, 41 - title->height() / 2});  // below the rim
  add(StyleManager::createButton("close"), {SIZE.x - 52, 8})->on(TRIGGERED, this, [this] {
    hide();
  });
  add(image("4/arena_bg2", {ROW.x + 16, 264}), {27, 126});
  lists_ = add(tabs({"4/bang1", "4/bang2"}), {35, 78});
  lists_->validate();  // chooses its first tab, which nobody has asked for yet
  lists_->on(CHANGED, this, &ArenaTopMember::ask);
  members_ = add(list<TopMemberRender>({ROW.x, 5 * ROW.y + 8}, vertical(2)), {35, 132});
  members_->setSelects(ListView::Selects::Nothing);
  always(ApplicationCMD::GC_ARENA_TOP, [this](const List<ArenaMemberInfoData>& members) {
    members_->fill(members, Select::None, textOf(lists_->selectedIndex()));
  });
}

void ArenaTopMember::onData() {
  const auto* opening = data<TopMemberOpening>();
  if (!opening) return;
  const int wanted = opening->grade == EARTH ? 1 : 0;
  if (lists_->selectedIndex() == wanted) return ask();
  lists_->setSelectedIndex(wanted);
}

// Another window has tabs of the same names.
void ArenaTopMember::onOpen() {
  if (!data<TopMemberOpening>()) ask();
  UIModelLocator::addUI(UINameType::BUTTON_TIANBANG, *lists_->tabAt(0));
  UIModelLocator::addUI(UINameType::BUTTON_DIBANG, *lists_->tabAt(1));
}

void ArenaTopMember::ask() {
  ArenaCGMessage::CG_ARENA_TOP(lists_->selectedIndex() == 0 ? HEAVEN : EARTH);
}
