// A text that scrolls, with small pictures in it: wherever one of their codes stands, its picture
// is shown.
#pragma once

#include "platform/control/ScrollArea.h"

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
  const std::string& richText() const { return source_; }
  void appendRichText(const std::string& text) { setRichText(source_ + text); }
  void clear() { setRichText({}); }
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
  void layOut();

  Point box_;
  std::vector<Icon> icons_;
  std::string source_;
  Ptr<Label> text_;
  Ptr<Container> pictures_;
  bool multiline_ = true;
};
