#include "framework/resource/PacketManager.h"

#include "framework/logger/Log.h"
#include "framework/util/LoaderUtil.h"
#include "platform/core/Loop.h"

namespace {
constexpr int AT_ONCE = 4;
constexpr Time KEPT = 20s;
}  // namespace

void PacketManager::loadResource(Scope& scope, const std::string& url, Complete onComplete) {
  if (const auto packet = getPacket(url)) return onComplete(packet);
  const auto waiting = std::make_shared<Waiting>(std::move(onComplete));
  scope.add(waiting);
  auto& callers = waiting_[url];
  callers.push_back(waiting);
  if (callers.size() > 1) return;
  queue_.push_back(url);
  next();
}

void PacketManager::loadResources(Scope& scope, const std::vector<std::string>& urls,
                                  std::function<void()> onComplete) {
  if (urls.empty()) return onComplete();
  const auto left = std::make_shared<std::size_t>(urls.size());
  for (const std::string& url : urls) {
    loadResource(scope, url, [left, onComplete](const auto&) {
      if (--*left == 0) onComplete();
    });
  }
}

Ptr<TexturePacket> PacketManager::getPacket(const std::string& url) const {
  const auto found = packets_.find(url);
  return found == packets_.end() ? nullptr : found->second;
}

void PacketManager::next() {
  while (running_ < AT_ONCE && !queue_.empty()) {
    const std::string url = queue_.front();
    queue_.pop_front();
    const auto over = [](const auto& caller) { return caller.expired() || caller.lock()->over; };
    if (std::ranges::all_of(waiting_[url], over)) {  // they have gone
      waiting_.erase(url);
      continue;
    }
    ++running_;
    const std::string extension = WebUtil::geExtension(url);
    const auto ended = [this, url](const auto& packet) { arrived(url, packet); };
    if (extension == "atf" || extension == "chr" || extension == "skl" || extension == "eft") {
      TexturePacket::unCompressByURL(scope(), url, ended);
      continue;
    }
    Log::error(this, "不支持的文件类型:" + url);
    Loop::clock().after(scope(), 0ms, [ended] { ended(make<TexturePacket>()); });
  }
}

void PacketManager::arrived(const std::string& url, const Ptr<TexturePacket>& packet) {
  --running_;
  if (*packet) packets_[url] = packet;
  const auto callers = waiting_.extract(url);
  if (callers) {
    for (const auto& known : callers.mapped()) {
      const auto caller = known.lock();
      if (!caller || caller->over) continue;
      caller->over = true;
      try {
        caller->call(packet);
      } catch (const std::exception& error) {
        Log::fatal(this, "onAtfLoaded onComplete error!", error.what());
      }
    }
  }
  if (!aging_) aging_ = Loop::clock().every(scope(), KEPT, [this](int) { age(); });
  next();
}

void PacketManager::age() {
  std::set<std::string> idle;
  for (auto packet = packets_.begin(); packet != packets_.end();) {
    const auto& [url, held] = *packet;
    const bool unused = held.use_count() == 1;
    if (unused && idle_.contains(url)) {
      packet = packets_.erase(packet);
      continue;
    }
    if (unused) idle.insert(url);
    ++packet;
  }
  idle_ = std::move(idle);
}
