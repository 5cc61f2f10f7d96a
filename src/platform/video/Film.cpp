/*
 * Plays a film by asking its decoder for news once a frame and putting each new picture on the
 * stage. initialize() gets the decoder from the function given to setOpen(), or from the plugin if
 * none is set; with no decoder, the first advance() ends the film. An end, a failure and too long
 * a wait all go through end().
 */
#include "platform/video/Film.h"

#include "platform/core/Loop.h"
#include "platform/core/Report.h"
#include "platform/device/Device.h"
#include "platform/device/Plugin.h"
#include "platform/display/Picture.h"
#include "platform/display/Stage.h"

namespace {

constexpr Time LONGEST_WAIT = 5s;  // for a picture

Film::Open& opener() {
  // Made at the first call and never destroyed, so it can be used at any moment of the program's
  // start or exit.
  static auto& open = *new Film::Open;
  return open;
}

std::unique_ptr<FilmDecoder> openWithPlugin(const std::string& file) {
  const auto decode = Plugin::find<FilmDecoder*(const char*)>("films", "openFilm");
  return std::unique_ptr<FilmDecoder>(decode ? decode(file.c_str()) : nullptr);
}

}  // namespace

void Film::setOpen(Open open) { opener() = std::move(open); }

void Film::initialize() {
  picture_ = add(make<Picture>());
  decoder_ = opener() ? opener()(file_) : openWithPlugin(file_);
  setAnimated(true);
  Device::deactivated().add(scope(), [this] {
    if (decoder_) decoder_->pause(true);
  });
  Device::activated().add(scope(), [this] {
    if (decoder_) decoder_->pause(false);
  });
}

void Film::mute() {
  if (decoder_) decoder_->mute();
}

void Film::advance(Time passed) {
  if (!decoder_) return end();
  Bitmap bitmap;
  switch (decoder_->update(bitmap)) {
    case FilmDecoder::News::Picture:
      return show(bitmap);
    case FilmDecoder::News::Nothing:
      // Only the gap since the last picture counts, because show() sets waited_ back to zero.
      if ((waited_ += passed) < LONGEST_WAIT) return;
      report(Severity::Error, "Film", "no picture comes: " + file_);
      return end();
    case FilmDecoder::News::Failed:
      report(Severity::Error, "Film", "can't be played: " + file_);
      return end();
    case FilmDecoder::News::Ended:
      return end();
  }
}

// In the middle of the screen, as large as it fits.
void Film::show(const Bitmap& bitmap) {
  waited_ = {};
  picture_->setTexture(std::make_shared<Texture>(make<Sheet>(bitmap)));
  const auto width = static_cast<float>(bitmap.width), height = static_cast<float>(bitmap.height);
  // The smaller ratio lets both sides fit: 640 x 480 on a stage of 1280 x 720 gives min(2, 1.5) =
  // 1.5, so 960 x 720 with 160 free at the left and right.
  const float scale = std::min(Stage::width() / width, Stage::height() / height);
  picture_->setSize(width * scale, height * scale);
  picture_->setPosition(
      {(Stage::width() - width * scale) / 2, (Stage::height() - height * scale) / 2});
  if (!std::exchange(seen_, true)) raise(FILM_SEEN);
}

void Film::end() {
  setAnimated(false);
  // The decoder goes before the event is raised, so listeners find the film already stopped.
  decoder_.reset();
  raise(FILM_OVER);
}
