// Every screen, window, dialog, tab page and tooltip.
//
// It is made once, at its first use, and shown any number of times. What happens, in this order:
//   first time  initialize    builds the content
//   showing     prepareOpen   waits for what the view needs, such as the server's answer
//               onData        new data, also while it is open
//               onOpen        asks the server, starts what ends with the closing
//   hiding      onClose, onDispose
//
// A view may hide itself at any moment, even while it gets its data: then it never comes to onOpen.
// Of the functions that begin with "on" none needs a call of its base.
#pragma once

#include <any>

#include "framework/bus/NResponder.h"
#include "game/common/managers/ResizeManager.h"
#include "platform/display/Container.h"

class GIcon;

class Window : public Container {
 public:
  using Call = std::function<void()>;

  void show(Container& layer, std::any data = {}, Call onShown = nullptr, Call onHidden = nullptr);
  void hide();
  virtual void prepareOpen(const std::any& opening, Call onPrepared);
  virtual void letGo();  // of what only a showing needs, or one that failed

  int windowID = 0;
  bool isOpen() const { return open_; }  // not yet while it gets its first data
  bool isShown() const { return open_ || arriving_; }
  bool isInitialized() const { return initialized_; }

  // What this opening was given; nothing when that was something else.
  template <typename T>
  const T* data() const {
    return std::any_cast<T>(&data_);
  }
  void setData(std::any data);

  void setPlacement(Placement placement);
  enum class Effect { None, Fade };
  void setOpeningEffect(Effect effect) { effect_ = effect; }

  // A picture behind everything, by its packet's address. It gives its memory back while the view
  // is closed.
  void setBackGround(const std::string& url);
  const Ptr<GIcon>& backGroundContent() const { return background_; }

 protected:
  void made() override {}  // the content waits for the first showing

  virtual void onData() {}
  virtual void onOpen() {}
  virtual void onClose() {}
  virtual void onResize() {}
  virtual void onDispose() {}
  virtual void validate();
  void checkInitialize();

  // The window opens once the server has told it something. Said in `initialize`.
  //
  //   opensOn(ApplicationCMD::GC_WASH_UPDATE, &ItemCGMessage::CG_WASH_UPDATE);
  //   opensOn(ApplicationCMD::GC_BAG_UPDATE, [] { … }, [](const auto& bag) { return … });
  template <typename... Args>
  void opensOn(const Event<Args...>& event, Call request,
               std::type_identity_t<std::function<bool(const Args&...)>> isMeant = nullptr) {
    ask_ = [this, &event, request, isMeant](const Call& onPrepared) {
      whileOpen(event, [onPrepared, isMeant](const Args&... news) {
        if (!isMeant || isMeant(news...)) onPrepared();
      });
      request();
    };
  }

  // Ends with the closing.
  Scope& whileShown() { return whileShown_; }

  // Listens for the view's whole life, or while it is open: with a method of its own or a lambda.
  template <typename... Args, typename Listener>
  void always(const Event<Args...>& event, Listener listener) {
    addListener(event, scope(), std::move(listener));
  }
  template <typename... Args, typename Listener>
  void whileOpen(const Event<Args...>& event, Listener listener) {
    addListener(event, whileShown_, std::move(listener));
  }

 private:
  template <typename... Args, typename Listener>
  void addListener(const Event<Args...>& event, Scope& scope, Listener listener) {
    NResponder::add(event, scope, std::move(listener));
  }
  template <typename... Args, typename Object, typename Function>
  void addListener(const Event<Args...>& event, Scope& scope, Function Object::*method) {
    NResponder::add(event, scope,
                    Method<Object, Function Object::*>{static_cast<Object*>(this), method});
  }
  void removed();

  Scope whileShown_;
  std::function<void(const Call& onPrepared)> ask_;
  std::any data_;
  Call onHidden_;
  Ptr<GIcon> background_;
  Effect effect_ = Effect::None;
  int showings_ = 0;
  bool open_ = false, arriving_ = false, initialized_ = false, placed_ = false;
};
