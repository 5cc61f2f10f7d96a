// The three views of the screen for roles.
#pragma once

#include <array>

#include "game/common/openings/Login.h"
#include "game/component/GIcon.h"
#include "game/component/GList.h"
#include "game/component/window/Window.h"

class GButton;
class TextInput;

class PanelRcmd;

// Which of the three countries to serve.
class SelectForceWindow final : public Window {
 protected:
  void initialize() override;
  void onData() override;
  void onOpen() override;

 private:
  void choose(int country);

  std::array<Ptr<Picture>, 3> lands_;
  Ptr<GIcon> hero_;
  Ptr<Picture> words_, badge_;
  Ptr<PanelRcmd> reward_;
  int chosen_ = 0;
};

struct NewRole {
  int country = 0;
  List<InitRoleTemplateData> templates;
};

class CreateRoleItem;

class CreateRoleWindow final : public Window {
 protected:
  void initialize() override;
  void onData() override;
  void onOpen() override;

 private:
  void selected();
  void limitName();
  void askName(int sex);
  void create();

  Ptr<GIcon> role_;
  Ptr<GList<CreateRoleItem>> templates_;
  Ptr<TextInput> name_;
  Ptr<GButton> create_;
  std::string unwanted_;  // the name that a suggestion replaces; what is typed since then stays
  int country_ = 0, sex_ = -1;
};

class SelectRoleItem;

class SelectRoleWindow final : public Window {
 protected:
  void initialize() override;
  void onData() override;
  void onOpen() override;

 private:
  Ptr<GList<SelectRoleItem>> roles_;
  Ptr<Picture> left_, right_;
};
