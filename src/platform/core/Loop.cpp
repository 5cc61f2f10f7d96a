#include "platform/core/Loop.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "platform/core/Report.h"

namespace {

struct Mail {
  std::mutex mutex;
  std::vector<std::function<void()>> calls;
  std::function<void()> wake;
  std::atomic<int> errands = 0;
};

Mail& mail() {
  static Mail& mail = *new Mail;  // other threads may still post while the program ends
  return mail;
}

class Workers {
 public:
  void add(std::function<void()> job) {
    const std::lock_guard lock(mutex_);
    jobs_.push_back(std::move(job));
    if (threads_ < 3 && idle_ < jobs_.size()) {
      ++threads_;
      std::thread([this] { work(); }).detach();
    }
    ready_.notify_one();
  }

 private:
  void work() {
    std::unique_lock lock(mutex_);
    while (true) {
      ++idle_;
      ready_.wait(lock, [this] { return !jobs_.empty(); });
      --idle_;
      auto job = std::move(jobs_.front());
      jobs_.pop_front();
      lock.unlock();
      job();
      job = nullptr;
      lock.lock();
    }
  }

  std::mutex mutex_;
  std::condition_variable ready_;
  std::deque<std::function<void()>> jobs_;
  std::size_t threads_ = 0, idle_ = 0;
};

}  // namespace

Clock& Loop::clock() {
  static Clock clock;
  return clock;
}

Clock& Loop::stageClock() {
  static Clock clock;
  return clock;
}

Callbacks<Time>& Loop::frames() {
  static Callbacks<Time> frames;
  return frames;
}

std::int64_t Loop::date() {
  using namespace std::chrono;
  return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

void Loop::post(std::function<void()> call) {
  const std::lock_guard lock(mail().mutex);
  mail().calls.push_back(std::move(call));
  if (mail().wake) mail().wake();
}

void Loop::setWaker(std::function<void()> wake) {
  const std::lock_guard lock(mail().mutex);
  mail().wake = std::move(wake);
}

Loop::Errand::Errand() { ++mail().errands; }
Loop::Errand::~Errand() { --mail().errands; }
bool Loop::hasErrands() { return mail().errands > 0; }

void Loop::run(std::function<void()> job) {
  static Workers& workers = *new Workers;
  workers.add([job = std::move(job), errand = std::make_shared<Errand>()]() mutable {
    guarded(job);
    job = nullptr;
  });
}

void Loop::turn(Time passed) {
  std::vector<std::function<void()>> calls;
  {
    const std::lock_guard lock(mail().mutex);
    calls.swap(mail().calls);
  }
  for (const auto& call : calls) guarded(call);
  clock().step(passed);
}

void Loop::frame(Time passed) {
  stageClock().step(passed);
  frames().each([passed](auto& callback) { guarded([&] { callback.call(passed); }); });
}

void Loop::step(Time passed) {
  static int endless = 0;  // errands that outlasted the patience are waited for once
  endless = std::min(endless, mail().errands.load());
  const auto patience = std::chrono::steady_clock::now() + 4s;
  while (mail().errands > endless && std::chrono::steady_clock::now() < patience) {
    std::this_thread::sleep_for(100us);
    turn(Time{});
  }
  endless = mail().errands;
  turn(passed);
  frame(passed);
}
