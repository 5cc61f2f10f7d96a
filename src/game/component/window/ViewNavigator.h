// Opens views by their ids, one after the other or one above the other.
//
// An opening loads the view's pictures, lets it wait for what it needs, and only then hides the
// view that is open and shows the new one. It ends without a view when it is hidden, when the
// connection is lost, or when nothing comes for a while; the next request starts afresh.
#pragma once

#include <any>
#include <map>

#include "game/component/window/Window.h"

class WindowLoader;

// What a view can't do without, said where it is registered. Opened with anything else, or with a
// null pointer, it stays closed, and the log says why.
//
//   WindowManager::registWindow<TrainHeroDialog>(WINDOW_TRAIN, needs<Ptr<UserHeroData>>());
//   WindowManager::registWindow<CardPopWindow>(WINDOW_CARD_POP, needs(&CardOpening::card));
using Needs = std::function<bool(const std::any& opening)>;

template <typename Opening>
Needs needs() {
  return [](const std::any& given) {
    const auto* opening = std::any_cast<Opening>(&given);
    if constexpr (requires { *opening == nullptr; }) {
      return opening && *opening != nullptr;
    } else {
      return opening != nullptr;
    }
  };
}
template <typename Opening, typename Pointer>
Needs needs(Pointer Opening::*member) {
  return [member](const std::any& given) {
    const auto* opening = std::any_cast<Opening>(&given);
    return opening && opening->*member != nullptr;
  };
}

// What is known of a view before there is one.
struct ViewData {
  std::function<Ptr<Window>()> make;
  Ptr<Window> content;  // from its first use on
  std::optional<Placement> placement;
  Needs needs;
  std::any data;                // of the opening that is asked for
  bool hideCurrent = true;      // hides the view that is open
  bool hideCurrentAble = true;  // lets others hide it
};

class ViewNavigator : public Owner {
 public:
  static constexpr int NONE = -1;
  enum class Openings { LatestWins, SideBySide };

  ViewNavigator(Container& container, Ptr<WindowLoader> loading, Openings openings)
      : container_(container), loading_(std::move(loading)), openings_(openings) {}

  // The first registration holds.
  void registView(int viewID, std::function<Ptr<Window>()> make,
                  std::optional<Placement> placement = {});
  template <typename View>
  void registView(int viewID, std::optional<Placement> placement = {}) {
    registView(
        viewID, [] { return make<View>(); }, std::move(placement));
  }
  void unRegisterView(int viewID);  // what is open stays
  bool hasView(int viewID) const { return views_.contains(viewID); }
  ViewData* getViewData(int viewID);
  virtual Ptr<Window> getView(int viewID);  // made at its first use; none for an unknown id

  int currentView() const { return active_.empty() ? NONE : active_.back()->viewID; }
  int currentOpen() const;
  int previousView() const;
  std::vector<int> activeViews() const;  // opening or open, the lowest first
  bool isOpen(int viewID) const;
  bool isActiving(int viewID) const { return find(viewID) != nullptr; }

  virtual void setCurrentView(int viewID);  // opens it, or hides what is open
  void showView(int viewID, std::any data = {}, bool hideCurrent = true);
  void hideView(int viewID);
  void hideAllView();  // but those that no other may hide
  void toggleView(int viewID);
  void resetActiving(int viewID);  // ends its opening; the next request starts afresh

  // Whoever waits for something else may show it too; it stays as long as anybody needs it.
  void setLoadingState(bool loading);
  bool loadingState() const;  // wanted by somebody, or by a view on its way
  void setContentScaleFactor(float scale) { scale_ = scale; }

 protected:
  void initialize() override;
  bool hasWhatItNeeds(int viewID);
  virtual void onViewOpen(Window&) {}
  virtual void onViewClose(Window&) {}
  virtual void onViewFail(int viewID);  // what it needs didn't come
  virtual Container& layerOf(const Window&) { return container_; }

 private:
  struct Active {
    int viewID;
    bool open = false, showsLoading = false;
    Scope waiting;
  };

  Active* find(int viewID) const;
  bool isShown(int viewID) const;  // or about to be
  void linkLost();
  void open(int viewID);
  void prepare(int viewID, bool loaded);
  void prepared(int viewID);
  void fail(int viewID, const std::string& why);
  void hideCurrentFor(int viewID);
  void closed(Window& view);
  void updateLoading();

  Container& container_;
  Ptr<WindowLoader> loading_;
  Openings openings_;
  std::map<int, ViewData> views_;
  std::vector<Ptr<Active>> active_;
  int previous_ = NONE;
  float scale_ = 1;
  bool loadingState_ = false;
};
