#include "game/common/managers/TipManager.h"

#include <unordered_map>

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "framework/util/StringUtil.h"
#include "game/common/managers/Escape.h"
#include "game/common/managers/LayerManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/model/AlertModelLocator.h"
#include "game/component/common/Menu.h"
#include "game/component/tip/ButtonHint.h"
#include "game/component/tip/GAlert.h"
#include "game/component/tip/GBubble.h"
#include "game/component/tip/TipRenderer.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/core/Loop.h"
#include "platform/device/Device.h"
#include "platform/display/Stage.h"
#include "platform/text/TextInput.h"

namespace {

struct Tips : Owner {
  Ptr<GAlert> alerts[2] = {make<GAlert>(), make<GAlert>()};
  Ptr<Node> veil = StageManager::createStageModalBlocker(nullptr, rgb(0), 0.4f);
  Ptr<BaseTipRenderer> usual = make<SimpleTipRenderer>();

  Ptr<BaseTipRenderer> shown;
  std::weak_ptr<Owner> target;  // whose tip that is
  Scope hiding;
  Point finger;
  bool fresh = false;  // it was opened by the touch that is still on its way
};

Ptr<Tips>& tips() {
  static auto& tips = *new Ptr<Tips>;
  return tips;
}

Ptr<TipManager::View>& view() {
  static auto& view = *new Ptr<TipManager::View>;
  return view;
}

// Nothing appears while the game is in the background.
void whenReady(const std::string& text, std::function<void(TipManager::View&)> tell,
               std::function<void()> show) {
  static Scope& waiting = *new Scope;
  Device::whenActive(waiting, [text, tell = std::move(tell), show = std::move(show)] {
    if (view()) return tell(*view());
    tips() ? show() : Log::fatal("TipManager", "too early to say", text);
  });
}

// Another question may still wait; then the veil lies beneath that one.
void closeVeil() {
  tips()->veil->removeFromParent();
  for (const auto& alert : tips()->alerts) {
    if (const auto layer = alert->parent()) layer->insertUnder(tips()->veil, *alert);
  }
  NResponder::dispatch(ApplicationCMD::ON_QUESTION, TipManager::isAsking());
}

void hideTip() {
  tips()->hiding.end();
  if (const auto shown = std::exchange(tips()->shown, nullptr)) shown->hide();
  tips()->target.reset();
}

// Where the finger is, but wholly on the screen.
Point within(Point point, const Node& tip) {
  const Rect area = tip.viewPort().value_or(tip.content());
  const Rect stage = StageManager::stageLayoutBounds();
  const auto fit = [](float at, float space, float size, float start) {
    return std::max(std::min(at, space - size - start), -start);
  };
  return {fit(point.x, stage.width, area.width, area.x),
          fit(point.y, stage.height, area.height, area.y)};
}

// The touch that has just begun on the target shows its tip, or takes it away.
void toggleTip(Node& target, const Ptr<BaseTipRenderer>& renderer,
               const std::function<std::any()>& data, const std::optional<Placement>& place) {
  if (!tips() || tips()->target.lock() == target.shared_from_this()) return;
  TipManager::show(renderer, data(), place);
  tips()->target = target.weak_from_this();
  tips()->fresh = true;
}

// What a target shows when it is touched.
struct Offer : Activity {
  std::function<std::any()> data;
  std::optional<Placement> place;
  Ptr<BaseTipRenderer> renderer;
};

std::unordered_map<const Node*, std::weak_ptr<Offer>>& offers() {
  static auto& offers = *new std::unordered_map<const Node*, std::weak_ptr<Offer>>;
  return offers;
}

Ptr<Offer> offerOf(const Node& target) {
  const auto found = offers().find(&target);
  const auto offer = found == offers().end() ? nullptr : found->second.lock();
  return offer && !offer->over ? offer : nullptr;
}

struct TouchedTarget {
  Node* target;
  bool operator==(const TouchedTarget&) const = default;
  void operator()(Touch& touch) const {
    const bool isShown = tips() && tips()->target.lock().get() == target;
    if (touch.phase() == Phase::Cancelled && isShown) {  // a list scrolls instead
      tips()->fresh = false;
      return hideTip();
    }
    const auto offer = offerOf(*target);
    if (touch.phase() != Phase::Began || !tips() || !offer) return;
    tips()->finger = Stage::game().fromStage(touch.position());
    toggleTip(*target, offer->renderer, offer->data, offer->place);
  }
};

}  // namespace

void TipManager::setView(Ptr<View> hearer) { view() = std::move(hearer); }

void TipManager::initialize() {
  if (tips()) return;
  tips() = make<Tips>();
  ButtonHint::listen();
  Stage::root().on(TOUCHED, tips().get(), [](Touch& touch) {
    const auto& shown = tips()->shown;
    const bool isInside = shown && touch.target() && touch.target()->isInside(*shown);
    if (isInside && touch.phase() == Phase::Ended) hideTip();  // what was pressed there has acted
    if (touch.phase() != Phase::Began) return;
    tips()->finger = Stage::game().fromStage(touch.position());
    if (std::exchange(tips()->fresh, false)) return;
    if (shown && !isInside) hideTip();
  });
  Stage::root().on(FULL, tips().get(), [](int most) {
    auto* const field = Keyboard::focus();
    if (!field) return;
    const Placement above{Anchor::TopCenter, {0, -54}, field->weak_from_this()};
    show(tips()->usual, StringUtil::substitute(localText("common.fieldFull"), most), above, 2s);
  });
  NResponder::add(ApplicationCMD::ON_DISCONNECT, tips().get(), [] {
    for (const auto& alert : tips()->alerts) alert->dropQuestion();
  });
  Menu::openChildren = [](Menu& menu, Menu::Opens opens) {
    static const Ptr<BaseTipRenderer> below = make<MenuTipRenderer>(),
                                      beside = make<KakaoMenuTipRenderer>();
    const bool isBelow = opens == Menu::Opens::Below;
    const Placement place{isBelow ? Anchor::TopCenter : Anchor::BottomLeft,
                          isBelow ? Point{0, 78} : Point{90, 0}, menu.weak_from_this()};
    toggleTip(
        menu, isBelow ? below : beside, [&] { return menu.childrenMenus(); }, place);
  };
}

void TipManager::ask(const std::string& question, std::function<void()> onAccepted) {
  ask(question, AlertButton{.callBack = std::move(onAccepted)});
}

void TipManager::ask(const std::string& question, AlertButton accept, AlertButton refuse) {
  alert(AlertType::ALERT_ERROR, question, std::move(accept), std::move(refuse));
}

void TipManager::tell(const std::string& text, std::function<void()> onRead) {
  alert(AlertType::ALERT_ERROR, text, {.callBack = std::move(onRead)}, {}, Refuse::None);
}

bool TipManager::alert(int alertID, const std::string& text, AlertButton accept, AlertButton refuse,
                       Refuse hasRefuse, Window window) {
  const bool wanted =
      alertID == AlertType::ALERT_ERROR || AlertModelLocator::instance().getState(alertID);
  if (!wanted) return false;
  const AlertRequest request{alertID, text, std::move(accept), std::move(refuse),
                             hasRefuse == Refuse::Offered};
  const auto tell = [=](View& hearer) { hearer.alert(request, window); };
  whenReady(text, tell, [=] {
    // Above whatever stands highest: some windows have a layer above the others.
    Container& top = LayerManager::getLayer(Layer::Tip);
    Container& layer = top.children().empty() ? LayerManager::getLayer(Layer::Window) : top;
    layer.add(tips()->veil);
    tips()->alerts[window == Window::Main ? 0 : 1]->ask(request, layer, &closeVeil);
    NResponder::dispatch(ApplicationCMD::ON_QUESTION, true);
  });
  return true;
}

bool TipManager::isAsking() {
  return tips() && std::ranges::any_of(tips()->alerts, &GAlert::isOpen);
}

bool closeTip() {
  if (!tips() || !tips()->shown || tips()->shown == tips()->usual) return false;
  hideTip();
  return true;
}

bool refuseQuestion() {
  if (!TipManager::isAsking()) return false;
  const auto& [first, second] = tips()->alerts;
  (second->isOpen() ? second : first)->refuse();
  return true;
}

void TipManager::bubble(const std::string& text, const Ptr<Node>& target, BubbleArgs args,
                        std::function<void()> onComplete) {
  const auto tell = [=](View& hearer) { hearer.bubble(text, target, args, onComplete); };
  whenReady(text, tell, [=] {
    GBubble::show(LayerManager::getLayer(Layer::Tip), text, target, args, onComplete);
  });
}

void TipManager::tip(const std::string& text, Time delay, Anchor anchor) {
  const auto tell = [=](View& hearer) { hearer.tip(text, delay); };
  whenReady(text, tell, [=] { show(tips()->usual, text, Placement{anchor}, delay); });
}

void TipManager::show(const Ptr<BaseTipRenderer>& renderer, std::any data,
                      std::optional<Placement> place, Time delay) {
  if (!tips()) return;
  if (tips()->shown != renderer) hideTip();
  tips()->hiding.end();
  tips()->shown = renderer;
  ResizeManager::remove(*renderer);
  renderer->Window::show(LayerManager::getLayer(Layer::Tip), std::move(data));
  place ? renderer->setPlacement(*place) : renderer->setPosition(within(tips()->finger, *renderer));
  if (delay > Time{}) Loop::clock().after(tips()->hiding, delay, &hideTip);
}

void TipManager::registTip(Node& target, std::function<std::any()> data,
                           std::optional<Placement> place, Ptr<BaseTipRenderer> renderer) {
  auto offer = offerOf(target);
  if (!offer) {
    offer = std::make_shared<Offer>();
    offer->renderer = renderer ? std::move(renderer) : make<SimpleTipRenderer>();
    target.scope().add(offer);
    std::erase_if(offers(), [](const auto& known) { return known.second.expired(); });
    offers()[&target] = offer;
  }
  if (auto* parts = dynamic_cast<Container*>(&target)) parts->setUnit(true);
  offer->data = std::move(data);
  offer->place = std::move(place);
  target.on(TOUCHED, &target, TouchedTarget{&target});
}

void TipManager::unRegistTip(const Node& target) {
  if (const auto offer = offerOf(target)) offer->over = true;
}
