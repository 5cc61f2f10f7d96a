#include "game/common/Loading.h"

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "framework/resource/TexturePacket.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/ApplicationManager.h"
#include "game/common/managers/FontManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ServiceManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/control/Button.h"
#include "platform/core/Loop.h"
#include "platform/device/Device.h"
#include "platform/display/Movie.h"
#include "platform/display/SlicedPicture.h"
#include "platform/files/Files.h"
#include "platform/motion/Tween.h"
#include "platform/net/Http.h"

namespace {

float stageWidth() { return static_cast<float>(StageManager::stageLayoutWidth); }
float stageHeight() { return static_cast<float>(StageManager::stageLayoutHeight); }

void centre(Node& node) {
  node.setPosition({std::floor((stageWidth() - node.width()) / 2),
                    std::floor((stageHeight() - node.height()) / 2)});
}

// Editions that have a movie of their own to begin with.
std::string introOf(const std::string& channel) {
  constexpr const char* KAKAO[] = {"kakao", "kakaoNaver", "kakaoTstore", "kakaoShop"};
  if (std::ranges::count(KAKAO, channel) > 0) return "LoadingAni.kakao";
  if (channel == "iosky" || channel == "dangle") return "LoadingAni." + channel;
  return "LoadingAni." + GameConfig::language;
}

}  // namespace

void Loading::start(const Ptr<TexturePacket>& art, std::function<void()> onComplete,
                    std::function<void()> onService) {
  art_ = art;
  onComplete_ = std::move(onComplete);
  onService_ = std::move(onService);
  ::start(scope(), opening());
}

Ptr<Picture> Loading::image(const std::string& name) const {
  const bool known = art_->textureAtlas && art_->textureAtlas->has(name);
  return known ? make<Picture>(art_->textureAtlas->texture(name)) : nullptr;
}

Ptr<Movie> Loading::movie(const std::string& name, float frameRate) const {
  if (!art_->textureAtlas) return nullptr;
  const auto frames = art_->textureAtlas->textures(name);
  return frames.empty() ? nullptr : make<Movie>(frames, frameRate);
}

Sequence Loading::opening() {
  const std::string name = introOf(GameConfig::loginSdk);
  Log::log(this, "play loading animation:" + name);
  if (const auto intro = movie(name, 12)) {
    Device::setFrameRate(12);
    Log::log(this, "has animation start play");
    intro->setLoops(false);
    centre(*add(intro));
    co_await after(std::chrono::duration_cast<Time>(1s * (intro->frameCount() - 1) / 12.));
    Device::setFrameRate(40);
    co_await after(500ms);
    co_await tweened(*intro, {.alpha = 0}, 1s);
    remove(intro);
  }
  if (const auto advice = GameConfig::language == "zh_CN" ? image("advice") : nullptr) {
    centre(*add(advice));
    co_await after(2s);
    remove(advice);
  }
  showArt();
  const Time pause = GameConfig::loginSdk == "airkr" ? 3s : 0s;
  ServiceManager::loadServices(
      [this, pause] { Loop::clock().after(scope(), pause, [this] { checkUpdate(); }); });
}

void Loading::place(const Ptr<Node>& node, Point offset) {
  if (!node) return;
  add(node, {stageWidth() - node->width() + offset.x, stageHeight() - node->height() + offset.y});
}

void Loading::showArt() {
  if (const auto background = add(image("background"))) {
    const float scale =
        std::max({1.f, stageWidth() / background->width(), stageHeight() / background->height()});
    background->setSize(background->width() * scale, background->height() * scale);
    centre(*background);
  }
  if (const auto logo = add(image("Logo"))) {
    logo->setPosition(
        {std::floor((stageWidth() - logo->width()) / 2), std::floor(stageHeight() * 0.05f)});
  }
  if (const auto corner = add(image("corner"))) {
    corner->setX(GameConfig::language == "ko_KR" ? 0 : stageWidth() - corner->width());
  }
  circle_ = movie("LoadingCicle", 12);
  place(circle_, {0, 10});
  addRetryButton();
  addBar();
  NResponder::add(ApplicationCMD::LOADING_STATE, this, &Loading::showState);
}

void Loading::addRetryButton() {
  retryButton_ = make<Button>();
  retryButton_->setSkin(Button::State::Up, image("LoadingRetry_up"));
  retryButton_->setSkin(Button::State::Down, image("LoadingRetry_down"));
  retryButton_->on(TRIGGERED, this, [this] {
    if (const auto retry = retry_) retry();
  });
  retryButton_->setVisible(false);
  place(retryButton_, {0, 10});
}

void Loading::addBar() {
  bar_ = make<Container>();
  const auto part = [&](const char* name) -> Ptr<Node> {
    const auto picture = image(name);
    return picture ? make<SlicedPicture>(picture->texture(), Rect{20, 20, 1, 1}) : nullptr;
  };
  barBack_ = bar_->add(part("updateBarBg"));
  barFill_ = bar_->add(part("updateBar"));
  if (barFill_) barFill_->setVisible(false);
  text_ = bar_->add(make<Label>(TextFormat{.font = FontManager::FONT_NAME_BLACK30(), .size = 30}));
  barWidth_ = barBack_ ? barBack_->width() : 0;
  place(bar_, {-85, -15});
  barRight_ = bar_->x() + barWidth_;
}

void Loading::showText(const std::string& message) {
  if (!barBack_) return;
  text_->setText(message);
  const float wide = std::max(barWidth_, text_->width() + 10);
  barBack_->setWidth(wide);
  text_->setPosition({std::floor((wide - text_->width()) / 2), 5});
  bar_->setX(barRight_ - wide);
  showProgress(progress_);
}

void Loading::showProgress(double part) {
  progress_ = part;
  if (!barFill_) return;
  barFill_->setVisible(part > 0);
  barFill_->setWidth(barBack_->width() * static_cast<float>(part));
}

void Loading::showState(int state, const std::string& message, const std::function<void()>& retry) {
  if (state == LoadingState::OVER) {
    NResponder::remove(ApplicationCMD::LOADING_STATE, this, &Loading::showState);
    return removeFromParent();
  }
  retry_ = retry;
  showText(message);
  if (state != LoadingState::BUSY && state != LoadingState::FAILED) return;
  if (circle_) {
    circle_->setVisible(state == LoadingState::BUSY);
    circle_->setCurrentFrame(0);
  }
  retryButton_->setVisible(state == LoadingState::FAILED);
}

void Loading::tell(int state, const std::string& key) {
  NResponder::dispatch(ApplicationCMD::LOADING_STATE, state, localText("system." + key),
                       [this] { update(); });
}

void Loading::checkUpdate() {
  ApplicationManager::updateDevices(ServiceManager::getGlobalValueByName("tfDevices"));
  ApplicationManager::updateVideoState(ServiceManager::getGlobalValueByName("noVideo"));
  if (onService_) onService_();
  const std::string url = ServiceManager::getGlobalValueByName("resourceUrl");
  assetVersion_ = ServiceManager::getGlobalValueByName("resourceVersion");
  if (!Http::isWebAddress(url) || assetVersion_ == "0") {
    Log::log(this, "不需要执行更新检查 url:" + url + " version:" + assetVersion_);
    return updated(VersionManager::Done);
  }
  versionURL_ = url + "version/" + VersionManager::appVersion() + ".xml?v=" + assetVersion_;
  VersionManager::instance().initlize(Files::folder(Folder::Storage),
                                      GameConfig::libraryMode ? VersionManager::Library::Downloaded
                                                              : VersionManager::Library::Packaged,
                                      {.platform = ResourcePath::platform(),
                                       .lang = GameConfig::language,
                                       .quality = ResourcePath::quality(),
                                       .requestHeader = GameConfig::referer});
  update();
}

void Loading::update() {
  tell(LoadingState::BUSY, "tipUpdate");
  VersionManager::instance().checkUpdate(
      versionURL_, assetVersion_, [this](double part) { showProgress(part); },
      [this](VersionManager::Result result) { updated(result); });
}

void Loading::updated(VersionManager::Result result) {
  if (result == VersionManager::Failed) return tell(LoadingState::FAILED, "tipUpdateError");
  if (result == VersionManager::NoSpace) return tell(LoadingState::FAILED, "tipUpdateError2");
  showProgress(0);
  tell(LoadingState::BUSY, "tipEnter");
  onComplete_();
}
