// Whatever the game says to the player: floating messages, questions, short hints.
//
//   TipManager::bubble(localText("pub.full"));
//   TipManager::ask(localText("bag.sell"), [this] { sell(); });
//   TipManager::tell(localText("mission.tipLevel"));  // until the player has read it
//   TipManager::registTip(*help, [] { return LocaleManager::getString("..."); });
#pragma once

#include <any>
#include <functional>
#include <optional>
#include <string>

#include "game/common/managers/ResizeManager.h"
#include "platform/core/Clock.h"
#include "platform/display/Color.h"

class Texture;
class BaseTipRenderer;

// Which questions a player can switch off.
namespace AlertType {
inline constexpr int ALERT_ERROR = -1;  // always shown
inline constexpr int ALERT_CONSUME = 10;
inline constexpr int ALERT_SKILL = 100;  // no question: whether battles show big skills
}  // namespace AlertType

struct AlertButton {
  std::string label = {};  // else "confirm" or "cancel" in the player's language
  std::function<void()> callBack = {};
  bool isChoice = false;  // in place of a refusal; who leaves the question wants neither
};

struct AlertRequest {
  int alertID = AlertType::ALERT_ERROR;
  std::string text;
  AlertButton accept, refuse;
  bool hasRefuse = true;
};

struct BubbleArgs {
  float size = 22;
  std::optional<Color> color = {};
  bool bold = true;
  std::optional<float> offset = {};
  float range = 100, durationRate = 1;
  bool isCrit = true;             // it swells before it rises
  bool endsWithScreen = false;    // of no use on another one
  std::optional<Color> rim = {};  // else a dark one
  Ptr<const Texture> icon = nullptr;
};

class TipManager {
 public:
  enum class Refuse { Offered, None };
  enum class Window { Main, Second };

  static void initialize();  // once the game's pictures are there; before it, all is only logged

  static void ask(const std::string& question, std::function<void()> onAccepted);
  static void ask(const std::string& question, AlertButton accept, AlertButton refuse = {});
  static void tell(const std::string& text, std::function<void()> onRead = nullptr);

  // What both stand for, and questions that a player can switch off. False when he has: then
  // nothing is shown, and callers go on as if it had been accepted. A new question refuses the one
  // that it replaces.
  static bool alert(int alertID, const std::string& text, AlertButton accept = {},
                    AlertButton refuse = {}, Refuse hasRefuse = Refuse::Offered,
                    Window window = Window::Main);
  static bool isAsking();  // ApplicationCMD::ON_QUESTION tells when that changes

  static void bubble(const std::string& text, const Ptr<Node>& target = nullptr,
                     BubbleArgs args = {}, std::function<void()> onComplete = nullptr);

  // A hint until the next touch, or for so long.
  static void tip(const std::string& text, Time delay = 2s, Anchor anchor = Anchor::Center);
  static void show(const Ptr<BaseTipRenderer>& renderer, std::any data,
                   std::optional<Placement> place, Time delay = {});

  // A touch anywhere on the target shows its tip, the next one takes it away. Without a place it
  // stands at the finger. A second call for a target changes its data and place; the renderer
  // stays.
  static void registTip(Node& target, std::function<std::any()> data,
                        std::optional<Placement> place = {},
                        Ptr<BaseTipRenderer> renderer = nullptr);
  static void unRegistTip(const Node& target);

  // Hears everything in place of the player.
  struct View {
    virtual ~View() = default;
    virtual void alert(const AlertRequest& request, Window window) = 0;
    virtual void bubble(const std::string& text, const Ptr<Node>& target, const BubbleArgs& args,
                        std::function<void()> onComplete) = 0;
    virtual void tip(const std::string& text, Time delay) = 0;
  };
  static void setView(Ptr<View> view);
};
