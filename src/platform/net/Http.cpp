#include "platform/net/Http.h"

#include "platform/core/Loop.h"
#include "platform/core/Report.h"
#include "platform/device/Plugin.h"
#include "platform/files/Files.h"
#include "platform/net/Transfers.h"

namespace {

// Who wants a load. It may hold anything of the game, so only the loop's thread ever touches it.
struct Listener : Activity {
  Http::Done done;
  std::function<void(double)> progress;
};

std::string hostOf(const std::string& url) {
  const std::size_t scheme = url.find("://"), begin = scheme == url.npos ? 0 : scheme + 3;
  return url.substr(begin, url.find('/', begin) - begin);
}

// The work is done on other threads, as long as the wish isn't over.
struct Load : Transfer, std::enable_shared_from_this<Load> {
  Ptr<Activity> wish = std::make_shared<Activity>();
  std::weak_ptr<Listener> listener;
  bool hasProgress = false;
  Loop::Errand errand;

  bool isWanted() const override { return !wish->over; }

  bool mayFollow(const std::string& next) const override {
    const bool staysSafe = !url.starts_with("https://") || next.starts_with("https://");
    return staysSafe && (!request.staysOnHost || hostOf(next) == hostOf(url));
  }

  void tellProgress(double part) override {
    if (!hasProgress) return;
    Loop::post([load = shared_from_this(), part] {
      const auto found = load->listener.lock();
      if (found && load->isWanted()) found->progress(part);
    });
  }

  void finish(HttpResult result) override {
    if (!result && isWanted()) {
      const std::string shown = request.isPrivate ? request.url.substr(0, request.url.find('?'))
                                                  : request.url;
      report(Severity::Warning, "Http", "no answer from " + shown);
    }
    Loop::post([load = shared_from_this(), result = std::move(result)] {
      const auto found = load->listener.lock();
      if (!found) return;
      found->over = true;
      if (!load->wish->over.exchange(true)) found->done(result);
    });
  }
};

Transfers* transfers() {
  static const auto open = Plugin::find<OpenTransfers>("transfers", "openTransfers");
  static Transfers* const transfers = open ? open() : nullptr;
  return transfers;
}

HttpResult readFile(const std::string& path, const HttpRequest& request) {
  HttpResult result;
  auto bytes = Files::read(path);
  result.outcome = bytes ? HttpResult::Outcome::Done : HttpResult::Outcome::Missing;
  result.status = bytes ? 200 : 404;
  if (bytes && !request.onlyProbe) result.body = std::move(*bytes);
  return result;
}

}  // namespace

bool Http::isWebAddress(const std::string& url) {
  const bool web = url.starts_with("http://") || url.starts_with("https://");
  const auto isPlain = [](char letter) { return static_cast<unsigned char>(letter) > ' '; };
  return web && hostOf(url).size() > 0 && std::ranges::all_of(url, isPlain);
}

Ptr<Activity> Http::get(Scope& scope, HttpRequest request, Done done) {
  const auto listener = std::make_shared<Listener>();
  listener->done = std::move(done);
  listener->progress = std::exchange(request.progress, nullptr);
  const auto load = std::make_shared<Load>();
  load->hasProgress = listener->progress != nullptr;
  load->request = std::move(request);
  load->url = load->request.url;
  load->listener = listener;
  scope.add(listener);
  scope.add(load->wish);
  if (isWebAddress(load->url) && transfers()) {
    transfers()->add(load);
  } else if (!load->request.isOutside && Files::isLocal(load->url)) {
    const std::string path = Files::pathOf(load->url);  // folders are the loop's own
    Loop::run([load, path] { load->finish(readFile(path, load->request)); });
  } else {
    load->finish({});
  }
  return load->wish;
}

HttpBatch::HttpBatch(std::vector<Item> items, OnFailure onFailure,
                     std::function<void(double)> progress, std::function<void(bool)> done)
    : items_(std::move(items)),
      parts_(items_.size()),
      onFailure_(onFailure),
      progress_(std::move(progress)),
      done_(std::move(done)) {}

void HttpBatch::start() {
  if (items_.empty()) {
    Loop::clock().after(scope(), 0ms, [this] { done_(true); });
    return;
  }
  constexpr std::size_t MOST_AT_ONCE = 20;
  while (started_ < std::min(items_.size(), MOST_AT_ONCE)) next();
}

void HttpBatch::next() {
  if (started_ == items_.size()) return;
  const std::size_t index = started_++;
  HttpRequest request = items_[index].request;
  request.progress = [this, index](double part) {
    parts_[index] = part;
    tellProgress();
  };
  Http::get(scope(), std::move(request), [this, index](const HttpResult& r) { ended(index, r); });
}

void HttpBatch::ended(std::size_t index, const HttpResult& result) {
  const bool good = items_[index].take(result);
  whole_ = whole_ && good;
  parts_[index] = 1;
  ++ended_;
  if (!good && onFailure_ == OnFailure::Stop) {
    scope().end();
    return done_(false);
  }
  tellProgress();
  if (ended_ == items_.size()) return done_(whole_);
  next();
}

void HttpBatch::tellProgress() {
  double sum = 0;
  for (const double part : parts_) sum += part;
  if (progress_) progress_(sum / static_cast<double>(parts_.size()));
}
