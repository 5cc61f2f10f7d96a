// Backgrounds and boxes that many windows share.
#pragma once

#include "game/component/GLabel.h"
#include "game/component/GList.h"

class GButton;
class Picture;
class ScrollArea;

// A row that looks like a box. A size of 0 is the box's own.
template <typename Record>
class SimpleListItem : public GListItemRenderer<Record> {
 public:
  explicit SimpleListItem(Point size = {}) : size_(size) {}

 protected:
  void initialize() override;

 private:
  Point size_;
};

void dressAsItem(Button& row, Point size);

// A part of a window by its name, and a name before a value: keys of texts.
void heading(Container& where, const char* key, Point position, float width);
void caption(Container& where, const char* key, Point position);

template <typename Record>
void SimpleListItem<Record>::initialize() {
  GListItemRenderer<Record>::initialize();
  dressAsItem(*this, size_);
}

// Lets a row that stands in its container turn by whole pages, without bar or choice. An arrow at
// either end, outside the list, hides where there is no more.
//
//   days_ = add(list<DayCard>({780, 386}, horizontal(12)), {80, 60});
//   addArrows(*days_);
void addArrows(ListView& list);

class BackgroundCurtain : public Container {
 public:
  explicit BackgroundCurtain(Point size = {670, 380}) : size_(size) {}

 protected:
  void initialize() override;

 private:
  Point size_;
};

class WindowTile : public Container {
 public:
  explicit WindowTile(Point size) : size_(size) {}

 protected:
  void initialize() override;

 private:
  Point size_;
};

// The adviser, who says something.
class NpcTalker : public Container {
 public:
  void talk(const std::string& words) { words_->setText(words); }

 protected:
  void initialize() override;

 private:
  Ptr<GLabel> words_;
};

class HelpBox : public Container {
 public:
  struct Section {
    std::string title;               // none is needed
    std::vector<std::string> lines;  // with markup
  };
  void showSections(const std::vector<Section>& sections);
  void showDesc(const std::string& title, const std::vector<std::string>& lines) {
    showSections({{title, lines}});
  }

 protected:
  void initialize() override;

 private:
  static constexpr Point HIGHEST{387, 389};
  Ptr<Picture> ground_;
  Ptr<ScrollArea> area_;
};

// To a city on the world map. False while that isn't open to the player, who is told so.
bool leadToCity(int cityID);

inline constexpr Event<> CITY_ENTERED{"cityEntered"};  // the player goes there

// A city on the world map whose occupation matters here, and a button that leads to it.
class SpecialCity : public Container {
 public:
  SpecialCity() = default;

  // The description may name the city as "{0}", and more as "{1}".
  void setCityData(const std::string& desc, int cityID, const std::string& cityName,
                   const std::string& cityDesc = {});
  void setOccupy(bool occupied);

 protected:
  enum class Form { Panel, Line };
  explicit SpecialCity(Form form) : form_(form) {}
  void initialize() override;

 private:
  Form form_ = Form::Panel;
  int cityID_ = 0;
  std::string cityName_;
  Ptr<Node> ground_;
  Ptr<GLabel> desc_, city_;
};

// The same in one line.
class SpecialCity2 final : public SpecialCity {
 public:
  SpecialCity2() : SpecialCity(Form::Line) {}
};
