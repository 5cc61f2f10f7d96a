// Hero spirit raises a hero's extra values: they are rolled anew, and kept or dropped.
#pragma once

#include "game/common/model/UserHeroData.h"
#include "game/component/window/Dialog.h"

class GProgressBar;
class HeroIcon;
class Button;
class Picture;
class RadioGroup;

class TrainHeroDialog final : public Dialog {
 public:
  TrainHeroDialog();

 protected:
  void initialize() override;
  void onData() override;
  void onOpen() override;
  void onClose() override;
  void closeDialog() override;

 private:
  static constexpr std::size_t VALUES = 3;  // attack, defence, troops
  using Next = void (TrainHeroDialog::*)();

  void addValues();
  void addButtons();
  void showHero(int index);
  void showPanel(const List<int>& cost, const List<int>& coeff, const List<int>& addon);
  void showValues();
  void placeButtons();
  void showRoll();
  int capOf(std::size_t value) const;

  void train();
  void rolled(const Long& hero, const List<int>& props);
  void save(Next next = nullptr);
  void sendSave(Next next);
  void saved(const Long& hero);
  void drop();
  void clear();
  void confirmClearing(const Long& hero, int heroSpirit);

  void leave(Next next);  // asks about a roll first, and goes on with `next`
  void ask(const char* question, std::function<void()> accept, std::function<void()> refuse);
  void turnBack();
  void turnOn();
  void close();

  List<UserHeroData> heros_;
  int index_ = 0;
  Ptr<UserHeroData> hero_;
  Scope bound_;
  List<int> coeff_, addon_;
  List<int> roll_;       // that waits to be kept; else none
  Next next_ = nullptr;  // once it is kept

  Ptr<HeroIcon> head_;
  Ptr<GLabel> name_, spirit_;
  Ptr<GProgressBar> bars_[VALUES];
  Ptr<GLabel> changes_[VALUES];
  Ptr<Picture> arrows_[VALUES];
  Ptr<RadioGroup> modes_;
  std::vector<Ptr<Button>> modeButtons_;
  Ptr<GButton> clear_, train_, save_, cancel_, back_, on_;
};
