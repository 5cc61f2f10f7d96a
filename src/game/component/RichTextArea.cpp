/*
 * Shows text in which short codes stand for pictures, and turns into an editable field on demand.
 * `layOut` replaces each code by a blank with a reserved room and keeps one picture for each room,
 * in the order of the text. `arrange` then moves the pictures to where the label has put those
 * rooms. A picture that loads later calls `layOut` again, because its size is known only then.
 * Until `textField` is called the text lives in `source_`, afterwards in the field.
 */
#include "game/component/RichTextArea.h"

#include <map>

#include "game/common/resource/ResourceManager.h"
#include "game/component/GIcon.h"
#include "platform/core/Loop.h"
#include "platform/data/Utf8.h"
#include "platform/data/Xml.h"
#include "platform/display/Movie.h"
#include "platform/net/Http.h"
#include "platform/text/RichEditing.h"
#include "platform/text/TextInput.h"

namespace {

// Three bytes in UTF-8 but a single UTF-16 unit, which is why offsets are converted below.
constexpr std::string_view BLANK = "\u3000";

// In the place of a picture that can't be had.
Ptr<const Texture> crossedBox() {
  constexpr int SIZE = 10;
  Bitmap box{SIZE, SIZE, std::vector<std::uint32_t>(SIZE * SIZE, 0xffffffff)};
  for (int i = 0; i < SIZE; ++i) {
    // The four sides and both diagonals.
    const std::pair<int, int> lines[] = {{i, 0},        {i, SIZE - 1}, {0, i},
                                         {SIZE - 1, i}, {i, i},        {i, SIZE - 1 - i}};
    for (const auto& [x, y] : lines) box.at(x, y) = 0xff0000ff;
  }
  return std::make_shared<Texture>(make<Sheet>(box));
}

std::vector<Ptr<const Texture>> texturesOf(const std::vector<TimedBitmap>& frames, int tick) {
  std::vector<Ptr<const Texture>> textures;
  for (const auto& [bitmap, milliseconds] : frames) {
    // A movie shows its frames equally long, so a longer one is repeated: 100 ms at a tick of 10
    // make ten entries that share one texture. One shorter than a tick still gets an entry.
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
    // For 4 bytes at 5, an offset of 12 becomes 11, one of 7 falls back to 5, and 3 stays.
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
    // An empty code would match everywhere, and one with a blank could match the blanks that stand
    // for pictures already.
    if (code.empty() || code.find(BLANK) != std::string::npos) continue;
    icons_.push_back({code, icon->attribute("iconUrl"), icon->attribute("iconType")});
  }
}

void RichTextArea::setDefaultTextFormat(const TextFormat& format) {
  text_->setFormat(format);
  if (field_) field_->setFormat(format);
  invalidate();
}

void RichTextArea::setMultiline(bool multiline) {
  multiline_ = multiline;
  invalidate();
}

void RichTextArea::setRichText(const std::string& text) {
  source_ = text;
  // A new text starts with new pictures, even where a code occurs again.
  pictures_->removeAll();
  if (field_) field_->setRichText(readMarkup(plainText(text)));
  layOut();
}

std::string RichTextArea::richText() const {
  return field_ ? writeMarkup(field_->richText()) : source_;
}

TextInput& RichTextArea::textField() {
  if (field_) return *field_;
  field_ = make<TextInput>(multiline_ ? TextInput::Lines::Several : TextInput::Lines::One);
  field_->setFormat(text_->format());
  // Filled before the handlers are set, so `layOut` first runs once the field is in its place.
  field_->setRichText(readMarkup(plainText(source_)));
  field_->on(CHANGED, this, &RichTextArea::layOut);
  field_->on(CURSOR_SHOWN, this, &RichTextArea::showCursor);
  // Under the pictures, which let touches through to it.
  inside().insertUnder(field_, *pictures_);
  inside().remove(text_);
  layOut();
  return *field_;
}

void RichTextArea::insertRichText(const std::string& text, int beginIndex, int endIndex) {
  TextInput& field = textField();
  // A selection may have been drawn backwards. A negative index stands for that end of it, so
  // without indices the text replaces what is selected.
  const auto [from, to] = std::minmax({field.selectionFrom(), field.selectionTo()});
  field.select(beginIndex < 0 ? from : static_cast<std::size_t>(beginIndex),
               endIndex < 0 ? to : static_cast<std::size_t>(endIndex));
  field.replaceSelection(plainText(text));
  field.focus();
}

void RichTextArea::showCursor() {
  validate();  // the field may grow by it
  const Rect cursor = field_->cursor();
  // For a cursor from 300 to 320 in an area 200 high this is 120: a scroll position of 0 moves to
  // 120, one of 400 to 300, and one between them stays. The `min` keeps the bounds in order when
  // the cursor is higher than the area.
  const float top = scrollPosition().y, least = cursor.bottom() - height();
  setScrollPosition({0, std::clamp(top, std::min(least, cursor.y), cursor.y)});
  invalidate();
}

const RichTextArea::Icon* RichTextArea::iconAt(std::string_view text) const {
  // The first in the order of the configuration wins, so a code that begins with another one has
  // to stand before it.
  const auto found =
      std::ranges::find_if(icons_, [&](const Icon& icon) { return text.starts_with(icon.code); });
  return found == icons_.end() ? nullptr : &*found;
}

Ptr<Node> RichTextArea::makePicture(const Icon& icon) {
  const bool isMovie = icon.type == "movieClip", isAnimation = icon.type == "gif";
  // An unknown type still gets an empty node, since every room needs its picture.
  if (!isMovie && !isAnimation && icon.type != "jpg") return make<Container>();
  if (isMovie) {
    const auto textures = ResourceManager::getTextures(icon.url);
    if (!textures.empty()) return ResourceManager::createFrameClip(textures, 12);
  }
  if (isMovie || icon.url.empty()) return make<Picture>(crossedBox());
  if (isAnimation) return makeAnimation(icon.url);
  const auto picture = make<GIcon>();
  picture->on(LOADED, this, &RichTextArea::layOut);
  // A bare pointer: a shared one in its own handler would keep the picture alive for ever.
  picture->on(LOAD_FAILED, this, [picture = picture.get()] { picture->setSource(crossedBox()); });
  picture->setSource(icon.url);
  return picture;
}

Ptr<Node> RichTextArea::makeAnimation(const std::string& url) {
  constexpr int TICK = 10;  // milliseconds
  // Returned without frames and filled later; a tick of 10 ms makes 100 frames a second.
  const auto movie = make<Movie>(std::vector<Ptr<const Texture>>(), 1000.f / TICK);
  const auto show = [this, movie = movie.get()](std::vector<Ptr<const Texture>> frames) {
    movie->setFrames(std::move(frames));
    layOut();
  };
  Http::get(movie->scope(), {.url = url, .mostBytes = MostBytes::PICTURE}, [movie = movie.get(), show](const HttpResult& result) {
    if (!result) return show({crossedBox()});
    // The bytes are copied, because `result` is only a reference and the decoding may outlast it.
    Loop::work(
        movie->scope(), [bytes = result.body] { return decodeAnimation(bytes); },
        [show](const std::vector<TimedBitmap>& frames) { show(texturesOf(frames, TICK)); });
  });
  return movie;
}

// The one that has been made for such a code already, if others before it have gone.
Ptr<Node> RichTextArea::pictureAt(std::size_t index, const std::string& code) {
  const auto& pictures = pictures_->children();
  const auto rest = pictures.begin() + static_cast<std::ptrdiff_t>(index);
  // Searches from `index` on, as the places before it are settled. If a, b, c lose their a, b is
  // found for place 0 and c for place 1; a is left at the end, where `layOut` removes it.
  const auto known = std::ranges::find(rest, pictures.end(), code, &Node::name);
  const Icon* icon = iconAt(code);
  const auto picture = known != pictures.end() ? *known
                       : icon                  ? makePicture(*icon)
                                               : make<Container>();
  // The code as a name is how the next layout finds this picture again.
  picture->setName(code);
  pictures_->insert(picture, index);
  return picture;
}

// Puts pictures in the place of their codes and makes room for each, as large as it is by now.
void RichTextArea::layOut() {
  RichText text = field_ ? field_->richText() : readMarkup(plainText(source_));
  // The field counts in UTF-16 units, while the text is changed here by bytes.
  std::size_t from = field_ ? cutToUtf16(text.text, field_->selectionFrom()).size() : 0;
  std::size_t to = field_ ? cutToUtf16(text.text, field_->selectionTo()).size() : 0;
  for (std::size_t at = 0; at < text.text.size(); ++at) {
    const Icon* icon = iconAt(std::string_view(text.text).substr(at));
    if (!icon) continue;
    const std::size_t length = icon->code.size();
    for (std::size_t* place : {&from, &to}) {
      // With a code of 4 bytes at 10, a cursor at 14 goes to 13, and one at 12, inside the code,
      // also lands behind the blank. One at 10 stays.
      if (*place > at) *place = std::max(*place, at + length) - length + BLANK.size();
    }
    blankOut(text, at, length);
    // The code stays with the blank as its link, so later layouts of the field's text still know
    // which picture belongs there.
    text.spans.push_back(
        {.begin = at, .end = at + BLANK.size(), .link = icon->code, .room = Point{}});
    // Together with the loop's own step this goes on right behind the blank.
    at += BLANK.size() - 1;
  }
  // Sorts the rooms by place, since new spans were appended at the end. The pointers hold because
  // no span is added from here on.
  std::map<std::size_t, TextSpan*> rooms;
  for (TextSpan& span : text.spans) {
    if (span.room) rooms[span.begin] = &span;
  }
  std::size_t count = 0;
  for (const auto& [place, span] : rooms) {
    const auto picture = pictureAt(count++, span->link);
    span->room = Point{picture->width(), picture->height()};
    // Nothing is loaded yet: a square as large as a letter keeps the place.
    if (*span->room == Point{}) span->room = {text_->format().size, text_->format().size};
  }
  while (pictures_->children().size() > count) pictures_->remove(pictures_->children().back());
  if (field_) {
    const std::string_view whole = text.text;
    from = utf16Length(whole.substr(0, from));
    to = utf16Length(whole.substr(0, to));
    field_->setRichText(text);
    // After the text is set, as the offsets belong to the new one.
    field_->select(from, to);
  } else {
    text_->setRichText(std::move(text));
  }
  invalidate();
}

Point RichTextArea::arrange(Point wish) {
  // A width of 0 means no wrapping.
  text_->setWidth(multiline_ ? wish.x : 0);
  if (field_) {
    field_->setWidth(wish.x);
    // Read after the width is set, since the wrapping decides it.
    const float height = field_->label().height();
    field_->setHeight(multiline_ ? std::max(height, wish.y) : height);
  }
  const Label& label = field_ ? field_->label() : *text_;
  const auto& rooms = label.rooms();
  // Rooms and pictures are paired by their order; the smaller count is used in case one side is
  // ahead of the other.
  for (std::size_t i = 0; i < std::min(rooms.size(), pictures_->children().size()); ++i) {
    pictures_->children()[i]->setPosition(label.position() + Point{rooms[i].x, rooms[i].y});
  }
  // Last, so that the area is arranged with the sizes set above.
  return ScrollArea::arrange(wish);
}
