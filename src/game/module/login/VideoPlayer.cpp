/*
 * Plays a film beneath the hidden game and calls back when it is over. The caller's scope holds a
 * Showing, which sets the stage up when it is made and puts it back in end(), whether the film
 * finishes or the scope lets go first. In the second case the callback doesn't run.
 */
#include "game/module/login/VideoPlayer.h"

#include "framework/managers/SystemManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/SoundModelLocator.h"
#include "platform/core/Loop.h"
#include "platform/device/Device.h"
#include "platform/display/Movie.h"
#include "platform/display/Stage.h"
#include "platform/files/Files.h"
#include "platform/video/Film.h"

namespace {

// Beneath the game, which is hidden meanwhile and stands there again however this ends.
class Showing final : public Activity {
 public:
  explicit Showing(const std::string& file) : film_(make<Film>(file)) {
    Stage::game().setVisible(false);
    Stage::root().insert(film_, 0);
    if (!SoundModelLocator::instance().musicOn) film_->mute();
    circle_->setPivot({circle_->width() / 2, circle_->height() / 2});
    const Rect stage = StageManager::stageLayoutBounds();
    Stage::overlay().add(circle_, {stage.width / 2, stage.height / 2});
    film_->on(FILM_SEEN, circle_.get(), [this] { circle_->removeFromParent(); });
    // Else the key would leave the game, and the line that asks for a second press is hidden.
    Device::keys().add(keys_, [film = film_.get()](DeviceKeyPress& press) {
      if (press.key != DeviceKey::Escape) return;
      press.prevented = true;
      film->end();
    });
  }
  ~Showing() override { end(); }

  Film& film() { return *film_; }
  void end() {
    // Filled until the first end(), so the destructor changes nothing after a film that has
    // finished.
    if (!under_) return;
    over = true;
    under_.reset();
    keys_.end();
    film_->removeFromParent();
    circle_->removeFromParent();
    Stage::game().setVisible(true);
  }

 private:
  Ptr<Film> film_;
  Scope keys_;
  Ptr<Movie> circle_ = make<Movie>(StyleManager::textures("Loading"), 12.f);
  std::optional<Loop::Errand> under_{std::in_place};  // scripts wait for it
};

}  // namespace

void VideoPlayer::play(Scope& scope, const std::string& videoURL,
                       std::function<void()> onComplete) {
  // Elsewhere no film is tried, and the callback runs before play() returns.
  if (!SystemManager::isNativeApplication) return onComplete();
  const auto showing = std::make_shared<Showing>(Files::pathOf(videoURL));
  scope.add(showing);
  // Weak, because the showing owns the film: a shared pointer in the film's listener would keep
  // both alive.
  const std::weak_ptr<Showing> known = showing;
  Film& film = showing->film();
  film.on(FILM_OVER, &film, [known, onComplete = std::move(onComplete)] {
    const auto ended = known.lock();
    if (!ended || ended->over) return;
    // The game is visible again before the callback runs, and the locked pointer keeps the showing
    // alive through both calls.
    ended->end();
    onComplete();
  });
}
