// A film as large as the screen. It tells once that it is over: at its end, or when it can't be
// shown.
#pragma once

#include <functional>
#include <string>

#include "platform/display/Container.h"

class Picture;

// What decodes films, in a file of its own.
class FilmDecoder {
 public:
  enum class News { Nothing, Picture, Ended, Failed };
  virtual ~FilmDecoder() = default;
  virtual News update(Bitmap& picture) = 0;  // once a frame
  virtual void pause(bool paused) = 0;
  virtual void mute() = 0;
};

inline constexpr Event<> FILM_SEEN{"filmSeen"};  // its first picture is there
inline constexpr Event<> FILM_OVER{"filmOver"};

class Film : public Container {
 public:
  explicit Film(std::string file) : file_(std::move(file)) {}

  void advance(Time passed) override;
  void mute();
  void end();

  // Films for tests.
  using Open = std::function<std::unique_ptr<FilmDecoder>(const std::string& file)>;
  static void setOpen(Open open);

 protected:
  void initialize() override;

 private:
  void show(const Bitmap& bitmap);

  std::string file_;
  std::unique_ptr<FilmDecoder> decoder_;
  Ptr<Picture> picture_;
  Time waited_{};
  bool seen_ = false;
};
