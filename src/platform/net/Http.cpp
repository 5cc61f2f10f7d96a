#include "platform/net/Http.h"

#include <curl/curl.h>

#include <mutex>
#include <thread>

#include "platform/core/Loop.h"
#include "platform/core/Report.h"
#include "platform/files/Files.h"

namespace {

constexpr int MOST_REDIRECTS = 5;

// Who wants a load. It may hold anything of the game, so only the loop's thread ever touches it.
struct Listener : Activity {
  Http::Done done;
  std::function<void(double)> progress;
};

// A load under way: the network's thread does the work, as long as the wish isn't over.
struct Load {
  HttpRequest request;
  Ptr<Activity> wish;
  std::weak_ptr<Listener> listener;
  bool tellsProgress = false;
  Loop::Errand errand;
  std::string url, body;
  int redirects = 0;
  double told = 0;
  curl_off_t bytes = 0;
  std::chrono::steady_clock::time_point lastByte;
  CURL* handle = nullptr;
  curl_slist* headers = nullptr;
};

void finish(const Ptr<Load>& load, HttpResult result) {
  if (!result && !load->wish->over) {
    const std::string& url = load->request.url;
    const std::string shown = load->request.isPrivate ? url.substr(0, url.find('?')) : url;
    report(Severity::Warning, "Http", "no answer from " + shown);
  }
  Loop::post([load, result = std::move(result)] {
    const auto listener = load->listener.lock();
    if (!listener) return;
    listener->over = true;
    if (!load->wish->over.exchange(true)) listener->done(result);
  });
}

std::size_t takeBody(const char* bytes, std::size_t size, std::size_t count, void* to) {
  auto& load = *static_cast<Load*>(to);
  if (load.wish->over || load.body.size() + size * count > load.request.mostBytes) return 0;
  load.body.append(bytes, size * count);
  return size * count;
}

int takeProgress(void* to, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t) {
  auto& load = *static_cast<Load*>(to);
  const auto present = std::chrono::steady_clock::now();
  if (std::exchange(load.bytes, now) != now) load.lastByte = present;
  if (load.wish->over || present - load.lastByte > load.request.silenceLimit) return 1;
  const double part = total > 0 ? static_cast<double>(now) / static_cast<double>(total) : 0;
  if (!load.tellsProgress || part < load.told + 0.01) return 0;
  load.told = part;
  Loop::post([wish = load.wish, waiting = load.listener, part] {
    const auto listener = waiting.lock();
    if (listener && !wish->over) listener->progress(part);
  });
  return 0;
}

std::string hostOf(const std::string& url) {
  const std::size_t scheme = url.find("://"), begin = scheme == url.npos ? 0 : scheme + 3;
  return url.substr(begin, url.find('/', begin) - begin);
}

// The one thread on which all transfers run. It sleeps while there are none.
class Transfers {
 public:
  static Transfers& instance() {
    static Transfers& transfers = *new Transfers;
    return transfers;
  }

  void add(Ptr<Load> load) {
    {
      const std::lock_guard lock(mutex_);
      fresh_.push_back(std::move(load));
    }
    curl_multi_wakeup(multi_);
  }

 private:
  Transfers() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    multi_ = curl_multi_init();
    std::thread([this] { run(); }).detach();
  }

  void run() {
    while (true) {
      std::vector<Ptr<Load>> fresh;
      {
        const std::lock_guard lock(mutex_);
        fresh.swap(fresh_);
      }
      for (auto& load : fresh) begin(std::move(load));
      int running = 0, waiting = 0;
      curl_multi_perform(multi_, &running);
      while (const CURLMsg* message = curl_multi_info_read(multi_, &waiting)) {
        if (message->msg == CURLMSG_DONE) end(message->easy_handle, message->data.result);
      }
      curl_multi_poll(multi_, nullptr, 0, running > 0 ? 100 : 3600000, nullptr);
    }
  }

  void begin(Ptr<Load> load) {
    CURL* handle = load->handle = curl_easy_init();
    const HttpRequest& request = load->request;
    const auto set = [handle](CURLoption option, auto value) {
      curl_easy_setopt(handle, option, value);
    };
    set(CURLOPT_URL, load->url.c_str());
    set(CURLOPT_PATH_AS_IS, 1L);
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_NOBODY, request.onlyProbe ? 1L : 0L);
    set(CURLOPT_CONNECTTIMEOUT_MS, static_cast<long>(request.connectLimit / 1ms));
    load->lastByte = std::chrono::steady_clock::now();
    set(CURLOPT_WRITEFUNCTION, takeBody);
    set(CURLOPT_WRITEDATA, load.get());
    set(CURLOPT_XFERINFOFUNCTION, takeProgress);
    set(CURLOPT_XFERINFODATA, load.get());
    set(CURLOPT_NOPROGRESS, 0L);
    for (const auto& header : request.headers) {
      load->headers = curl_slist_append(load->headers, header.c_str());
    }
    set(CURLOPT_HTTPHEADER, load->headers);
    curl_multi_add_handle(multi_, handle);
    running_[handle] = std::move(load);
  }

  void end(CURL* handle, CURLcode code) {
    const Ptr<Load> load = std::move(running_[handle]);
    running_.erase(handle);
    HttpResult result;
    long status = 0;
    char *type = nullptr, *redirect = nullptr;
    curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
    curl_easy_getinfo(handle, CURLINFO_CONTENT_TYPE, &type);
    curl_easy_getinfo(handle, CURLINFO_REDIRECT_URL, &redirect);
    const std::string next = redirect ? redirect : "";
    result.status = static_cast<int>(status);
    result.contentType = type ? type : "";
    curl_multi_remove_handle(multi_, handle);
    curl_easy_cleanup(handle);
    curl_slist_free_all(std::exchange(load->headers, nullptr));

    const bool staysSafe = !load->url.starts_with("https://") || next.starts_with("https://");
    const bool mayFollow = !next.empty() && staysSafe &&
                           (!load->request.staysOnHost || hostOf(next) == hostOf(load->url));
    if (code == CURLE_OK && mayFollow && ++load->redirects <= MOST_REDIRECTS) {
      load->url = next;
      load->body.clear();
      return begin(load);
    }
    if (code != CURLE_OK) {
      const bool malformed = code == CURLE_URL_MALFORMAT || code == CURLE_UNSUPPORTED_PROTOCOL;
      result.outcome = malformed ? HttpResult::Outcome::Refused : HttpResult::Outcome::Unreachable;
    } else if (status == 404 || status == 410) {
      result.outcome = HttpResult::Outcome::Missing;
    } else if (status >= 200 && status < 300) {
      result.outcome = HttpResult::Outcome::Done;
      result.body = std::move(load->body);
    }
    finish(load, std::move(result));
  }

  std::mutex mutex_;
  std::vector<Ptr<Load>> fresh_;
  CURLM* multi_ = nullptr;
  std::unordered_map<CURL*, Ptr<Load>> running_;
};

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
  load->tellsProgress = listener->progress != nullptr;
  load->request = std::move(request);
  load->url = load->request.url;
  load->listener = listener;
  load->wish = std::make_shared<Activity>();
  scope.add(listener);
  scope.add(load->wish);
  if (isWebAddress(load->url)) {
    Transfers::instance().add(load);
  } else if (!load->request.isOutside && Files::isLocal(load->url)) {
    const std::string path = Files::pathOf(load->url);  // folders are the loop's own
    Loop::run([load, path] { finish(load, readFile(path, load->request)); });
  } else {
    finish(load, {});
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
