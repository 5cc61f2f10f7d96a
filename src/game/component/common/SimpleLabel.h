// A title with its value, such as "等级: 5", and a picture beside the value if there is one.
#pragma once

#include "game/component/GIcon.h"
#include "game/component/GLabel.h"
#include "platform/control/ScrollArea.h"

struct SimpleLabelLook {
  float maxWidth = 0;           // of title, picture and value together
  Align align = Align::Left;    // within that width, or around its place without one
  bool bitmapFont = false;      // for the value
  const char* style = nullptr;  // of the value, such as "black-30" for a price that counts
};

class SimpleLabel : public Container {
 public:
  enum class Side { Left, Right };

  explicit SimpleLabel(std::string title = {}, SimpleLabelLook look = {})
      : caption_(std::move(title)), look_(look) {}

  void setTitle(const std::string& title);
  const std::string& title() const { return caption_; }
  void setText(const std::string& text);
  const std::string& text() const { return value_->text(); }

  void setIcon(Ptr<const Texture> texture, Side side = Side::Left, float size = 40);
  void setIcon(const std::string& url, Side side = Side::Left, float size = 40);
  void reset();  // without value and picture

  // An amount with the picture of its currency, a CapitalType, as high as the text.
  //
  //   price_ = add(make<SimpleLabel>("", SimpleLabelLook{.style = "black-30"}), {520, 430});
  //   price_->setCapital(CapitalType::TYPE_SILVER, 123456);
  void setCapital(int type, int amount, Side side = Side::Left);

  void setHtml(bool html) { value_->setMarkup(html), place(); }
  void setTitleColor(Color color) { title_->setColor(color); }
  void setContentColor(Color color) { value_->setColor(color); }
  void addGround();  // below the value, for colours that are too dark for the brown of windows

 protected:
  void initialize() override;

 private:
  GIcon& makeIcon(Side side, float size);
  void place();
  float line() const;

  std::string caption_;
  SimpleLabelLook look_;
  Ptr<Container> parts_;
  Ptr<GLabel> title_, value_;
  Ptr<GIcon> icon_;
  Ptr<Node> ground_;
  Side side_ = Side::Left;
};

// A title with several values, one below or beside the other.
class SimpleLabelContainer : public Container {
 public:
  struct Line {
    std::string text;
    Ptr<const Texture> texture = nullptr;
    SimpleLabel::Side side = SimpleLabel::Side::Left;
    float size = 41;
  };
  struct Look {
    bool isAcross = false, bitmapFont = false;
    float maxWidth = 0, maxHeight = 0;  // higher ones scroll
  };

  explicit SimpleLabelContainer(std::string title = {}) : SimpleLabelContainer(title, Look{}) {}
  SimpleLabelContainer(std::string title, Look look) : caption_(std::move(title)), look_(look) {}

  void setTitle(const std::string& title);
  void setLines(std::vector<Line> lines);  // until the container leaves the stage
  void setHtml(bool html);
  void setTitleColor(Color color) { title_->setColor(color); }
  void setContentColor(Color color);

 protected:
  void initialize() override;
  void leaveStage() override;

 private:
  void place();

  std::string caption_;
  Look look_;
  Ptr<GLabel> title_;
  Ptr<Container> content_;
  std::vector<Ptr<SimpleLabel>> lines_;
};
