#include "game/component/window/TextureWindow.h"

#include <set>

#include "framework/managers/SystemManager.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowTable.h"
#include "game/common/resource/ResourceManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/core/StyleWather.h"
#include "game/constant/ReportType.h"
#include "game/constant/UINameType.h"

namespace {

// Those on their way count as well.
std::set<const TextureWindow*>& openViews() {
  static auto& views = *new std::set<const TextureWindow*>;
  return views;
}

}  // namespace

TextureWindow::~TextureWindow() { openViews().erase(this); }

Ptr<const Texture> TextureWindow::findInOpenViews(const std::string& textureName) {
  for (const auto* view : openViews()) {
    const auto found = view->resource ? view->resource->getTexture(textureName) : nullptr;
    if (found) return found;
  }
  return nullptr;
}

void TextureWindow::setTextures(const std::string& pack, const std::string& id, Memory memory) {
  setTextures(ResourcePath::getTextureDictionary(pack), id, memory);
}

void TextureWindow::setTextures(std::vector<std::string> files, const std::string& id,
                                Memory memory) {
  files_ = std::move(files);
  id_ = id;
  memory_ = memory;
}

std::string TextureWindow::packID() const {
  if (!id_.empty()) return id_;
  const auto* group = files_.empty() ? groupWith(windowID) : nullptr;
  if (!group) return textOf(windowID);
  return *group->packID ? group->packID : textOf(group->id);
}

bool TextureWindow::isLoaded() const {
  if (files_.empty()) return true;
  const auto pack = ResourceManager::getTextureResource(packID());
  return pack && pack->isLoaded();
}

void TextureWindow::loadTexture(Scope& scope, std::function<void(bool)> onComplete) {
  openViews().insert(this);
  if (!resource) resource = ResourceManager::getTextureResource(packID());
  if (files_.empty()) {  // it may still share another view's pack
    const bool shares = resource && memory_ == Memory::GivenBack;
    return shares ? loaded(scope, onComplete) : onComplete(true);
  }
  if (!isLoaded()) report(ReportType::STEP_START);
  resource =
      ResourceManager::loadResource(scope, packID(), files_, [=, this, &scope](double ratio) {
        if (ratio >= 1) loaded(scope, onComplete);
      });
}

// One lost file costs its pictures, not the whole view.
bool TextureWindow::canOpenWith(const TextureResource& pack) const { return !pack.isLost(); }

void TextureWindow::report(const char* step) const {
  if (GameConfig::platform == 0 || files_.empty()) return;
  std::string files;
  for (const auto& file : files_) files += (files.empty() ? "" : ",") + file;
  LoginManager::webLoadingReport(ReportType::LP_TEXTURE_LOADING, step, files);
}

void TextureWindow::loaded(Scope& scope, const std::function<void(bool)>& onComplete) {
  resource = ResourceManager::getTextureResource(packID());
  const bool disposed = resource->textureDisposed();
  resource->useTextureAtlases(this);
  const auto complete = [=, this] {
    onComplete(canOpenWith(*resource));
    if (resource->isLoaded()) report(ReportType::STEP_SUCCESS);
  };
  disposed ? resource->reLoadTextureAtlases(scope, complete) : complete();
}

void TextureWindow::letGo() {
  Window::letGo();
  openViews().erase(this);
  if (memory_ != Memory::GivenBack || !resource) return;
  if (resource->unLoadTextureAtlases(this)) SystemManager::gc();
}

Ptr<Picture> TextureWindow::image(const std::string& textureName, Point size,
                                  const Rect& grid) const {
  const auto own = resource ? resource->getTexture(textureName) : nullptr;
  return own ? StyleWather::createImage(own, size, grid) : ::image(textureName, size, grid);
}

void TextureWindow::addCloseButton(const std::string& textureName, Point position) {
  const auto close = add(StyleManager::createButton(textureName), position);
  close->setName(std::string(UINameType::BUTTON_WINDOW_CLOSE) + "_" + textOf(windowID));
  close->on(TRIGGERED, this, &Window::hide);
}
