/*
 * Fetches the service list as XML, stores it in ServiceModelLocator and answers questions from it.
 * loadServices sets the address; probe tests the connection and load then reads and parses the
 * list, while a local file goes to load directly. A failure is told on the bus together with probe
 * as the way to try again. Success fills the model first and runs the callback after that, so the
 * lookups belong after the callback.
 */
#include "game/common/managers/ServiceManager.h"

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "framework/util/XmlObjects.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/ApplicationManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/ServiceModelLocator.h"
#include "game/common/resource/ResourcePath.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/core/Loop.h"
#include "platform/data/Text.h"
#include "platform/net/Http.h"

namespace {

ServiceModelLocator& model() { return ServiceModelLocator::getInstance(); }

// One load at a time: address, callback and scope are shared, and a retry through probe uses them
// again as they stand.
struct Loading {
  std::string url;
  std::function<void()> onComplete;
  Scope scope;
};

Loading& loading() {
  static Loading& loading = *new Loading;
  return loading;
}

// Declared early because tell hands it out as the retry, while probe itself calls tell.
void probe();

void tell(int state, const std::string& key) {
  NResponder::dispatch(ApplicationCMD::LOADING_STATE, state, localText("system." + key), probe);
}

void take(const Data& service) {
  model().serviceData = service;
  model().appList = service["appMap"].list("app");
  model().globalData = service["global"];
  model().checkList = service["iosStates"].list("state");
  // Assigning below only adds or replaces keys, so entries of an earlier list would remain without
  // this.
  model().checkDic.clear();
  for (const Data& state : model().checkList)
    model().checkDic[state.text("checkServerUrl")] = state;
  model().serverList = service["servers"].list("server");
  // Has to follow appList, which it searches. It also needs ApplicationManager::appID to be set
  // before the load.
  model().appData = ServiceManager::getAppDataByBundleID(ApplicationManager::appID);
}

void load() {
  Log::log(nullptr, "开始加载xml");
  tell(LoadingState::BUSY, "tipServiceLoad");
  const HttpRequest request{.url = loading().url, .headers = {"referer: " + GameConfig::referer}};
  Http::get(loading().scope, request, [](const HttpResult& result) {
    // A failed request becomes empty JSON, so it takes the same way out as a page that isn't the
    // list, such as the login page of a wireless network. Only the log tells the two apart.
    const Data list(result ? XML2Object::to(result.body) : nlohmann::json());
    if (!list.has("service")) {
      Log::log(nullptr, list.isNothing() ? "加载xml onfail"
                                         : "解析xml失败，一般为wifi连上，但无法打开网页的情况!");
      return tell(LoadingState::FAILED, "tipServiceError");
    }
    take(list["service"]);
    tell(LoadingState::BUSY, "tipPrepare");
    // Called through a copy, because the callback may start another load, which replaces the
    // stored function while it runs.
    if (const auto done = loading().onComplete) done();
  });
}

void probe() {
  // Ends what the last attempt left on the scope, so that its late reply can't run beside this
  // one.
  loading().scope.end();
  tell(LoadingState::BUSY, "tipCheckNet");
  const HttpRequest request{.url = loading().url, .onlyProbe = true};
  Http::get(loading().scope, request, [](const HttpResult& result) {
    Log::log(nullptr, "webStatus:" + std::to_string(result.status));
    result ? load() : tell(LoadingState::FAILED, "checkNetwork");
  });
}

bool isEligible(const Data& server) {
  const int wanted = ApplicationManager::getVersionValue(server.text("requestClientVersion"));
  // Servers named in the check list are kept out of the normal choice, and so are those that ask
  // for a newer client than this one.
  return !model().checkDic.contains(server.text("url")) && wanted <= ApplicationManager::appVersion;
}

std::vector<Data> eligible(const std::string& state = {}) {
  std::vector<Data> servers;
  for (const Data& server : model().serverList) {
    // An empty state means no filter, so servers of any state pass.
    const bool fits = state.empty() || server.text("serverState") == state;
    if (fits && isEligible(server)) servers.push_back(server);
  }
  return servers;
}

std::optional<Data> find(const std::vector<Data>& list, const char* key, const std::string& value) {
  for (const Data& entry : list) {
    // An empty value finds nothing. Otherwise it would match the first entry whose text for the
    // key is empty, and a call without an id would pick a server by accident.
    if (!value.empty() && entry.text(key) == value) return entry;
  }
  return std::nullopt;
}

std::optional<std::string> valueOf(const std::optional<Data>& entry, const std::string& name) {
  // Tells a missing attribute from an empty one: the first gives nullopt, the second an empty
  // string.
  if (!entry || !entry->has(name)) return std::nullopt;
  return entry->text(name);
}

}  // namespace

void ServiceManager::loadServices(std::function<void()> onComplete) {
  loading().onComplete = std::move(onComplete);
  const std::string& path = GameConfig::servicePath;
  // Both cases read the list from the local configuration: "service" for the three names below,
  // "and_service" for the others.
  if (path.empty() || path == "@service@") {
    const std::string& sdk = GameConfig::loginSdk;
    const bool own = sdk == "public" || sdk == "facebook" || sdk == "publicvn";
    loading().url = ResourcePath::getLocalConfigPath(own ? "service" : "and_service");
    Log::log(nullptr, "开始加载service url:" + loading().url);
    loading().scope.end();
    return load();
  }
  // The time makes each address new, so a cache can't answer with an old list. As "?t=" is simply
  // appended, the path must not bring a query of its own.
  loading().url = path + "?t=" + std::to_string(Loop::date());
  Log::log(nullptr, "开始加载service url:" + loading().url);
  probe();
}

std::optional<std::string> ServiceManager::getValueFromAppOrGlobal(const std::string& name) {
  Log::log(nullptr, "getValueFromAppOrGlobal:" + name);
  // An attribute that is present but empty wins too and hides the global one.
  if (const auto own = valueOf(model().appData, name)) {
    Log::log(nullptr, "getValue from appData:" + *own);
    return own;
  }
  const auto shared = valueOf(model().globalData, name);
  Log::log(nullptr, shared ? "getValue from globalValues:" + *shared : "not value:" + name);
  return shared;
}

bool ServiceManager::checkAppFuncOpen(const std::string& name) {
  // Looks at the app's own entry without falling back to the global settings. A missing attribute
  // counts as closed.
  return valueOf(model().appData, name) == "1";
}

std::optional<std::string> ServiceManager::getAppAttributeByKey(const std::string& name) {
  return valueOf(model().appData, name);
}

std::optional<std::string> ServiceManager::getFValue() {
  const Data table = model().globalData["f"];
  // The app's own name goes first and "default" steps in when the table lacks it.
  for (const std::string& name : {ApplicationManager::appFName, std::string("default")}) {
    if (table.has(name)) return table[name].text("value");
  }
  return std::nullopt;
}

std::optional<Data> ServiceManager::getAppDataByBundleID(const std::string& bundleId) {
  return find(model().appList, "bundleID", bundleId);
}

std::optional<Data> ServiceManager::getCheckDataByVersion(const std::string& version) {
  return find(model().checkList, "checkVersion", version);
}

std::optional<Data> ServiceManager::getServerDataByUrl(const std::string& url,
                                                       const std::string& id) {
  // The id goes before the address. A server found by either is taken whatever its state or wanted
  // version, since those are checked for suggestions alone.
  auto server = find(model().serverList, "id", id);
  if (!server) server = find(model().serverList, "url", url);
  if (!server) {
    const auto open = eligible("1"), all = eligible();
    if (!open.empty()) {
      // Spreads new players over the servers in state 1. With four of them, 0.6 gives 2.4 and so
      // index 2; randomPart() has to stay below 1, as 1 would give index 4, past the end.
      server = open[static_cast<std::size_t>(randomPart() * static_cast<double>(open.size()))];
    } else if (!all.empty()) {
      server = all[0];
    }
  }
  if (!server) return std::nullopt;
  // A suggestion is noted just like a found server, so asking already changes the next login. If
  // there is no server, the old note stays.
  LoginModelLocator::instance().userServer = server->text("url");
  LoginModelLocator::instance().userServerId = server->text("id");
  return server;
}

std::vector<Data> ServiceManager::getAllServers() {
  // In this mode the player sees one server at most, and the call notes it as chosen.
  if (model().isCheckVersion && model().checkData) {
    const auto server = getServerDataByUrl(model().checkData->text("checkServerUrl"));
    return server ? std::vector{*server} : std::vector<Data>();
  }
  std::vector<Data> servers;
  // Sorts by state and keeps the list's order within each. A server with another state is left out
  // here, though it can still be suggested above.
  for (const char* state : {"1", "2", "3", "4"}) {
    for (const Data& server : eligible(state)) servers.push_back(server);
  }
  return servers;
}

std::vector<Data> ServiceManager::getHaveLoginedServers() {
  std::vector<Data> servers;
  // Keeps the order of serverArr, whose entries may be ids or addresses. Entries that match no
  // server are skipped.
  for (const std::string& entry : LoginModelLocator::instance().serverArr) {
    for (const Data& server : model().serverList) {
      if (valueOf(server, "id") == entry || server.text("url") == entry) servers.push_back(server);
    }
  }
  return servers;
}
