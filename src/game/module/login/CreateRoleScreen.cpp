#include "game/module/login/CreateRoleScreen.h"

#include "game/common/GameConfig.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/resource/ResourceManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/constant/ReportType.h"
#include "game/module/login/RoleViews.h"
#include "game/module/login/VideoPlayer.h"

CreateRoleScreen::CreateRoleScreen() { setTextures("quickLogin", "2", Memory::GivenBack); }

void CreateRoleScreen::initialize() {
  backdrop_ = add(make<Picture>(ResourceManager::getTexture("backGround")));
  backdrop_->setTint(rgb(0x8c7c74));
  registView<SelectForceWindow>(VIEW_SELECT_FORCE);
  registView<CreateRoleWindow>(VIEW_CREATE_ROLE);
  registView<SelectRoleWindow>(VIEW_SELECT_ROLE);
}

void CreateRoleScreen::onOpen() {
  LoginManager::webLoadingReport(ReportType::LP_CREATE_ROLE, ReportType::STEP_START);
}

void CreateRoleScreen::onClose() {
  LoginManager::webLoadingReport(ReportType::LP_CREATE_ROLE, ReportType::STEP_END);
}

void CreateRoleScreen::onResize() {
  const auto& picture = backdrop_->texture();
  if (picture) StageManager::cover(*backdrop_, picture->width(), picture->height());
}

void CreateRoleScreen::onData() {
  const auto* roles = data<RoleOpening>();
  if (!roles) return;
  if (!roles->roles.empty()) return views().showView(VIEW_SELECT_ROLE, *roles);
  const auto choose = [this, opening = *roles] { views().showView(VIEW_SELECT_FORCE, opening); };
  if (!GameConfig::containVideo) return choose();
  SoundModelLocator::playMusic({});  // the film has its own
  VideoPlayer::play(whileShown(), ResourcePath::getVideoPath("startup"), [choose] {
    SoundModelLocator::playMusic(SoundType::MUSIC_LOGIN);
    choose();
  });
}
