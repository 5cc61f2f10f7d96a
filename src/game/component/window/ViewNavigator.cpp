#include "game/component/window/ViewNavigator.h"

#include <ranges>

#include "framework/logger/Log.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/component/window/TextureWindow.h"
#include "game/component/window/WindowLoader.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/Patience.h"
#include "game/net/protocol/Player.h"
#include "platform/core/Loop.h"

void ViewNavigator::initialize() {
  NResponder::add(ApplicationCMD::ON_DISCONNECT, this, &ViewNavigator::linkLost);
}

void ViewNavigator::registView(int viewID, std::function<Ptr<Window>()> make,
                               std::optional<Placement> placement) {
  ViewData data;
  data.make = std::move(make);
  data.placement = std::move(placement);
  views_.try_emplace(viewID, std::move(data));
}

void ViewNavigator::unRegisterView(int viewID) {
  resetActiving(viewID);
  views_.erase(viewID);
}

ViewData* ViewNavigator::getViewData(int viewID) {
  const auto found = views_.find(viewID);
  return found == views_.end() ? nullptr : &found->second;
}

Ptr<Window> ViewNavigator::getView(int viewID) {
  ViewData* data = getViewData(viewID);
  if (!data) return nullptr;
  if (!data->content) {
    data->content = data->make();
    if (data->placement) data->content->setPlacement(*data->placement);
  }
  data->content->windowID = viewID;
  return data->content;
}

ViewNavigator::Active* ViewNavigator::find(int viewID) const {
  const auto found = std::ranges::find(active_, viewID, &Active::viewID);
  return found == active_.end() ? nullptr : found->get();
}

int ViewNavigator::currentOpen() const {
  for (const auto& entry : active_ | std::views::reverse) {
    if (entry->open) return entry->viewID;
  }
  return NONE;
}

int ViewNavigator::previousView() const {
  const auto below = active_.size() < 2 ? nullptr : active_[active_.size() - 2];
  return below && below->open ? below->viewID : previous_;
}

std::vector<int> ViewNavigator::activeViews() const {
  std::vector<int> ids;
  for (const auto& entry : active_) ids.push_back(entry->viewID);
  return ids;
}

bool ViewNavigator::isOpen(int viewID) const {
  const auto found = views_.find(viewID);
  return found != views_.end() && found->second.content && found->second.content->isOpen();
}

bool ViewNavigator::isShown(int viewID) const {
  const auto found = views_.find(viewID);
  return found != views_.end() && found->second.content && found->second.content->isShown();
}

bool ViewNavigator::hasWhatItNeeds(int viewID) {
  const ViewData* view = getViewData(viewID);
  if (!view || !view->needs || view->needs(view->data)) return true;
  Log::error(this, "view " + textOf(viewID) + " stays closed: it wasn't given what it shows");
  return false;
}

void ViewNavigator::showView(int viewID, std::any data, bool hideCurrent) {
  ViewData* view = getViewData(viewID);
  if (!view) return Log::fatal(this, "ViewNavigator未找到对应的viewID:" + textOf(viewID));
  std::swap(view->data, data);
  if (!hasWhatItNeeds(viewID)) return std::swap(view->data, data);
  view->hideCurrent = hideCurrent;
  const bool isShownHere = isActiving(viewID) && isOpen(viewID);
  isShownHere ? view->content->setData(view->data) : setCurrentView(viewID);
}

void ViewNavigator::setCurrentView(int viewID) {
  if (viewID != NONE && !hasView(viewID)) {
    return Log::fatal(this, "ViewNavigator未找到对应的viewID:" + textOf(viewID));
  }
  if (!hasWhatItNeeds(viewID)) return;
  if (openings_ == Openings::LatestWins) {
    for (const int other : activeViews()) {
      if (other != viewID && !find(other)->open) hideView(other);
    }
  }
  if (viewID == NONE) return hideCurrentFor(NONE);
  if (!isActiving(viewID)) open(viewID);
}

void ViewNavigator::open(int viewID) {
  const auto entry = active_.emplace_back(std::make_shared<Active>(viewID));
  const auto view = getView(viewID);
  const auto textured = std::dynamic_pointer_cast<TextureWindow>(view);
  if (!textured) return prepare(viewID, true);
  entry->showsLoading = textured->hasLoadingState();
  updateLoading();
  textured->loadTexture(entry->waiting, [=, this](bool loaded) { prepare(viewID, loaded); });
}

void ViewNavigator::prepare(int viewID, bool loaded) {
  const auto entry = std::ranges::find(active_, viewID, &Active::viewID);
  if (entry == active_.end()) return;
  if (!loaded) return fail(viewID, "its pictures can't be loaded");
  const std::weak_ptr<Active> waiting = *entry;
  Loop::clock().after((*entry)->waiting, LONGEST_ANSWER,
                      [=, this] { fail(viewID, "nothing came to open it with"); });
  if (openings_ == Openings::SideBySide) {  // a screen may hear of something else on its way
    NResponder::add(ApplicationCMD::GC_FAILED_MSG, (*entry)->waiting,
                    [=, this] { resetActiving(viewID); });
  }
  getView(viewID)->prepareOpen(getViewData(viewID)->data, [=, this] {
    const auto still = waiting.lock();
    if (still && !still->open && find(viewID) == still.get()) prepared(viewID);
  });
}

void ViewNavigator::prepared(int viewID) {
  const auto self = shared_from_this();
  Active* entry = find(viewID);
  entry->waiting.end();
  entry->showsLoading = false;
  updateLoading();
  hideCurrentFor(viewID);
  if (find(viewID) != entry) return;  // what closed took it along
  const auto view = getView(viewID);
  view->setScale(scale_);
  view->show(
      layerOf(*view), getViewData(viewID)->data,
      [=, this] {
        if (Active* shown = find(viewID)) {
          shown->open = true;
          onViewOpen(*view);
        }
      },
      [this, shown = view.get()] { closed(*shown); });
}

void ViewNavigator::hideCurrentFor(int viewID) {
  if (viewID != NONE && !getViewData(viewID)->hideCurrent) return;
  const int current = currentOpen();
  const ViewData* shown = getViewData(current);
  if (!shown || current == viewID || !shown->hideCurrentAble) return;
  previous_ = current;
  hideView(current);
}

void ViewNavigator::closed(Window& view) {
  if (ViewData* data = getViewData(view.windowID)) data->data.reset();
  std::erase_if(active_, [&](const auto& entry) { return entry->viewID == view.windowID; });
  onViewClose(view);
}

void ViewNavigator::hideView(int viewID) {
  if (isActiving(viewID) && !isShown(viewID)) return resetActiving(viewID);
  if (ViewData* data = getViewData(viewID); data && data->content) data->content->hide();
}

void ViewNavigator::hideAllView() {
  for (const int viewID : activeViews()) {
    const Active* entry = find(viewID);
    const ViewData* view = getViewData(viewID);
    if (entry && entry->open && (!view || view->hideCurrentAble)) hideView(viewID);
  }
}

void ViewNavigator::toggleView(int viewID) { isOpen(viewID) ? hideView(viewID) : showView(viewID); }

void ViewNavigator::linkLost() {
  for (const int viewID : activeViews()) {
    if (const Active* entry = find(viewID); entry && !entry->open) hideView(viewID);
  }
  setLoadingState(false);  // whoever waited for the server
}

void ViewNavigator::resetActiving(int viewID) {
  const Active* entry = find(viewID);
  if (!entry || entry->open || isShown(viewID)) return;
  std::erase_if(active_, [&](const auto& known) { return known->viewID == viewID; });
  getView(viewID)->letGo();
  updateLoading();
}

void ViewNavigator::fail(int viewID, const std::string& why) {
  Log::error(this, "view " + textOf(viewID) + " doesn't open: " + why);
  resetActiving(viewID);
  onViewFail(viewID);
}

void ViewNavigator::onViewFail(int) { TipManager::bubble(localText("system.tipping")); }

void ViewNavigator::setLoadingState(bool loading) {
  loadingState_ = loading;
  updateLoading();
}

bool ViewNavigator::loadingState() const {
  return loadingState_ || std::ranges::any_of(active_, [](const auto& entry) {
           return entry->showsLoading && !entry->open;
         });
}

void ViewNavigator::updateLoading() {
  if (!loading_) return;
  const bool wanted = loadingState();
  if (wanted == loading_->isOpen()) return;
  wanted ? loading_->show(container_) : loading_->hide();
}
