#include "game/component/RichTextArea.h"

#include "game/common/resource/ResourceManager.h"
#include "game/component/GIcon.h"
#include "platform/data/Numbers.h"
#include "platform/data/Xml.h"

namespace {

constexpr std::string_view BLANK = "\u3000";  // as wide as it is high
constexpr float SMALLEST = 8, LARGEST = 80;

// In the place of a picture that can't be had.
Ptr<const Texture> crossedBox() {
  constexpr int SIZE = 10;
  Bitmap box{SIZE, SIZE, std::vector<std::uint32_t>(SIZE * SIZE, 0xffffffff)};
  for (int i = 0; i < SIZE; ++i) {
    const std::pair<int, int> lines[] = {{i, 0},        {i, SIZE - 1}, {0, i},
                                         {SIZE - 1, i}, {i, i},        {i, SIZE - 1 - i}};
    for (const auto& [x, y] : lines) box.at(x, y) = 0xff0000ff;
  }
  return std::make_shared<Texture>(make<Sheet>(box));
}

float heightOf(const Node& picture) { return std::clamp(picture.height(), SMALLEST, LARGEST); }
int blanksOf(const Node& picture) {
  return std::max(1, static_cast<int>(std::ceil(picture.width() / heightOf(picture))));
}

}  // namespace

void RichTextArea::initialize() {
  ScrollArea::initialize();
  setSize(box_.x, box_.y);
  setScrolling(Scrolls::Never, Scrolls::WhenLarger);
  text_ = inside().add(make<Label>());
  text_->setMarkup(true);
  text_->setWidth(box_.x);
  pictures_ = inside().add(make<Container>());
  pictures_->setTouchable(false);
}

void RichTextArea::setConfigXML(const Xml& icons) {
  icons_.clear();
  for (const Xml* icon : icons.all("icon")) {
    const std::string code = icon->attribute("iconStr");
    if (code.empty() || code.find(BLANK) != std::string::npos) continue;
    icons_.push_back(
        {code, icon->attribute("iconUrl"), icon->attribute("iconType") == "movieClip"});
  }
}

void RichTextArea::setDefaultTextFormat(const TextFormat& format) {
  text_->setFormat(format);
  layOut();
}

void RichTextArea::setMultiline(bool multiline) {
  multiline_ = multiline;
  text_->setWidth(multiline ? box_.x : 0);
  layOut();
}

void RichTextArea::setRichText(const std::string& text) {
  source_ = text;
  pictures_->removeAll();
  layOut();
}

const RichTextArea::Icon* RichTextArea::iconAt(std::size_t at) const {
  const auto found = std::ranges::find_if(icons_, [&](const Icon& icon) {
    return std::string_view(source_).substr(at).starts_with(icon.code);
  });
  return found == icons_.end() ? nullptr : &*found;
}

Ptr<Node> RichTextArea::makePicture(const Icon& icon) {
  if (icon.isMovie) {
    const auto textures = ResourceManager::getTextures(icon.url);
    if (!textures.empty()) return ResourceManager::createFrameClip(textures, 12);
  }
  if (icon.isMovie || icon.url.empty()) return make<Picture>(crossedBox());
  const auto picture = make<GIcon>();
  picture->on(LOADED, this, &RichTextArea::layOut);
  picture->on(LOAD_FAILED, this, [picture = picture.get()] { picture->setSource(crossedBox()); });
  picture->setSource(icon.url);
  return picture;
}

// Makes room in the text for each picture, as large as it is by now.
void RichTextArea::layOut() {
  std::string text;
  std::vector<std::size_t> places;  // the first blank of each picture
  std::size_t blanks = 0, at = 0;
  while (at < source_.size()) {
    if (const std::size_t end = source_[at] == '<' ? source_.find('>', at) : source_.npos;
        end != source_.npos) {
      text += source_.substr(at, end + 1 - at);
      at = end + 1;
    } else if (const Icon* icon = iconAt(at)) {
      if (places.size() == pictures_->children().size()) pictures_->add(makePicture(*icon));
      const Node& picture = *pictures_->children()[places.size()];
      places.push_back(blanks);
      text += "<font size='" + textOf(static_cast<int>(heightOf(picture))) + "'>";
      for (int i = 0; i < blanksOf(picture); ++i, ++blanks) text += BLANK;
      text += "</font>";
      at += icon->code.size();
    } else {
      blanks += std::string_view(source_).substr(at).starts_with(BLANK);
      text += source_[at++];
    }
  }
  text_->setText(text);
  placePictures(places);
}

void RichTextArea::placePictures(const std::vector<std::size_t>& places) {
  if (places.empty()) return;
  const RichText text = readMarkup(text_->text());
  std::vector<std::size_t> blanks;
  for (std::size_t at = 0; (at = text.text.find(BLANK, at)) != text.text.npos; ++at) {
    blanks.push_back(at);
  }
  for (std::size_t i = 0; i < places.size() && places[i] < blanks.size(); ++i) {
    Node& picture = *pictures_->children()[i];
    const Rect place =
        Typesetter::cursorAt(text, text_->format(), multiline_ ? box_.x : 0, blanks[places[i]]);
    const float room = heightOf(picture) * static_cast<float>(blanksOf(picture));
    picture.setPosition(
        {place.x + (room - picture.width()) / 2, place.y + (place.height - picture.height()) / 2});
  }
}
