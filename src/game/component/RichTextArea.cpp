#include "game/component/RichTextArea.h"

#include "game/common/resource/ResourceManager.h"
#include "game/component/GIcon.h"
#include "platform/core/Loop.h"
#include "platform/data/Utf8.h"
#include "platform/data/Xml.h"
#include "platform/display/Movie.h"
#include "platform/net/Http.h"

namespace {

constexpr std::string_view BLANK = "\u3000";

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

std::vector<Ptr<const Texture>> texturesOf(const std::vector<TimedBitmap>& frames, int tick) {
  std::vector<Ptr<const Texture>> textures;
  for (const auto& [bitmap, milliseconds] : frames) {
    const int ticks = std::max(1, milliseconds / tick);
    textures.insert(textures.end(), static_cast<std::size_t>(ticks),
                    std::make_shared<Texture>(make<Sheet>(bitmap)));
  }
  return textures;
}

// Puts a blank in the place of so many bytes.
void blankOut(RichText& text, std::size_t at, std::size_t length) {
  text.text.replace(at, length, BLANK);
  const auto moved = [&](std::size_t place) {
    return place >= at + length ? place - length + BLANK.size() : std::min(place, at);
  };
  for (TextSpan& span : text.spans) {
    span.begin = moved(span.begin);
    span.end = moved(span.end);
  }
}

}  // namespace

void RichTextArea::initialize() {
  ScrollArea::initialize();
  setSize(box_.x, box_.y);
  setScrolling(Scrolls::Never, Scrolls::WhenLarger);
  text_ = inside().add(make<Label>());
  pictures_ = inside().add(make<Container>());
  pictures_->setTouchable(false);
}

void RichTextArea::setConfigXML(const Xml& icons) {
  icons_.clear();
  for (const Xml* icon : icons.all("icon")) {
    const std::string code = icon->attribute("iconStr");
    if (code.empty() || code.find(BLANK) != std::string::npos) continue;
    icons_.push_back({code, icon->attribute("iconUrl"), icon->attribute("iconType")});
  }
}

void RichTextArea::setDefaultTextFormat(const TextFormat& format) {
  text_->setFormat(format);
  invalidate();
}

void RichTextArea::setMultiline(bool multiline) {
  multiline_ = multiline;
  invalidate();
}

void RichTextArea::setRichText(const std::string& text) {
  source_ = text;
  pictures_->removeAll();
  layOut();
}

const RichTextArea::Icon* RichTextArea::iconAt(std::string_view text) const {
  const auto found =
      std::ranges::find_if(icons_, [&](const Icon& icon) { return text.starts_with(icon.code); });
  return found == icons_.end() ? nullptr : &*found;
}

Ptr<Node> RichTextArea::makePicture(const Icon& icon) {
  const bool isMovie = icon.type == "movieClip", isAnimation = icon.type == "gif";
  if (!isMovie && !isAnimation && icon.type != "jpg") return make<Container>();
  if (isMovie) {
    const auto textures = ResourceManager::getTextures(icon.url);
    if (!textures.empty()) return ResourceManager::createFrameClip(textures, 12);
  }
  if (isMovie || icon.url.empty()) return make<Picture>(crossedBox());
  if (isAnimation) return makeAnimation(icon.url);
  const auto picture = make<GIcon>();
  picture->on(LOADED, this, &RichTextArea::layOut);
  picture->on(LOAD_FAILED, this, [picture = picture.get()] { picture->setSource(crossedBox()); });
  picture->setSource(icon.url);
  return picture;
}

Ptr<Node> RichTextArea::makeAnimation(const std::string& url) {
  constexpr int TICK = 10;  // milliseconds
  const auto movie = make<Movie>(std::vector<Ptr<const Texture>>(), 1000.f / TICK);
  const auto show = [this, movie = movie.get()](std::vector<Ptr<const Texture>> frames) {
    movie->setFrames(std::move(frames));
    layOut();
  };
  Http::get(movie->scope(), {.url = url}, [movie = movie.get(), show](const HttpResult& result) {
    if (!result) return show({crossedBox()});
    Loop::work(
        movie->scope(), [bytes = result.body] { return decodeAnimation(bytes); },
        [show](const std::vector<TimedBitmap>& frames) { show(texturesOf(frames, TICK)); });
  });
  return movie;
}

// Makes room in the text for each picture, as large as it is by now.
void RichTextArea::layOut() {
  RichText text = readMarkup(validUtf8(source_));
  std::size_t count = 0;
  for (std::size_t at = 0; at < text.text.size(); ++at) {
    const Icon* icon = iconAt(std::string_view(text.text).substr(at));
    if (!icon) continue;
    if (count == pictures_->children().size()) pictures_->add(makePicture(*icon));
    const Node& picture = *pictures_->children()[count++];
    blankOut(text, at, icon->code.size());
    Point room{picture.width(), picture.height()};
    if (room == Point{}) room = {text_->format().size, text_->format().size};
    text.spans.push_back({.begin = at, .end = at + BLANK.size(), .room = room});
    at += BLANK.size() - 1;
  }
  text_->setRichText(std::move(text));
  invalidate();
}

Point RichTextArea::arrange(Point wish) {
  text_->setWidth(multiline_ ? wish.x : 0);
  const auto& rooms = text_->rooms();
  for (std::size_t i = 0; i < std::min(rooms.size(), pictures_->children().size()); ++i) {
    pictures_->children()[i]->setPosition({rooms[i].x, rooms[i].y});
  }
  return ScrollArea::arrange(wish);
}
