// Films by libmpv, drawn by the processor into a picture.
#include <mpv/client.h>
#include <mpv/render.h>

#include <clocale>

#include "platform/video/Film.h"

namespace {

constexpr std::pair<const char*, const char*> OPTIONS[] = {
    {"vo", "libmpv"},
    {"video-timing-offset", "0"},       // otherwise each picture holds the frame up
    {"audio-fallback-to-null", "yes"},  // otherwise a film without a sound card is an error
    // A film may come with an update: only an MP4 is read, and it leads nowhere else.
    {"demuxer", "+lavf"},
    {"demuxer-lavf-format", "mov"},
    {"access-references", "no"},
    {"ytdl", "no"},
    {"load-scripts", "no"},
    {"sub-auto", "no"},                   // nor are files beside it
    {"vd-lavc-o", "max_pixels=4194304"},  // a small file may claim to be a wall
};
constexpr int LARGEST = 1920;

template <auto Free>
struct Freed {
  void operator()(auto* object) const { Free(object); }
};

class Player final : public FilmDecoder {
 public:
  explicit Player(const char* file) {
    std::setlocale(LC_NUMERIC, "C");  // it refuses any other
    player_.reset(mpv_create());
    if (!player_) return;
    for (const auto& [name, value] : OPTIONS) mpv_set_option_string(player_.get(), name, value);
    if (mpv_initialize(player_.get()) < 0 || !openPainter()) {
      player_.reset();
      return;
    }
    const char* play[] = {"loadfile", file, nullptr};
    mpv_command_async(player_.get(), 0, play);
  }

  News update(Bitmap& picture) override {
    if (!player_) return News::Failed;
    while (const mpv_event* event = mpv_wait_event(player_.get(), 0)) {
      if (event->event_id == MPV_EVENT_NONE) break;
      if (event->event_id == MPV_EVENT_END_FILE) {
        const auto& end = *static_cast<mpv_event_end_file*>(event->data);
        return end.reason == MPV_END_FILE_REASON_EOF && seen_ ? News::Ended : News::Failed;
      }
    }
    if (!(mpv_render_context_update(painter_.get()) & MPV_RENDER_UPDATE_FRAME))
      return News::Nothing;
    return paint(picture) ? News::Picture : News::Nothing;
  }

  void pause(bool paused) override { set("pause", paused); }
  void mute() override { set("mute", true); }

 private:
  void set(const char* property, int flag) {
    if (player_) mpv_set_property_async(player_.get(), 0, property, MPV_FORMAT_FLAG, &flag);
  }

  bool openPainter() {
    char software[] = MPV_RENDER_API_TYPE_SW;
    mpv_render_param parameters[] = {{MPV_RENDER_PARAM_API_TYPE, software}, {}};
    mpv_render_context* painter = nullptr;
    if (mpv_render_context_create(&painter, player_.get(), parameters) < 0) return false;
    painter_.reset(painter);
    return true;
  }

  bool paint(Bitmap& picture) {
    std::int64_t width = 0, height = 0;
    mpv_get_property(player_.get(), "dwidth", MPV_FORMAT_INT64, &width);
    mpv_get_property(player_.get(), "dheight", MPV_FORMAT_INT64, &height);
    if (width <= 0 || height <= 0) return false;
    int size[] = {static_cast<int>(std::min<std::int64_t>(width, LARGEST)),
                  static_cast<int>(std::min<std::int64_t>(height, LARGEST))};
    picture = {size[0], size[1],
               std::vector<std::uint32_t>(static_cast<std::size_t>(size[0]) *
                                          static_cast<std::size_t>(size[1]))};
    std::size_t stride = static_cast<std::size_t>(size[0]) * 4;
    char format[] = "rgb0";
    mpv_render_param parameters[] = {{MPV_RENDER_PARAM_SW_SIZE, size},
                                     {MPV_RENDER_PARAM_SW_FORMAT, format},
                                     {MPV_RENDER_PARAM_SW_STRIDE, &stride},
                                     {MPV_RENDER_PARAM_SW_POINTER, picture.pixels.data()},
                                     {}};
    mpv_render_context_render(painter_.get(), parameters);
    for (auto& pixel : picture.pixels) pixel |= 0xff000000;
    return seen_ = true;
  }

  std::unique_ptr<mpv_handle, Freed<mpv_terminate_destroy>> player_;
  std::unique_ptr<mpv_render_context, Freed<mpv_render_context_free>> painter_;  // goes first
  bool seen_ = false;
};

}  // namespace

extern "C" FilmDecoder* openFilm(const char* file) { return new Player(file); }
