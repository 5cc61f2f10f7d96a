// Summonses to a battle far away: who calls, how long he waits, and what each hero brings home.
#pragma once

#include "game/component/common/GAllHerosSelector.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/window/Dialog.h"

class TokenDialog : public Dialog {
 protected:
  struct Summons {
    int tokenID = 0, bonus = 0;
    std::string title, words;            // the words are markup
    std::function<int()> leftTime = {};  // seconds
  };
  explicit TokenDialog(const char* finished) : Dialog({}, 600, 430), finished_(finished) {}

  void initialize() override;
  void onOpen() override;
  virtual std::optional<Summons> first() const = 0;
  virtual bool needsHeros() const { return true; }
  virtual void answer(int tokenID, const List<int>& heroIDs) = 0;
  virtual void missed(int tokenID) = 0;  // it calls no more

 private:
  void showTime();
  void fight();

  const char* finished_;  // said when nobody calls
  Summons summons_;
  Ptr<GLabel> words_, time_, everyHero_;
  Ptr<GAllHerosSelector> heros_;
  Ptr<SimpleLabel> bonus_;
};

class OfficalTokenDialog final : public TokenDialog {
 public:
  OfficalTokenDialog() : TokenDialog("Battle.officialFinish") {}

 protected:
  std::optional<Summons> first() const override;
  void answer(int tokenID, const List<int>& heroIDs) override;
  void missed(int tokenID) override;
};

class PersonalTokenDialog final : public TokenDialog {
 public:
  PersonalTokenDialog() : TokenDialog("Battle.personalFinish") {}

 protected:
  std::optional<Summons> first() const override;
  void answer(int tokenID, const List<int>& heroIDs) override;
  void missed(int tokenID) override;
};

class BarBarianKingTokenDialog final : public TokenDialog {
 public:
  BarBarianKingTokenDialog() : TokenDialog("Battle.barbarFinish") {}

 protected:
  std::optional<Summons> first() const override;
  bool needsHeros() const override { return false; }
  void answer(int tokenID, const List<int>& heroIDs) override;
  void missed(int tokenID) override;
};
