/*
 * Puts shared components such as cost rows, hero pickers, menus, the chat and text fields on a
 * plain scene, changes the data or sends the touches they react to, and checks their texts,
 * colours, places and children. Parts are mostly found by walking the display tree, so the checks
 * depend on the order in which components add their children. A tap is a press and a release at
 * the same stage point. Player data and open functions live in single instances, so tests have to
 * empty them for those that follow.
 */
#include <gtest/gtest.h>

#include "framework/util/NumberFormatter.h"
#include "game/common/ColorUtil.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/HelpManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/resource/ResourceManager.h"
#include "game/component/ChatTextArea.h"
#include "game/component/NativeText.h"
#include "game/component/common/Capital.h"
#include "game/component/common/GAllHerosSelector.h"
#include "game/component/common/HelpButton.h"
#include "game/component/common/Menu.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/item/ItemDescor.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Shop.h"
#include "platform/control/CheckBox.h"
#include "platform/data/Xml.h"
#include "platform/device/DeviceWindow.h"
#include "platform/display/Movie.h"
#include "platform/display/Stage.h"
#include "support/PlainScene.h"
#include "support/Talk.h"
#include "support/TemporaryFolders.h"
#include "support/Until.h"

namespace {

struct GoodsTest : PlainScene {
  static void SetUpTestSuite() {
    for (const char* name : {"capital_1", "capital_3", "capital_4", "capital_5", "capital_7",
                             "star", "btn_help", "gy-shuzi"}) {
      addPicture(name, 20, 20);
    }
  }
  void TearDown() override {
    PlainScene::TearDown();
    player.clear();
  }

  // Looks at direct children only and keeps their order, so an index such as values[1] depends on
  // the order in which the component adds its parts. Objects of derived classes are found too.
  template <typename T>
  static std::vector<Ptr<T>> parts(const Container& whole) {
    std::vector<Ptr<T>> found;
    for (const auto& part : whole.children()) {
      if (const auto one = std::dynamic_pointer_cast<T>(part)) found.push_back(one);
    }
    return found;
  }

  PlayerModelLocator& player = PlayerModelLocator::instance();
};

TEST_F(GoodsTest, WhatIsFullIsRed) {
  // Silver is one short of its limit and therefore still white. The two kinds of gold are shown as
  // one sum, 5 + 7 = 12.
  player.silver = 999, player.silverMax = 1000, player.goldOfCharge = 5, player.goldOfGift = 7;
  const auto values = parts<NumberText>(*scene->add(make<Capital>()));
  ASSERT_EQ(values.size(), 5u);
  EXPECT_EQ(values[0]->text(), "12");
  EXPECT_EQ(values[1]->color(), ColorUtil::WHITE);
  // 1000 of 1000 counts as full. Raising the limit to 2000 turns the same amount white again, so
  // the colour has to follow both properties and not just the silver.
  player.setProperty(&PlayerModelLocator::silver, 1000);
  EXPECT_EQ(values[1]->color(), ColorUtil::RED);
  player.setProperty(&PlayerModelLocator::silverMax, 2000);
  EXPECT_EQ(values[1]->color(), ColorUtil::WHITE);
  player.setProperty(&PlayerModelLocator::goldOfGift, 0);
  EXPECT_EQ(values[0]->text(), "5");
}

TEST_F(GoodsTest, ACostShowsOnlyWhatItNeeds) {
  const auto row = scene->add(make<CapitalCostor>());
  // A negative amount is treated like a missing one: of 500, -3 and 20 two numbers remain. An
  // empty cost then removes the whole content of the row.
  row->updateCost({.wood = 500, .food = -3, .gold = 20});
  const auto values = parts<NumberText>(*row);
  ASSERT_EQ(values.size(), 2u);
  EXPECT_EQ(values[0]->text() + " " + values[1]->text(), "500 20");
  EXPECT_GT(values[1]->x(), 130);
  row->updateCost({});
  EXPECT_TRUE(row->children().empty());
}

TEST_F(GoodsTest, StarsBeyondTheWonOnesAreDim) {
  // With 5 possible and 3 won there are 3 lit and 2 dim stars. A limit of -1 or 0 adds no dim ones
  // and does not cut the won ones either.
  struct {
    int most, won;
    std::size_t lit, dim;
  } const cases[] = {{5, 3, 3, 2}, {-1, 3, 3, 0}, {0, 3, 3, 0}, {0, 0, 0, 0}};
  // One row serves all the cases, so each setStar has to replace the earlier stars: the second
  // case expects 3 children where the first left 5.
  const auto row = make<Star>();
  for (const auto& c : cases) {
    row->maxStar = c.most;
    row->setStar(c.won);
    const auto isDim = [](const auto& star) { return star->effect() == Effect::Grey; };
    const auto dim = static_cast<std::size_t>(std::ranges::count_if(row->children(), isDim));
    EXPECT_EQ(dim, c.dim);
    EXPECT_EQ(row->children().size() - dim, c.lit);
  }
}

TEST_F(GoodsTest, ATitleHasItsColonOnlyBeforeAValue) {
  const auto level = make<SimpleLabel>("Level", SimpleLabelLook{.align = Align::Right});
  // The title is two levels down: the first child of the label is a container, and the first child
  // of that is the text. It is looked up at each call, so a rebuilt title is found as well.
  const auto title = [&] {
    return std::dynamic_pointer_cast<Label>(
               static_cast<Container&>(*level->children().front()).children().front())
        ->text();
  };
  // A label whose value was not set yet has its colon; only an explicitly empty value takes it
  // away.
  EXPECT_EQ(title(), "Level:");
  level->setText("");
  EXPECT_EQ(title(), "Level");
  level->setText("5");
  EXPECT_EQ(title(), "Level:");
  // Aligned to the right, the label grows leftwards from its origin, so its right edge is at 0
  // whatever the length of the text.
  EXPECT_NEAR(level->bounds(nullptr).right(), 0, 0.01);  // it ends where it stands
  level->reset();
  level->setText("7");
  EXPECT_EQ(title(), "Level:");
}

Ptr<UserHeroData> hero(int id, bool isWaiting = false) {
  const auto made = std::make_shared<UserHeroData>();
  made->heroID = id;
  made->name = textOf(id);
  made->isWaiting = isWaiting;
  return made;
}

TEST_F(GoodsTest, OnlyHeroesWhoAreFreeCanBeTaken) {
  const auto picker = scene->add(
      make<GHerosSelector>(GHerosSelector::Kind::Fighting, GHerosSelector::Selects::Several));
  picker->updateList();
  // Without heroes there is no row to select: the index is -1 and the selected item is null.
  EXPECT_EQ(picker->selectFirstValidItem(), -1);
  EXPECT_FALSE(picker->selectedItem());

  player.setHeros({hero(1), hero(2), hero(3)});
  // The id is read back from the player rather than written as 1, so the test does not depend on
  // the order in which setHeros keeps the heroes.
  const int busy = player.heros.front()->heroID;
  // Setting the predicate also selects the first hero it accepts, here the second in the list.
  picker->setValidPredicate([=](const UserHeroData& each) { return each.heroID != busy; });
  EXPECT_EQ(picker->selectedItem(), player.heros[1]);
  DeviceWindow::step();
  // The tap at 10 hits the busy hero and changes nothing; the one at 230 adds the third to the
  // second, which is selected already. That makes 2 of 3, and isSelectAll() is still true because
  // only heroes who pass the predicate count.
  for (const float x : {10.f, 230.f}) {  // the busy one, and the third
    Stage::touches().press({x, 20});
    Stage::touches().release({x, 20});
  }
  EXPECT_EQ(picker->selectedItems().size(), 2u);
  EXPECT_TRUE(picker->isSelectAll());
  picker->selectNone();
  EXPECT_FALSE(picker->isSelectAll());
  picker->selectAll();
  EXPECT_EQ(picker->selectedItems().size(), 2u);
}

TEST_F(GoodsTest, TheBoxForAllHeroesIsTickedWhileNobodyIsLeftOut) {
  player.setHeros({hero(1), hero(2)});
  const auto picker = scene->add(make<GAllHerosSelector>([](const UserHeroData&) { return true; }));
  picker->chooseAll();
  const auto all = parts<CheckBox>(*picker).front();
  EXPECT_TRUE(all->isSelected());
  DeviceWindow::step();
  // isChosen is what the tap should lead to: the first takes a hero out, leaving 1 and an unticked
  // box, and the second brings the hero back, giving 2 and a tick.
  for (const bool isChosen : {false, true}) {
    Stage::touches().press({10, 60});
    Stage::touches().release({10, 60});
    EXPECT_EQ(picker->chosen().size(), isChosen ? 2u : 1u);
    EXPECT_EQ(all->isSelected(), isChosen);
  }
}

TEST_F(GoodsTest, WhoFightsIsProposedAtEachOpening) {
  // The group is tested with this window open; the list is emptied at the end because the model
  // outlives the test.
  GameFuncModelLocator::instance().setOpenlist({WindowType::WINDOW_DIANJIANG});
  player.setHeros({hero(1), hero(2, true)});
  // The same group is added and removed twice, so the second round shows that leaving the stage
  // makes the proposal start over.
  const auto group = make<GHerosSelectorGroup>();
  for (int opening = 0; opening < 2; ++opening) {
    scene->add(group);
    // The first call after an opening picks hero 1, who is not waiting. The second call picks hero
    // 2, and the next opening has to begin with hero 1 again.
    group->setValidPredicate();
    ASSERT_TRUE(group->heroSelected());
    EXPECT_EQ(group->heroSelected()->heroID, 1) << opening;
    group->setValidPredicate();  // later the row that was filled last
    EXPECT_EQ(group->heroSelected()->heroID, 2) << opening;
    scene->remove(group);
  }
  // If nobody passes, the selection becomes null instead of keeping the last hero.
  group->setValidPredicate([](const UserHeroData&) { return false; });
  EXPECT_FALSE(group->heroSelected());
  GameFuncModelLocator::instance().setOpenlist({});
}

TEST_F(GoodsTest, AnIconTakesAnyRecordAndForgetsTheLastOne) {
  const auto shown = make<ItemIcon>(Point{80, 80}, ItemIcon::Stars::Small, ItemIcon::Count);
  const auto count = [&] { return parts<GLabel>(*shown).front()->text(); };
  const auto stars = [&] { return parts<Star>(*shown).front()->star(); };
  CommonItem item;
  // The number of stars is the number of entries in specAttrs; three empty ones are enough, as
  // their content is not needed for it.
  item.icon = "1", item.count = 12, item.specAttrs.resize(3);
  shown->setItem(&item);
  EXPECT_EQ(count(), "12");
  EXPECT_EQ(stars(), 3);
  // The icon is reused for a record of another type. Its stars have to drop from 3 to 0, or the
  // new item would show those of the last one. A plain picture clears the count as well.
  HuolangItemData offer;  // it has no attributes
  offer.icon = "1", offer.count = 2;
  shown->setItem(&offer);
  EXPECT_EQ(count(), "2");
  EXPECT_EQ(stars(), 0);
  shown->setSource("picture.png");
  EXPECT_EQ(count(), "");
}

TEST_F(GoodsTest, HelpThatWasAskedForIsReadWhenItArrives) {
  Talk talk;
  const auto help = scene->add(make<HelpButton>(HelpType::JIANGXINGTU, "?"));
  // Two requests are made before there is any answer, and the second must not cancel the first:
  // the box stays hidden until the message comes and then opens by itself.
  for (int i = 0; i < 2; ++i) help->children().back()->raise(TRIGGERED);
  EXPECT_FALSE(help->helpBox().visible());
  Talk::say("GC_GET_HELP_INFO", {{"id", HelpType::JIANGXINGTU}, {"helps", {"a", "b"}}});
  EXPECT_TRUE(help->helpBox().visible());
}

TEST_F(GoodsTest, MenusTakeTheirPlacesAsFunctionsOpen) {
  const auto group = scene->add(make<MenuGroup>(80.f));
  const auto menu = [] { return make<Menu>(make<GButton>()); };
  const auto first = menu(), other = menu(), last = menu(), parent = menu(), child = menu();
  // Two menus share place 1, and only the first that can be seen is on the stage. Places without a
  // menu take no room: the one at place 3 is at 80, directly after the first, not at 160.
  group->addMenu(1, first);
  group->addMenu(1, other);
  group->addMenu(3, last);
  EXPECT_TRUE(first->isOnStage() && last->isOnStage());
  EXPECT_FALSE(other->isOnStage());
  EXPECT_EQ(last->x(), 80);
  // Hiding the first hands its place to the other, so the last stays where it is. Once both are
  // hidden the last moves up to 0.
  first->setVisible(false);
  EXPECT_TRUE(other->isOnStage());
  EXPECT_EQ(other->x(), 0);
  other->setVisible(false);
  EXPECT_EQ(last->x(), 0);
  // An open menu keeps its room before it is visible, so the last moves back to 80 now and need
  // not jump later. Becoming visible ends that state.
  first->setOpen(true);  // its icon is on the way
  EXPECT_EQ(last->x(), 80);
  first->setVisible(true);
  EXPECT_FALSE(first->isOpen());

  // A menu with children is on the stage only while one of them is visible. In the same way a
  // hidden child's shine does not reach the parent until the child is shown.
  group->addMenu(5, parent);
  parent->addMenu(child);
  child->setVisible(false);
  EXPECT_FALSE(parent->isOnStage());
  child->setShowShine(true);
  EXPECT_FALSE(parent->showShine());
  child->setVisible(true);
  EXPECT_TRUE(parent->isOnStage() && parent->showShine());
  group->resetState();
  EXPECT_TRUE(group->children().empty());
}

TEST_F(GoodsTest, ATapOnAMenuCountsWhateverItsNeighboursDo) {
  const auto group = scene->add(make<MenuGroup>(80.f));
  const auto button = make<GButton>();
  // The skin gives the button an area of 60 by 60 to be hit; the finger goes to its middle.
  button->setSkin(Button::State::Up, make<ColorBox>(60.f, 60.f, rgb(0xffffff)));
  const auto neighbour = make<Menu>(make<GButton>());
  group->addMenu(1, neighbour);
  group->addMenu(2, make<Menu>(button));
  int taps = 0;
  button->on(TRIGGERED, scene.get(), [&] { ++taps; });
  // The neighbour changes between press and release, which may make the group arrange its menus
  // again. If the button were taken off the stage for that, the press could be lost and taps would
  // stay 0.
  const Point finger = button->toStage({30, 30});
  Stage::touches().press(finger);
  neighbour->setShowtip(true);
  neighbour->setShowShine(true);
  Stage::touches().release(finger);
  EXPECT_EQ(taps, 1);
}

TEST_F(GoodsTest, AdornmentsTellTheirPropertiesAndTheirSkill) {
  CommonItem item;
  item.itemType = 16;  // an adornment
  item.rarity = 2;
  // Broken JSON and a skill without a description both give an empty text rather than an error.
  // The result is markup, so the description is escaped: <b> arrives as &lt;b&gt;, while the font
  // tag around the property is the function's own.
  struct {
    const char *extra, *text;
  } const cases[] = {
      {"", ""},
      {"[1", ""},
      {R"({"AdornSkillName":"x"})", ""},
      {R"({"AdornProperty":[["201","+5",0]]})", "<font color='#53bbe3'>: +5</font><br>"},
      {R"({"AdornSkillName":"火","AdornShowDesc":"<b>"})", "火: &lt;b&gt;"}};
  for (const auto& c : cases) {
    item.extraInfo = c.extra;
    EXPECT_EQ(UtilsItemModel::getAttrString(&item), c.text) << c.extra;
  }
}

TEST_F(GoodsTest, TheChatKeepsItsLastLinesAndFollowsTheirLinks) {
  Owner owner;
  std::string told;
  NResponder::add(
      ApplicationCMD::TEXT_LINK_ACTION, owner.scope(),
      [&](const std::string& kind, const std::string& name) { told += kind + ">" + name + " "; });
  NResponder::add(ApplicationCMD::BATTLE_RETURN, owner.scope(), [&] { told += "battle "; });
  NResponder::add(ApplicationCMD::CHAT_SWITCH, owner.scope(), [&](bool isShown, bool bringsTip) {
    told += isShown ? "opened " : bringsTip ? "closed " : "gone ";
  });
  const auto chat = make<ChatTextArea>(Point{300, 100}, 3, [&] { told += "left "; });
  // The limit is 3 lines, so the fourth pushes out "1". Appending alone does not touch the label,
  // which stays empty until updateMsgView() joins the lines and scrolls to the end.
  for (const char* line : {"1", "2", "3", "4"}) chat->appendMsg(line);
  scene->add(chat);
  const auto shown = [&] {
    return std::dynamic_pointer_cast<Label>(chat->inside().children().front())->text();
  };
  EXPECT_EQ(shown(), "");
  chat->updateMsgView();
  EXPECT_EQ(shown(), "2\n3\n4");
  EXPECT_EQ(chat->scrollPosition(), chat->scrollLimit());
  EXPECT_GT(chat->scrollLimit().y, 0);

  const auto& text = chat->inside().children().front();
  // A link is split at its bars first and decoded afterwards, so a%7Cb stays one name and arrives
  // as a|b. A battle link needs its third part: with 77 it starts the battle, leaves and closes
  // the chat, without it nothing happens. Unknown kinds and a broken escape are ignored too.
  const std::pair<const char*, const char*> links[] = {{"privatechat|a%7Cb", "privatechat>a|b "},
                                                       {"battle|2", ""},
                                                       {"battle|2|77", "battle left closed "},
                                                       {"other", ""},
                                                       {"%", ""}};
  for (const auto& [link, happens] : links) {
    text->raiseUp(LINK, link);
    // The exchange empties the record, so each link is compared with its own effects only.
    EXPECT_EQ(std::exchange(told, {}), happens) << link;
  }
  chat->clearMessage();
  EXPECT_EQ(chat->scrollPosition().y, 0);
}

TEST_F(GoodsTest, PicturesStandWhereTheirCodesAre) {
  const TemporaryFolders folders;
  const std::string gif = Files::in(Folder::Storage, "two.gif");  // a white and a black pixel
  // The length is passed because the data contains zero bytes, at the first of which a plain C
  // string would end.
  Files::write(gif, std::string("GIF89a\1\0\1\0\x80\0\0\xff\xff\xff\0\0\0"
                                "!\xf9\4\0\5\0\0\0,\0\0\0\0\1\0\1\0\0\2\2D\1\0"
                                "!\xf9\4\0\5\0\0\0,\0\0\0\0\1\0\1\0\0\2\2L\1\0;",
                                66));
  const auto area = scene->add(make<RichTextArea>(Point{300, 200}));
  // The icons include an empty code, which would match everywhere if it were not passed over, and
  // two codes that begin alike.
  area->setConfigXML(
      *Xml::read("<icons><icon iconStr='' iconUrl='x' iconType='jpg'/>"
                 "<icon iconStr=';)' iconUrl='unknown' iconType='movieClip'/>"
                 "<icon iconStr=';))' iconUrl='' iconType='jpg'/>"
                 "<icon iconStr='&lt;3' iconUrl='" +
                 gif + "' iconType='gif'/></icons>"));
  // The markup &quot;) contains the code ;) by accident. Searching the raw text would therefore
  // find a third picture where the reader sees a quotation mark and a bracket.
  const std::string text = "ab;)<font color='#ff0000'>;))</font>\u3000(&quot;)";
  area->setRichText(text);
  DeviceWindow::step();
  EXPECT_EQ(area->richText(), text);
  // The pictures are in a container of their own, the second child. The reference stays in use, so
  // appending and clearing have to work on this same container.
  const auto& pictures = static_cast<Container&>(*area->inside().children()[1]).children();
  ASSERT_EQ(pictures.size(), 2u);  // a quotation mark's own signs are none
  EXPECT_GT(pictures[0]->x(), 10);
  EXPECT_GE(pictures[1]->x(), pictures[0]->x() + 10);
  // After the break the line starts anew: the third picture is at x 0 and more than 10 below the
  // first.
  area->appendRichText("<br>;)&lt;3");
  ASSERT_EQ(pictures.size(), 4u);
  DeviceWindow::step();
  EXPECT_EQ(pictures[2]->x(), 0);
  EXPECT_GT(pictures[2]->y(), pictures[0]->y() + 10);
  const auto movie = std::dynamic_pointer_cast<Movie>(pictures[3]);
  // The frames are waited for rather than read at once, as the file may still be loading.
  ASSERT_TRUE(movie && until([&] { return movie->frameCount() == 10; }));
  EXPECT_TRUE(until([&] { return movie->currentFrame() > 5; }, 10ms));
  area->clear();
  EXPECT_TRUE(pictures.empty());
}

TEST_F(GoodsTest, AFieldIsAsHighAsItsLines) {
  const auto height = [](int lines, float border) {
    const auto field = make<NativeText>(lines);
    // The height set here has no effect, because the number of lines decides it.
    field->setWidth(200);
    field->setHeight(70);
    field->setBorder(border, rgb(0xff0000), 8);
    return field->height();
  };
  // One line without a border is the line height plus 4. Two lines with a border of 3 are
  // therefore 2 * line + 4 + 2 * 3, which is the 10 below.
  const float line = height(1, 0) - 4;
  EXPECT_GT(line, 10);
  EXPECT_NEAR(height(2, 3), 2 * line + 10, 1);
}

TEST_F(GoodsTest, AFrozenFieldKeepsItsLookAndHearsNobody) {
  const auto field = scene->add(make<NativeText>(), {100, 100});
  field->setWidth(200);
  field->setText("曹操");
  // A step is made before the snapshot, so changes have had their chance to be drawn.
  const auto look = [&] {
    DeviceWindow::step();
    return field->snapshot().pixels;
  };
  const auto before = look();
  // While frozen the field keeps its picture: the emptied text shows up only after unfreeze(). The
  // tap at 110, 110 is inside the field, yet gives it no focus.
  field->freeze();
  EXPECT_EQ(look(), before);
  field->setText("");
  EXPECT_EQ(look(), before);
  Stage::touches().press({110, 110});
  Stage::touches().release({110, 110});
  EXPECT_FALSE(field->hasFocus());
  field->unfreeze();
  EXPECT_NE(look(), before);
  // Hiding a field takes its focus away, so no keyboard input goes to a field that nobody sees.
  field->focus();
  field->setVisible(false);
  EXPECT_FALSE(field->hasFocus());
}

}  // namespace
