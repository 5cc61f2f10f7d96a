#include "framework/util/LoaderUtil.h"

#include "framework/logger/Log.h"
#include "platform/core/Loop.h"
#include "platform/data/Text.h"
#include "platform/device/Device.h"
#include "platform/net/Http.h"

void LoaderUtil::loadBinary(Scope& scope, const std::string& url,
                            std::function<void(const std::optional<std::string>&)> onComplete,
                            std::function<void(double)> onProgress) {
  Http::get(scope, {.url = url, .mostBytes = MostBytes::PACKET, .progress = std::move(onProgress)},
            [url, onComplete = std::move(onComplete)](const HttpResult& result) {
              if (result) return onComplete(result.body);
              Log::fatal(nullptr, "[LoaderUtil]loadBinary地址错误:" + url);
              onComplete(std::nullopt);
            });
}

void LoaderUtil::loadContent(Scope& scope, const std::string& url,
                             std::function<void(const Bitmap&)> onComplete,
                             std::function<void(double)> onProgress) {
  const auto decodeIt = [&scope, onComplete](const std::optional<std::string>& bytes) {
    bytes ? decodeContent(scope, *bytes, onComplete) : onComplete({});
  };
  loadBinary(scope, url, decodeIt, std::move(onProgress));
}

void LoaderUtil::decodeContent(Scope& scope, const std::string& bytes,
                               std::function<void(const Bitmap&)> onComplete) {
  Loop::work(
      scope, [bytes] { return decode(bytes); }, std::move(onComplete));
}

bool WebUtil::isURL(const std::string& text) {
  const std::string_view all = text, mark = "://", blanks = " \t\r\n\f\v";
  for (std::size_t at = 0; (at = all.find(mark, at)) != all.npos; at += mark.size()) {
    const auto before = all.substr(0, at), after = all.substr(at + mark.size());
    const bool isKnown =
        before.ends_with("ftp") || before.ends_with("http") || before.ends_with("https");
    if (isKnown && !after.empty() && blanks.find(after.front()) == blanks.npos) return true;
  }
  return false;
}

std::string WebUtil::geExtension(const std::string& url) {
  const std::string path = lowerCase(url.substr(0, url.find('?')));
  return path.substr(path.rfind('.') + 1);
}

void WebUtil::getURL(const std::string& url) {
  Log::log(nullptr, "getURL navigateToURL:" + url);
  Device::browse(url);
}
