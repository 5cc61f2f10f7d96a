#include "game/module/login/RoleViews.h"

#include "game/common/GameConfig.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/common/Answer.h"
#include "game/component/common/Field.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ReportType.h"
#include "game/module/login/CreateRoleScreen.h"
#include "game/net/protocol/Player.h"
#include "platform/data/Text.h"
#include "platform/data/Utf8.h"

namespace {

constexpr Rect VIEW{0, 0, 960, 640};     // what every screen shows
constexpr std::size_t WIDEST_NAME = 10;  // a Chinese character is two wide

struct Force {
  const char *land, *words;
  int hero;
};
constexpr Force FORCES[] = {{"wei_up", "dl_wen_wei", 20000},
                            {"shu_up", "dl_wen_shu", 20053},
                            {"wu_up", "dl_wen_wu", 20079}};
constexpr Point LANDS{0, 78}, MAP{644, 460};
constexpr Point MIDDLES[] = {{368, 118}, {164, 293}, {416, 316}};

// The country at a point of the map: Shu has the southwest, the rest is parted by a slope.
int countryAt(Point at) {
  if (at.x < 281 && at.y > 188) return 2;
  const float border = std::lerp(276.f, 212.f, std::clamp((at.x - 405) / 122, 0.f, 1.f));
  return at.y < border ? 1 : 3;
}

std::string fittingName(const std::string& name) {
  std::size_t width = 0, at = 0, end = 0;
  while (at < name.size()) {
    const char32_t character = nextCharacter(name, at);
    width += character > 0xffff ? 4 : character > 0xff ? 2 : 1;
    if (width > WIDEST_NAME) break;
    end = at;
  }
  return name.substr(0, end);
}

}  // namespace

// What the player gets for joining the country that the server recommends.
class PanelRcmd final : public Container {
 public:
  void show(int reward) {
    words_->setText(CapitalType::getAmount(CapitalType::TYPE_GOLD_CHARGE, reward));
    setX(LANDS.x + (MAP.x - width()) / 2);
  }

 protected:
  void initialize() override {
    const auto title = add(image("dl_tuijianjiangli"));
    words_ = add(label("black-24"), {title->width() + 10, 3});
  }

 private:
  Ptr<GLabel> words_;
};

void SelectForceWindow::initialize() {
  setViewPort(VIEW);
  add(image("dl_xuanzeshili"), {270, 0});
  const auto map = add(image("sl_juz", MAP), LANDS);
  map->on(TAPPED, this,
          [this, map = map.get()](Touch& touch) { choose(countryAt(touch.in(*map))); });
  for (int i = 0; i < 3; ++i) {
    const auto land = add(image(FORCES[i].land, MAP), LANDS);
    land->setTouchable(false);
    lands_[static_cast<std::size_t>(i)] = land;
  }
  add(image("dl_di"), {540, 556})->setTouchable(false);
  hero_ = add(make<GIcon>(Point{344, 482}), {622, 60});
  hero_->setTouchable(false);
  words_ = add(make<Picture>(), {572, 500});
  words_->setTouchable(false);
  badge_ = add(image("dl_tuijiantubiao"));
  badge_->setTouchable(false);
  reward_ = add(make<PanelRcmd>(), {0, 532});
  const auto start = add(StyleManager::createButton("dl_kaishiyouxi"), {207, 566});
  start->setName("dl_kaishiyouxi");
  start->on(TRIGGERED, this, [this] {
    const auto* roles = data<RoleOpening>();
    const auto screen = std::dynamic_pointer_cast<Screen>(
        std::static_pointer_cast<Node>(parent()->shared_from_this()));
    if (!roles || !screen || chosen_ == 0) return;
    screen->views().showView(CreateRoleScreen::VIEW_CREATE_ROLE,
                             NewRole{chosen_, roles->templates});
  });
}

void SelectForceWindow::onOpen() {
  LoginManager::webLoadingReport(ReportType::LP_CREATE_ROLE, ReportType::STEP_SELECT_COUNTRU);
}

void SelectForceWindow::onData() {
  const auto* roles = data<RoleOpening>();
  if (!roles) return;
  const int country = roles->recommendCountry;
  reward_->show(roles->reward);
  choose(country == 1 || country == 2 ? country : 3);
}

void SelectForceWindow::choose(int country) {
  const auto* roles = data<RoleOpening>();
  chosen_ = country;
  for (int i = 0; i < 3; ++i)
    lands_[static_cast<std::size_t>(i)]->setAlpha(i + 1 == country ? 1 : 0.01f);
  const Force& force = FORCES[country - 1];
  hero_->setSource(ResourcePath::getHeroHalfImage(force.hero));
  words_->setTexture(StyleManager::texture(force.words));
  const int wanted = roles ? roles->recommendCountry : 0;
  const bool known = wanted >= 1 && wanted <= 3;
  if (known) badge_->setPosition(LANDS + MIDDLES[wanted - 1] + Point{-60, 50});
  badge_->setVisible(known && country != wanted);
  reward_->setVisible(known && country == wanted);
}

class CreateRoleItem final : public GListItemRenderer<InitRoleTemplateData> {
 protected:
  void initialize() override {
    GListItemRenderer::initialize();
    setSkin(State::Up, image("dl_renwudikuang", {170, 170}));
    head_ = add(make<GIcon>(Point{134, 134}), {18, 18});
    glow_ = add(image("dl_renwudikuang_2", {170, 170}));
    glow_->setVisible(false);
    on(CHANGED, this, [this] { glow_->setVisible(isSelected()); });
  }
  void show(InitRoleTemplateData* role) override {
    if (role) head_->setSource(ResourcePath::getCharacterHeadImage(role->hairImg));
    glow_->setVisible(isSelected());
  }

 private:
  Ptr<GIcon> head_;
  Ptr<Picture> glow_;
};

void CreateRoleWindow::initialize() {
  setViewPort(VIEW);
  add(image("dl_chuangjianjuese"), {270, 0});
  role_ = add(make<GIcon>(), {50, 96});
  templates_ = add(list<CreateRoleItem>({540, 350}, tiled(10)), {400, 88});
  templates_->on(CHANGED, this, &CreateRoleWindow::selected);
  name_ = add(framed(make<TextInput>(), {380, 60},
                     {.frame = "dl_shurumingzi", .grid = {}, .margins = {.left = 20, .right = 20}}),
              {430, 452});
  name_->setFormat({.size = 25, .color = rgb(0xffffff), .align = Align::Center});
  name_->on(CHANGED, this, &CreateRoleWindow::limitName);
  if (GameConfig::language != "ko_KR" && GameConfig::language != "ja_JP") {
    add(StyleManager::createButton("dl_suijitubiao"), {826, 452})->on(TRIGGERED, this, [this] {
      if (const auto role = templates_->selected()) askName(role->sex);
    });
  }
  create_ = add(StyleManager::createButton("btnCreate"), {505, 540});
  create_->setName("btnCreate");
  create_->on(TRIGGERED, this, &CreateRoleWindow::create);
  enterPresses(create_, {name_});
  on(TAPPED, this, [this](Touch&) { name_->focusAtOnce(); });  // each press takes it away
}

void CreateRoleWindow::onOpen() {
  LoginManager::webLoadingReport(ReportType::LP_CREATE_ROLE, ReportType::STEP_SELECT_ROLE);
  BattleModelLocator::getInstance().setProperty(&BattleState::isAutoBattle, false);
  name_->focusAtOnce();
}

void CreateRoleWindow::onData() {
  if (const auto* suggested = data<RoleNameOpening>()) {
    if (name_->text() != unwanted_) return;
    name_->setText(suggested->name);
    unwanted_ = name_->text();
    return name_->selectAll();  // whoever types means another one
  }
  const auto* role = data<NewRole>();
  if (!role) return;
  country_ = role->country;
  templates_->fill(role->templates);
  const auto count = static_cast<double>(role->templates.size());
  templates_->setSelectedIndex(static_cast<int>(count * randomPart()));
  const auto chosen = templates_->selected();
  if (chosen && GameConfig::language != "ko_KR") askName(chosen->sex);
}

void CreateRoleWindow::selected() {
  const auto role = templates_->selected();
  if (!role) return;
  if (sex_ >= 0 && sex_ != role->sex && name_->text() == unwanted_) askName(role->sex);
  sex_ = role->sex;
  role_->setSource(ResourcePath::getCharacterHalfImage(role->hairImg));
}

void CreateRoleWindow::limitName() {
  const std::string fitting = fittingName(name_->text());
  if (fitting != name_->text()) name_->setText(fitting);
}

void CreateRoleWindow::askName(int sex) {
  unwanted_ = name_->text();
  PlayerCGMessage::CG_LOGIN_GET_NAME(sex);
}

void CreateRoleWindow::create() {
  const auto role = templates_->selected();
  if (!role) return;
  LoginManager::realmBegins();
  awaitAnswer(*create_, PlayerCGMessage::CG_CREATE_ROLE(role->id, country_, name_->text()),
              ApplicationCMD::GC_CREATE_ROLE_RESULT);
}

class SelectRoleItem final : public GListItemRenderer<RoleInfoData> {
 protected:
  void initialize() override {
    GListItemRenderer::initialize();
    setSkin(State::Up, image("select_role_item", {231, 412}));
    const auto window = add(make<Container>(), {15, 16});
    window->setClip(Rect{0, 0, 200, 380});
    person_ = window->add(make<GIcon>(), {-50, 10});
    add(image("select_role_bar", {211, 84}), {10, 314});
    country_ = add(make<Picture>(), {18, 331});
    name_ = add(label("black-22", "", {.color = rgb(0xffffff), .maxWidth = 144}), {72, 324});
    name_->setShrinks(true);
    level_ = add(label("black-20"), {72, 356});
    glow_ = add(image("select_role_item_glow", {231, 412}));
    glow_->setTouchable(false);
    on(CHANGED, this, [this] { glow_->setVisible(isSelected()); });
  }
  void show(RoleInfoData* role) override {
    glow_->setVisible(isSelected());
    if (!role) return;
    person_->setSource(ResourcePath::getCharacterHalfImage(role->hairImg));
    country_->setTexture(StyleManager::texture("countryType_" + textOf(role->country)));
    name_->setText(role->name);
    level_->setText(localText("pub.HeroLv") + ":" + textOf(role->level));
  }

 private:
  Ptr<GIcon> person_;
  Ptr<Picture> country_, glow_;
  Ptr<GLabel> name_, level_;
};

void SelectRoleWindow::initialize() {
  setViewPort(VIEW);
  add(image("img_select_role"), {270, 4});
  left_ = add(image("qk_left_up"), {30, 290});
  right_ = add(image("qk_right_up"), {874, 290});
  roles_ = add(list<SelectRoleItem>({715, 420}, horizontal(10)));
  add(StyleManager::createButton("dl_kaishiyouxi"), {365, 552})->on(TRIGGERED, this, [this] {
    const auto role = roles_->selected();
    if (role && role->roleUUID != Long()) PlayerCGMessage::CG_ROLE_ENTER(role->roleUUID);
  });
}

void SelectRoleWindow::onOpen() {
  BattleModelLocator::getInstance().setProperty(&BattleState::isAutoBattle, false);
}

void SelectRoleWindow::onData() {
  const auto* opening = data<RoleOpening>();
  if (!opening || opening->roles.empty()) return;
  const std::size_t shown = std::min<std::size_t>(opening->roles.size(), 3);
  const float width = static_cast<float>(shown) * 241 - 10;
  roles_->setPosition({(VIEW.width - width) / 2, 112});
  roles_->fill(opening->roles);
  for (const auto& arrow : {left_, right_}) arrow->setVisible(opening->roles.size() > 3);
}
