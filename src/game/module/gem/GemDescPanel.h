// The chosen gem: some make one of the next level, one is polished into a refined gem, and that one
// is refined with others.
#pragma once

#include "game/module/gem/GemPreview.h"
#include "game/net/protocol/Gem.h"
#include "game/net/protocol/Item.h"

class GButton;
class GLabel;
class GProgressBar;
class GemCell;
class GemFeeding;
class NpcTalker;
class ScrollText;
class Showcase;

inline constexpr Event<> GEMS_REFRESH{"refreshGem"};    // the grid shows what it showed before
inline constexpr Event<int> GEMS_COMBINED{"combined"};  // their new level

class GemDescPanel final : public Container {
 public:
  static constexpr Point SIZE{507, 480};

  void setRules(int topLevel, List<GemCompoundInfo> rules);
  bool hasRules() const { return !rules_.empty(); }
  void setData(const Ptr<CommonItem>& gem);  // or none, when there is no gem at all
  void setActionsVisible(bool visible);      // not beneath the help

  bool isRefining() const { return state_ == State::Refining; }
  void feed(const CommonItem& gem);
  void stopRefining();  // without a word

 protected:
  void initialize() override;

 private:
  enum class State { Ordinary, Polishable, Refined, Polishing, Refining };
  struct Part {
    Ptr<Node> node;
    std::vector<State> states;  // in which it is seen
  };

  void addContents();
  void addActions();
  void addProgress();
  void listen();
  Ptr<GButton> addAction(const char* key, float x, std::vector<State> states,
                         void (GemDescPanel::*act)());
  void enter(State state);
  void showRule();
  void showProgress(const std::string& extraInfo);
  void showPolished(const CommonItemShort& target);
  bool isStillThere();

  void combine();
  void polish();
  void refine();
  void confirm();
  void confirmPolish();
  void confirmRefine();
  void cancel();
  void preview();
  void refined(int success, int returned);

  State state_ = State::Ordinary;
  CommonItem gem_;  // as the player sees it: the stored one turns into what takes its place
  int topLevel_ = 0;
  List<GemCompoundInfo> rules_;
  bool isMax_ = false;  // nothing more can be fed
  GemPreview polishing_, refining_;
  Waiting combining_;

  std::vector<Part> parts_;
  Ptr<NpcTalker> adviser_;
  Ptr<Container> content_, actions_, progress_, bar_;
  Ptr<Showcase> showcase_;
  Ptr<GemCell> big_, before_, after_;
  Ptr<GLabel> count_, tip_, level_, returned_;
  Ptr<ScrollText> desc_;
  Ptr<GProgressBar> experience_;
  Ptr<GemFeeding> feeding_;
  Ptr<GButton> polish_, combine_, refine_, confirm_, cancel_;
};
