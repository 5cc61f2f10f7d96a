// What happens in a city, and what the player may do about it.
#pragma once

#include "game/component/GLabel.h"
#include "game/net/protocol/Randomevent.h"

class RandomEventContentBase : public Container {
 public:
  static constexpr float WIDTH = 727;

  explicit RandomEventContentBase(Ptr<EventInfoData> event) : event_(std::move(event)) {}

  // By the event's type; none for one that is unknown.
  static Ptr<RandomEventContentBase> of(const Ptr<EventInfoData>& event);

 protected:
  enum class Column { Middle, Left, Right };
  void addTitle(const char* background);
  void addLine(Column column, float y, const std::string& text, Color color);
  void addButton(Column column, float y, const char* key, std::function<void()> act);
  void answer(const List<int>& parms) const;

  // Such as "Get 100 silver", from the place in the event's numbers where its currency stands.
  static std::string amount(const char* key, const List<int>& parms, std::size_t place,
                            std::size_t least);

  const EventInfoData& event() const { return *event_; }

 private:
  static float widthOf(Column column);
  static float placeOf(Column column);

  Ptr<EventInfoData> event_;
};

class RandomEventChoicePanel final : public RandomEventContentBase {
 public:
  using RandomEventContentBase::RandomEventContentBase;

 protected:
  void initialize() override;
};

class RandomEventDonatePanel final : public RandomEventContentBase {
 public:
  using RandomEventContentBase::RandomEventContentBase;

 protected:
  void initialize() override;

 private:
  void give(const List<int>& parms, int option) const;
};

class RandomEventAwardPanel final : public RandomEventContentBase {
 public:
  using RandomEventContentBase::RandomEventContentBase;

 protected:
  void initialize() override;
};

class RandomEventBattlePanel final : public RandomEventContentBase {
 public:
  using RandomEventContentBase::RandomEventContentBase;

 protected:
  void initialize() override;
};
