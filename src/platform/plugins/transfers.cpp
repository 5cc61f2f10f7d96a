// The web's loads, by libcurl.
#include "platform/net/Transfers.h"

#include <curl/curl.h>

#include <mutex>
#include <thread>
#include <unordered_map>

namespace {

constexpr int MOST_REDIRECTS = 5;

struct Load {
  Ptr<Transfer> transfer;
  std::string body;
  int redirects = 0;
  double told = 0;
  curl_off_t bytes = 0;
  std::chrono::steady_clock::time_point lastByte;
  curl_slist* headers = nullptr;
};

std::size_t takeBody(const char* bytes, std::size_t size, std::size_t count, void* to) {
  auto& load = *static_cast<Load*>(to);
  const bool fits = load.body.size() + size * count <= load.transfer->request.mostBytes;
  if (!fits || !load.transfer->isWanted()) return 0;
  load.body.append(bytes, size * count);
  return size * count;
}

int takeProgress(void* to, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t) {
  auto& load = *static_cast<Load*>(to);
  const auto present = std::chrono::steady_clock::now();
  constexpr curl_off_t LEAST = 1024;  // whoever sends drops is silent, too
  if (now < load.bytes || now - load.bytes >= LEAST) {
    load.bytes = now;
    load.lastByte = present;
  }
  const bool isSilent = present - load.lastByte > load.transfer->request.silenceLimit;
  if (isSilent || !load.transfer->isWanted()) return 1;
  const double part = total > 0 ? static_cast<double>(now) / static_cast<double>(total) : 0;
  if (part < load.told + 0.01) return 0;
  load.told = part;
  load.transfer->tellProgress(part);
  return 0;
}

// One thread for all. It sleeps while there are none.
class CurlTransfers final : public Transfers {
 public:
  CurlTransfers() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    multi_ = curl_multi_init();
    std::thread([this] { run(); }).detach();
  }

  void add(Ptr<Transfer> transfer) override {
    {
      const std::lock_guard lock(mutex_);
      fresh_.push_back(std::move(transfer));
    }
    curl_multi_wakeup(multi_);
  }

 private:
  void run() {
    while (true) {
      std::vector<Ptr<Transfer>> fresh;
      {
        const std::lock_guard lock(mutex_);
        fresh.swap(fresh_);
      }
      for (auto& transfer : fresh) {
        auto load = std::make_unique<Load>();
        load->transfer = std::move(transfer);
        begin(std::move(load));
      }
      int running = 0, waiting = 0;
      curl_multi_perform(multi_, &running);
      while (const CURLMsg* message = curl_multi_info_read(multi_, &waiting)) {
        if (message->msg == CURLMSG_DONE) end(message->easy_handle, message->data.result);
      }
      curl_multi_poll(multi_, nullptr, 0, running > 0 ? 100 : 3600000, nullptr);
    }
  }

  void begin(std::unique_ptr<Load> load) {
    CURL* const handle = curl_easy_init();
    const HttpRequest& request = load->transfer->request;
    const auto set = [handle](CURLoption option, auto value) {
      curl_easy_setopt(handle, option, value);
    };
    set(CURLOPT_URL, load->transfer->url.c_str());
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
    std::unique_ptr<Load> load = std::move(running_[handle]);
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

    const bool isLed = code == CURLE_OK && !next.empty() && load->transfer->mayFollow(next);
    if (isLed && ++load->redirects <= MOST_REDIRECTS) {
      load->transfer->url = next;
      load->body.clear();
      return begin(std::move(load));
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
    load->transfer->finish(std::move(result));
  }

  std::mutex mutex_;
  std::vector<Ptr<Transfer>> fresh_;
  CURLM* multi_ = nullptr;
  std::unordered_map<CURL*, std::unique_ptr<Load>> running_;
};

}  // namespace

extern "C" Transfers* openTransfers() { return new CurlTransfers; }
