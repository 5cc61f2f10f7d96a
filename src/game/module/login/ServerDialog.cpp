/*
 * Shows two lists of servers, those with an earlier login above the full one, and sends the picked
 * server out as SELECT_SERVER before it hides. One builder makes both lists, so a pick is handled
 * alike in either. The full list is filled while the dialog is built, the recent one at each
 * opening, which also places both parts.
 */
#include "game/module/login/ServerDialog.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ServiceManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/constant/ApplicationCMD.h"

class ServerItem final : public GListItemRenderer<Data> {
 protected:
  void initialize() override {
    GListItemRenderer::initialize();
    setSkin(State::Up, image("dl-fuwuqi"));
    name_ = add(label("black-22", "", {.align = Align::Center}), {0, 10});
    name_->setMaxHeight(45);
    name_->setShrinks(true);
    badge_ = add(make<Picture>(), {0, 18});
  }

  // A null row leaves the item as it was. The texture comes first, as the badge's width sets its
  // place and so the room for the name.
  void show(Data* server) override {
    if (!server) return;
    const std::string state = server->text("serverState");
    badge_->setTexture(StyleManager::texture(state == "1"   ? "dl-tuijian"
                                             : state == "2" ? "dl-new"
                                             : state == "3" ? "dl-changtong"
                                                            : "dl-baoman"));
    badge_->setX(217 - badge_->width());
    // In the middle, or as near to it as leaves the badge free.
    const float room = badge_->x() - 20;
    name_->setMaxWidth(room);
    name_->setText(server->text("serverName"));
    // With a badge 50 wide, its x is 167 and the room 147; a name 100 wide is centred at
    // min(117.5, 111) = 111 and ends 6 short of the badge. Half the room comes off because x is
    // the left edge of the label.
    name_->setX(std::min(235.f / 2, badge_->x() - 6 - name_->width() / 2) - room / 2);
  }

 private:
  Ptr<GLabel> name_;
  Ptr<Picture> badge_;
};

ServerDialog::ServerDialog() : Dialog(localText("login.serviceTitle"), 840, 520) {
  setTextures("quickLogin", "2", Memory::GivenBack);
}

void ServerDialog::initialize() {
  Dialog::initialize();
  recent_ = addServers("login.latestServices.@text", 70);
  all_ = addServers("login.allServices.@text", 210);
  all_->fill(ServiceManager::getAllServers(), Select::None);
}

Ptr<GList<ServerItem>> ServerDialog::addServers(const std::string& heading, float height) {
  const auto part = add(make<Container>());
  part->add(image("dl-huawen1"), {150, 10});
  part->add(image("dl-huawen2"), {490, 10});
  part->add(label("black-22", LocaleManager::getString(heading),
                  {.align = Align::Center, .maxWidth = 840}));
  const auto servers = part->add(list<ServerItem>({720, height}, tiled(5)), {60, 40});
  servers->setSelects(ListView::Selects::Moment);
  // Captured raw: a shared pointer in the list's own listener would keep the list alive.
  servers->on(PICKED, this, [this, servers = servers.get()] {
    NResponder::dispatch(ApplicationCMD::SELECT_SERVER, *servers->selected());
    hide();
  });
  return servers;
}

void ServerDialog::onOpen() {
  constexpr float TOP = 74, BELOW = 216;
  const auto recent = ServiceManager::getHaveLoginedServers();
  recent_->fill(recent, Select::None);
  recent_->parent()->setVisible(!recent.empty());
  recent_->parent()->setY(TOP);
  // With recent servers, their part ends at 74 + 40 + 70 = 184, clear of 216; without them the
  // full list takes their place.
  all_->parent()->setY(recent.empty() ? TOP : BELOW);
}
