/*
 * Builds five pages crowded with controls and saves a picture of each in two languages, to be
 * looked at rather than checked by expectations. A page is a Container that fills itself with
 * fixed sample data in initialize(); draw() puts it on the game stage, saves the picture and takes
 * the page off again. Texts, styles and the player come from shared managers, so the pages are
 * built anew once the language pack has been switched. The sample values put states side by side:
 * enabled and disabled, enough and too little, short and far too long. The fixture restores the
 * app folder, the stage size and the player when the test is over.
 */
#include <gtest/gtest.h>

#include "game/common/ColorUtil.h"
#include "game/common/managers/HelpManager.h"
#include "game/component/ChatTextArea.h"
#include "game/component/GList.h"
#include "game/component/GPickerList.h"
#include "game/component/GProgressBar.h"
#include "game/component/NativeText.h"
#include "game/component/common/Capital.h"
#include "game/component/common/ChestButton.h"
#include "game/component/common/GHerosSelector.h"
#include "game/component/common/GLvUp.h"
#include "game/component/common/HelpButton.h"
#include "game/component/common/Menu.h"
#include "game/component/common/Panels.h"
#include "game/component/common/ScrollText.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/common/Table.h"
#include "game/component/common/TitleRow.h"
#include "game/component/core/StyleWather.h"
#include "game/component/item/ItemDescor.h"
#include "game/component/item/PrizeItem.h"
#include "game/component/tip/TipRenderer.h"
#include "game/constant/CapitalType.h"
#include "game/net/protocol/Aim.h"
#include "game/net/protocol/Rank.h"
#include "platform/control/CheckBox.h"
#include "platform/control/TabBar.h"
#include "platform/motion/Tween.h"
#include "support/Packs.h"

namespace {

// The picker reads the text through a pointer to this member, so a record needs no base class and
// no method of its own.
struct City {
  std::string name;
};

// A row is 260 by 60. Page stacks such rows in a taller box, and SharedPage lays them side by side
// in a box of just one row's size, so a change of size here affects both.
struct NumberRow : GListItemRenderer<int> {
  Ptr<GLabel> text;

  void initialize() override {
    GListItemRenderer::initialize();
    StyleWather::styleButton(*this, &StyleManager::texture, "item", {260, 60});
    text = add(label("black-22", "", {.align = Align::Center, .maxWidth = 260}), {0, 16});
  }
  // The list passes a pointer, which is null for a row without a number; the text is then blanked,
  // so that a former number doesn't linger.
  void show(const int* number) override { text->setText(number ? "No. " + textOf(*number) : ""); }
};

struct Page : Container {
  void initialize() override {
    add(image("windowBg", {960, 640}));
    add(image("windowBox", {940, 526}), {10, 64});
    const char* const styles[] = {"black-16",     "black-20",     "black-22",    "black-24",
                                  "black-30",     "black-bf-16",  "black-bf-22", "black-bf-30",
                                  "blackgrow-24", "lishugrow-30", "artNumber-60"};
    // Each sample starts where the measured height of the one before ends, plus 2, because the
    // fonts differ in size and a fixed step would make the large ones overlap.
    float y = 70;
    for (const char* style : styles) {
      const auto text = add(label(style, std::string(style) + " 出征 123"), {30, y});
      y += text->height() + 2;
    }
    y = 70;
    // Each style gets one line: the enabled button at x 330, the disabled one at 490, and 60
    // further down the next style.
    for (const char* style :
         {StyleManager::STYLE_BUTTON_GREEN, StyleManager::STYLE_BUTTON_YELLOW}) {
      const auto on =
          add(button(style, LocaleManager::getString("common.confirm.@text")), {330, y});
      const auto off =
          add(button(style, LocaleManager::getString("common.cancel.@text")), {490, y});
      off->setEnabled(false);
      y += 60;
      static_cast<void>(on);
    }
    add(StyleManager::createComponentByStyle<CheckBox>(), {330, 200})->setText("check");
    const auto checked = add(StyleManager::createComponentByStyle<CheckBox>(), {450, 200});
    checked->setText("checked");
    checked->setSelected(true);
    add(make<Button>(), {580, 200})->setText("plain");

    const auto bar = add(StyleManager::createComponentByStyle<GProgressBar>(
                             StyleManager::STYLE_PROGRESSBAR_NORMAL, {300, 24}),
                         {330, 260});
    // The bar takes a share from 0 to 1 and its text separately; neither follows from the other
    // here, so 0.4 and "400/1000" have to be kept in step by hand.
    bar->setValue(0.4);
    bar->setStateText("400/1000");
    add(StyleManager::createComponentByStyle<GProgressBar>(StyleManager::STYLE_PROGRESSBAR_EXP,
                                                           {300, 16}),
        {330, 295})
        ->setValue(0.7);
    const auto steps = add(make<GSeparateProgressBar>(300.f, 24.f), {330, 325});
    // Five steps take a fifth of the bar each, whatever their distance. 45 passes 10 and 30 and is
    // halfway from 30 to 60, so the bar is filled to 2/5 + 1/10 = 0.5.
    steps->setThresholds({10, 30, 60, 100, 150});
    steps->setValue(45);

    const auto cities = add(make<GPickerList<City>>(&City::name), {30, 580});
    List<City> all;
    for (const char* name : {"许昌", "洛阳", "长安"})
      all.push_back(std::make_shared<City>(City{name}));
    cities->fill(all);
    DeviceWindow::step();
    cities->open();

    const auto rows = add(list<NumberRow>({260, 400}, vertical(5)), {670, 70});
    // Ten rows of 60 need at least 600 in a box of 400, so there is something to scroll. The
    // offset of 30 cuts the first row in half, which shows whether the list clips at its edge.
    rows->fill({1, 2, 3, 4, 5, 6, 7, 8, 9, 10});
    rows->setScrollPosition({0, 30});

    const auto tabs = add(make<TabBar>(), {640, 500});
    tabs->setTabs(make<Collection<int>>(std::vector{1, 2}));
  }
};

// What the game shows of heroes, items and goods.
struct GoodsPage : Container {
  std::vector<Ptr<UserHeroData>> heros;

  void initialize() override {
    add(image("windowBg", {960, 640}));
    add(image("windowBox", {940, 526}), {10, 64});
    // This is the one shared player, not a copy: what is set here is still there for the pages
    // drawn later, until TearDown clears it.
    auto& player = PlayerModelLocator::instance();
    // The stores cover the different cases: silver is exactly at its maximum, wood and food are
    // below theirs, and steel is empty.
    player.goldOfCharge = 1280, player.silver = player.silverMax = 1234567, player.wood = 60999;
    player.woodMax = player.foodMax = player.steelMax = 900000;
    player.food = 89000, player.steel = 0;
    add(make<Capital>(), {130, 24});
    // The price mixes what the player can pay and what he can't: 5000 silver of 1234567 and 30
    // gold of 1280 are there, but 120000 food is more than the 89000 in store.
    add(make<CapitalCostor>(), {40, 90})->updateCost({.silver = 5000, .food = 120000, .gold = 30});

    List<BonusInfoData> bonuses;
    // Two rewards are named by their capital type alone; the third has type 0 and brings its icon
    // in the JSON of its extra info.
    const std::pair<int, const char*> rewards[] = {
        {CapitalType::TYPE_SILVER, ""}, {CapitalType::TYPE_FOOD, ""}, {0, R"({"icon":"5001"})"}};
    for (const auto& [type, extra] : rewards) {
      const auto bonus = std::make_shared<BonusInfoData>();
      bonus->bonusType = static_cast<std::int16_t>(type);
      bonus->bonusValue = 150000;
      bonus->extraInfo = extra;
      bonuses.push_back(bonus);
    }
    add(make<Bonus>(), {30, 150})->setData(bonuses);
    const auto stars = add(make<Star>(), {400, 90});
    // The maximum is set before setStar(), so that three stars are drawn out of five.
    stars->maxStar = 5;
    stars->setStar(3);

    List<UserHeroData> all;
    const std::pair<const char*, int> names[] = {{"关羽", 5}, {"Zhuge Liang", 4}, {"赵云", 3}};
    int id = 1;
    // The heads are looked up by hero ID, which starts at 1: the second hero gets ID 2 and so
    // heads[1], 20038. A hero added to the names needs a head here too, or the index runs past the
    // end.
    const int heads[] = {20000, 20038, 20053};
    for (const auto& [name, quality] : names) {
      const auto hero = std::make_shared<UserHeroData>();
      hero->heroID = id++;
      hero->name = name;
      hero->quality = static_cast<std::int16_t>(quality);
      hero->headIconID = heads[hero->heroID - 1];
      all.push_back(hero);
    }
    // The selector is handed no heroes of its own, so they go into the player before it is made.
    player.setHeros(all);
    const auto selector = add(make<GHerosSelector>(GHerosSelector::Kind::Fighting), {40, 320});
    // The hero in the middle is ruled out, so that a valid one stands on either side of an invalid
    // one.
    selector->setValidPredicate([](const UserHeroData& hero) { return hero.heroID != 2; });

    const auto item = std::make_shared<CommonItem>();
    item->icon = "1001", item->itemType = 1, item->count = 1;
    for (int i = 0; i < 2; ++i) {
      item->specAttrs.push_back(std::make_shared<AttrDescSpecData>());
      item->specAttrs.back()->name = i ? "破甲" : "连击";
      item->specAttrs.back()->level = 3;
      item->specAttrs.back()->value = "+12%";
    }
    add(make<ItemIcon>(Point{160, 160}, ItemIcon::Stars::Large, ItemIcon::Count), {560, 80})
        ->setItem(item.get());
    add(make<ItemDescor>(), {560, 250})->setItem(item.get());

    const auto level = add(make<SimpleLabel>("等级"), {40, 460});
    level->setText("5000");
    level->setIcon(StyleManager::texture("capital_3"));
    const auto lines = add(make<SimpleLabelContainer>("Lines"), {230, 460});
    // The middle line alone has an icon, which shows whether lines with and without one stay
    // aligned.
    lines->setLines({{"one"}, {"two", StyleManager::texture("capital_4")}, {"three"}});

    const auto city = add(make<SpecialCity>(), {430, 440});
    city->setCityData("占领{0}后，商店出售更好的装备。", 5, "许昌");
    // This city is drawn as occupied; PanelsPage draws its SpecialCity2 as not occupied.
    city->setOccupy(true);

    const auto menus = add(make<MenuGroup>(), {760, 100});
    const auto menu = make<Menu>(StyleManager::createButton("btn_help"));
    menu->setCount(3);
    menu->setShowtip(true);
    menus->addMenu(0, menu);
  }
};

// Larger boxes, and texts that are longer than anybody planned.
struct PanelsPage : Container {
  void initialize() override {
    add(make<WindowTile>(Point{960, 640}));
    const auto help = add(make<HelpBox>(), {20, 20});
    // One short rule, one that has to wrap and one in colour, so that the spacing between rules of
    // different heights can be seen.
    help->showDesc(LocaleManager::getString("common.confirm.@text"),
                   {"第一条：每日可以领取一次奖励，过期不候。",
                    "The second rule is much longer than the "
                    "first, so that it takes several lines of the box.",
                    ColorUtil::addHtmlColor("#53bbe3", "third")});
    add(make<NpcTalker>(), {420, 10})
        ->talk("主公，粮草已经备齐，可以出征了！Ready to march, my lord!");
    add(make<HelpButton>(HelpType::ZHANXING, "?"), {900, 10});
    const auto chat = add(make<ChatTextArea>(Point{387, 190}, 15), {20, 430});
    for (const char* line :
         {"<font color='#53bbe3'>[世界]</font> <a "
          "href='event:privatechat|x'><u>云长</u></a>：有人吗？",
          "[国家] A long line that has to wrap because it doesn't fit into the chat at all.",
          "[系统] 恭喜玩家获得青龙偃月刀！"}) {
      chat->appendMsg(line);
    }
    // The loop just appends; the view is brought up to date once, after the last message.
    chat->updateMsgView();
    const auto field = add(make<NativeText>(2), {750, 200});
    field->setBorder(2, ColorUtil::LABEL_TITLE, 16);
    field->setFormat(StyleManager::getTextStyle("black-22"));
    field->setWidth(190);
    field->setText("两行\nTwo lines");
    // The caption is much too long for a usual button and shows how the style copes with it.
    add(button(StyleManager::STYLE_BUTTON_GREEN, "Confirm the purchase of all"), {770, 290});
    const auto city = add(make<SpecialCity2>(), {420, 570});
    city->setCityData("{0}", 5, "许昌");
    city->setOccupy(false);
  }
};

// What appears above all else.
struct TipsPage : Container {
  // Holds on to the tips for as long as the page lives, since place() receives some of them as
  // temporaries.
  std::vector<Ptr<BaseTipRenderer>> tips;

  void initialize() override {
    add(make<WindowTile>(Point{960, 640}));
    const auto banner = add(make<GLvUp>());
    const auto bonus = std::make_shared<BonusInfoData>();
    bonus->bonusType = CapitalType::TYPE_SILVER;
    bonus->bonusValue = 5000;
    banner->updateView(42, {bonus}, 45, "");
    banner->setPosition({0, 10});

    // A real std::string, not a literal: place() takes a std::any, which would otherwise hold a
    // const char* and fail a cast to std::string.
    const std::string shortText = "A short hint";
    place(make<SimpleTipRenderer>(), shortText, {20, 280});
    const std::string longText =
        "<font color='#53bbe3'>破甲</font><br>A longer hint that needs several lines, because it "
        "explains everything that there is to know.";
    place(make<SimpleTipRenderer>(), longText, {20, 340});
    // One renderer shows the long text first and then the short one, so the picture reveals
    // whether its box shrinks again.
    const auto reused = make<SimpleTipRenderer>(Point{300, 50}, Point{}, Align::Center);
    place(reused, longText, {20, 470});
    reused->setData(shortText);
    place(make<MenuTipRenderer>(), menus(5), {460, 290});
    place(make<KakaoMenuTipRenderer>(), menus(2), {820, 290});
  }

  // Shows a tip and freezes it for the picture. The tweens are stopped after show(), which may
  // have started them; alpha and position come last, so that no tween can change them again and
  // the tip is neither half faded nor elsewhere.
  void place(const Ptr<BaseTipRenderer>& tip, std::any data, Point position) {
    tip->show(*this, std::move(data));
    stopTweens(*tip);
    tip->setAlpha(1);
    tip->setPosition(position);
    tips.push_back(tip);
  }
  // Makes at most five menus, one for each picture in the table. Their counts run from 0, and the
  // fifth alone has its tip mark, so menus(5) shows one mark and menus(2) none.
  static std::vector<Ptr<Menu>> menus(int count) {
    const char* const pictures[] = {"btn_dayReward", "btn_timeReward", "btn_salary", "btn_market",
                                    "btn_dinner"};
    std::vector<Ptr<Menu>> made;
    for (int i = 0; i < count; ++i) {
      made.push_back(make<Menu>(StyleManager::createButton(pictures[i])));
      made.back()->setCount(i);
      made.back()->setShowtip(i == 4);
    }
    return made;
  }
};

// What many windows share: prices, prizes, boards, steps, pages.
struct SharedPage : Container {
  void initialize() override {
    add(make<WindowTile>(Point{960, 640}));
    const auto price = add(make<SimpleLabel>("Price"), {20, 16});
    price->setCapital(CapitalType::TYPE_GOLD_GIFT, 30);
    add(make<SimpleLabel>("", SimpleLabelLook{.style = "black-30"}), {160, 10})
        ->setCapital(CapitalType::TYPE_SILVER, 123456);
    add(make<SimpleLabel>(), {300, 16})
        ->setCapital(CapitalType::TYPE_FOOD, 123456, SimpleLabel::Side::Right);

    const auto prizes =
        add(list<PrizeItem<MultiBonus4ClientInfoData>>({340, 78}, horizontal(8)), {20, 60});
    const std::tuple<int, const char*, int> given[] = {
        {1, "2", 150000}, {2, "5001", 3}, {3, "20000", 1}, {4, "1", 1}};
    std::vector<MultiBonus4ClientInfoData> all(std::size(given));
    for (std::size_t i = 0; i < all.size(); ++i) {
      // The order in the table is type, icon, amount: {2, "5001", 3} becomes prize type 2 with
      // icon 5001 and an amount of 3. std::tie has to name the fields in that same order.
      std::tie(all[i].prizeType, all[i].iconId, all[i].amount) = given[i];
    }
    prizes->fill(all, Select::None);

    List<KillRankData> ranks;
    for (int rank = 1; rank < 10; ++rank) {
      ranks.push_back(std::make_shared<KillRankData>());
      ranks.back()->rank = static_cast<std::int16_t>(rank);
      // Rank 5 has the short name that isMe looks for, so the player's own row lies among others;
      // the long name tests the width of the name column.
      ranks.back()->playerName = rank == 5 ? "云长" : "Zhuge Liang of Longzhong";
    }
    const auto isMe = [](const KillRankData& data) { return data.playerName == "云长"; };
    add(table<KillRankData>(300,
                            {{"kill.rank", 92, &KillRankData::rank},
                             {"kill.level", 78, PLACE},
                             {"kill.name", 182, &KillRankData::playerName}},
                            {.medal = &KillRankData::rank, .isOwn = isMe}),
        {20, 160})
        ->fill(ranks);

    const auto steps = add(make<GSeparateProgressBar>(416.f, 28.f), {420, 70});
    // The function turns each threshold into its mark: 20 becomes "x2" with the open chest, 50
    // becomes "x5" with the closed one, as 50 itself is no longer below 50.
    steps->setSteps(std::vector{10, 20, 50, 100, 20000}, [](int count) {
      return BarStep{count, "x" + textOf(count / 10),
                     count < 50 ? "4/js-baoxiangxiao-open" : "4/js-baoxiangxiao"};
    });
    // 35 lies past 10 and 20, where the chests are open, and halfway from 20 to 50.
    steps->setValue(35);

    const auto text = add(make<ScrollText>(Point{240, 90}), {420, 150});
    text->setText(
        "A <font color='#53bbe3'>text</font> that is longer than its box, so that it has to "
        "scroll when somebody wants to read all of it, which nobody does.");

    // The row type takes the field for its title and the function for its mark as template
    // arguments, so markOf has to be static. The records are the same ones that the table shows.
    const auto titles = add(
        list<TitleRow<KillRankData, &KillRankData::playerName, &markOf>>({266, 220}, vertical(5)),
        {400, 260});
    titles->fill(ranks);
    // The box is as wide as one row, 260, so a page holds a single number and the arrows have
    // somewhere to lead.
    const auto days = add(list<NumberRow>({260, 60}, horizontal(5)), {60, 560});
    days->fill({1, 2, 3});
    addArrows(*days);
    days->showPage(1, {});
    add(tabs({"2301", "2302"}), {400, 570});
    add(make<ChestButton>("4/js-baoxiangda"), {700, 130})->setCount(5, 5);
    add(make<ChestButton>("4/js-baoxiangxiao"), {880, 130});
    const auto help = add(make<HelpButton>("?"), {900, 300});
    help->setSections({{"One", {"first", "second"}}, {"Two", {"third"}}});
    // Stands in for a tap on the button's last child, as no touches are sent here. The sections
    // have to be set before it.
    help->children().back()->raise(TRIGGERED);
  }
  static TitleMark markOf(const KillRankData& data) {
    return data.rank == 1 ? TitleMark::Hot : data.rank == 2 ? TitleMark::New : TitleMark::None;
  }
};

struct WidgetPictureTest : testing::Test {
  // GoogleTest makes a new fixture for each test, so this holds the folder as it was before
  // usePacks() could change it.
  const std::string app = Files::folder(Folder::App);
  // Runs after a skipped test as well, so a missing pack leaves no other folder or stage size
  // behind.
  void TearDown() override {
    Files::setFolder(Folder::App, app);
    Stage::open(960, 640);
    PlayerModelLocator::instance().clear();
  }

  // The page is taken off again after its picture, or the next one would be drawn on top of it.
  template <typename Shown>
  static void draw(const std::string& name) {
    const auto page = Stage::game().add(make<Shown>());
    savePicture(name);
    page->removeFromParent();
  }
};

TEST_F(WidgetPictureTest, EveryControlIsDrawn) {
  const struct {
    const char* language;
    int width, height;
  } cases[] = {{"zh_CN", 960, 640}, {"en_US", 1920, 1280}};
  // Both sizes have the ratio 3:2. The layout is prepared for 960 by 640 each time and only the
  // stage grows, so the second round shows the same pages at double scale. The files are named by
  // page and language, such as "goods-en_US".
  for (const auto& [language, width, height] : cases) {
    // The pack comes first, because styles and texts are read from it when the pages are built. A
    // missing pack ends the whole test here, as GTEST_SKIP returns from it.
    if (!usePacks(language)) GTEST_SKIP() << "run tools/edition first";
    StageManager::prepare(960, 640);
    StageManager::startup();
    Stage::open(width, height);
    draw<Page>(std::string("controls-") + language);
    draw<GoodsPage>(std::string("goods-") + language);
    draw<PanelsPage>(std::string("panels-") + language);
    draw<SharedPage>(std::string("shared-") + language);
    draw<TipsPage>(std::string("tips-") + language);
  }
}

}  // namespace
