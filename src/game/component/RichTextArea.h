// A text that scrolls, with small pictures in it: wherever one of their codes stands, its picture
// is shown.
#pragma once

#include "platform/control/ScrollArea.h"

class TextInput;
struct Xml;

class RichTextArea : public ScrollArea {
 public:
  explicit RichTextArea(Point size) : box_(size) {}

  // `icon` elements with a code, `iconStr`, and in `iconUrl` the address of a picture or the name
  // of a movie, as `iconType` says. Of two codes that begin alike, the first one wins. It counts
  // from the next text on.
  void setConfigXML(const Xml& icons);
  void setDefaultTextFormat(const TextFormat& format);
  void setMultiline(bool multiline);  // whether lines wrap

  void setRichText(const std::string& text);  // with markup
  std::string richText() const;               // with the codes
  void appendRichText(const std::string& text) { setRichText(richText() + text); }
  void clear() { setRichText({}); }

  // For typing. An area that only shows does without, until this is first asked for; whether its
  // lines wrap is settled then.
  TextInput& textField();
  // Plain text, in the place of what is selected or of a range in UTF-16 units. The player goes on
  // typing behind it.
  void insertRichText(const std::string& text, int beginIndex = -1, int endIndex = -1);

  void showEnd() { setScrollPosition(scrollLimit()); }

 protected:
  void initialize() override;
  Point arrange(Point wish) override;

 private:
  struct Icon {
    std::string code, url, type;
  };

  const Icon* iconAt(std::string_view text) const;
  Ptr<Node> makePicture(const Icon& icon);
  Ptr<Node> makeAnimation(const std::string& url);
  Ptr<Node> pictureAt(std::size_t index, const std::string& code);
  void layOut();
  void showCursor();

  Point box_;
  std::vector<Icon> icons_;
  std::string source_;
  Ptr<Label> text_;
  Ptr<TextInput> field_;  // in the place of the label
  Ptr<Container> pictures_;
  bool multiline_ = true;
};
