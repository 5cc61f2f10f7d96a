/*
 * Turns a kind of resource and an id into the address to load. initialize() must run first, since
 * the templates, the root and the version come from the configuration it stores. The getters pick
 * a node's template, fill in language, platform and quality where the node's kind uses them, and
 * hand it to finish(), which inserts the id, prefers an updated copy and adds the version on a
 * desktop.
 */
#include "game/common/resource/ResourcePath.h"

#include <map>

#include "framework/logger/Log.h"
#include "framework/managers/SystemManager.h"
#include "framework/util/StringUtil.h"
#include "game/common/GameConfig.h"
#include "platform/data/Text.h"
#include "platform/data/Xml.h"
#include "platform/net/Http.h"

namespace {

struct State {
  Xml config, atfPath, configPath;
  std::string version, root;
  std::map<std::string, std::string> checksums;
  std::function<std::string(const std::string&)> substitute;
  Scope loading;
};

State& state() {
  static State& state = *new State;
  return state;
}

const std::string MISSING = "media/missing";

// With root "r/", the path "item/{0}.png" and id "7" give "r/item/7.png". On a desktop, a version
// above 0 adds "?version=" and the file's checksum, or resVersion when none is listed.
std::string finish(std::string path, int version, const std::string& id) {
  // Checked before the id becomes part of a path; an empty id is allowed, for templates that need
  // none.
  if (!id.empty() && !isPlainName(id)) {  // ids come from servers too
    Log::error("ResourcePath", "no resource has this name:", id);
    return MISSING;
  }
  path = replaced(std::move(path), "{0}", id);
  const std::string updated = state().substitute ? state().substitute(path) : std::string();
  const std::string url = updated.empty() ? state().root + path : updated;
  if (!SystemManager::isPC() || version <= 0) return url;
  const auto& checksums = state().checksums;  // of packaged files
  // The list is keyed by the path without the root. An updated copy is not looked up there, since
  // the sums belong to packaged files, and so gets resVersion.
  const auto known = updated.empty() ? checksums.find(path) : checksums.end();
  const bool isListed = known != checksums.end() && !known->second.empty();
  return url + "?version=" + (isListed ? known->second : state().version);
}

// Without such a node the result is the bare root, with no file name.
std::string configPath(const std::string& node, const std::string& id) {
  const Xml* found = state().configPath.child(node);
  if (!found) return state().root;
  const std::string path = replaced(found->attribute("url"), "{lang}", GameConfig::language);
  return finish(path, integerOf(found->attribute("version")), id);
}

// The address comes from the configuration's own child, but its version from the node of the same
// name under configPath. If that one is missing the version is 0, and no version is added.
std::string mediaPath(const std::string& node, const std::string& id) {
  const Xml* found = state().config.child(node);
  const Xml* versioned = state().configPath.child(node);
  const std::string path = found ? found->attribute("url") : std::string();
  return finish(replaced(path, "{lang}", GameConfig::language),
                versioned ? integerOf(versioned->attribute("version")) : 0, id);
}

void loadChecksums() {
  // The random digits make the address differ between calls, so that a cache is unlikely to answer
  // with an old list.
  const int random = static_cast<int>(randomPart() * 1000);
  const std::string url = state().root + "media/" + GameConfig::language + "/" +
                          ResourcePath::quality() + "/" + ResourcePath::platform() +
                          "/Md5List.xml?version=" + state().version + std::to_string(random);
  Log::log(nullptr, "load md5 xml:" + url);
  Http::get(state().loading, {.url = url}, [](const HttpResult& result) {
    const auto list = result ? Xml::read(result.body) : std::nullopt;
    // A failed or unreadable list leaves the checksums empty, and addresses then carry resVersion.
    if (!list) return;
    Log::log(nullptr, "Md5File load suc!");
    for (const Xml* path : list->all("path")) {
      state().checksums[path->attribute("url")] = path->attribute("md5");
    }
  });
}

}  // namespace

void ResourcePath::initialize(const Xml& config) {
  const auto child = [&](const char* name) {
    const Xml* found = config.child(name);
    return found ? *found : Xml();
  };
  // Ends a request from an earlier configuration, whose answer would otherwise fill the new
  // checksums.
  state().loading.end();
  state().config = config;
  state().atfPath = child("atfPath");
  state().configPath = child("configPath");
  state().version = config.childText("resVersion");
  state().root = config.childText("resRoot");
  state().checksums.clear();
  // Comes last, as the request's address is built from the root and version set above.
  if (SystemManager::isPC()) loadChecksums();
}

void ResourcePath::setSubstitutes(std::function<std::string(const std::string&)> find) {
  state().substitute = std::move(find);
}

std::string ResourcePath::quality() { return "atf-" + GameConfig::quality; }

std::string ResourcePath::platform() {
  if (SystemManager::isPC()) return "pc";
  if (SystemManager::isIOS()) return "ios";
  return GameConfig::jpegXRMode ? "andriod" : "andriod2";
}

// Passes an empty id, so a "{0}" in the template would simply vanish.
std::vector<std::string> ResourcePath::getTextureDictionary(const std::string& pack) {
  return split(atfPath(pack, {}), ',');
}

// A node's url may name several files, parted by commas. Each gets the common prefix and goes
// through finish() by itself, so one may come from an update while its neighbour is the packaged
// one. The results are joined by commas again. An unknown node is logged, and the work goes on
// with an empty one.
std::string ResourcePath::atfPath(const std::string& node, const std::string& id) {
  const Xml* found = state().atfPath.child(node);
  if (!found) Log::fatal(nullptr, "gameconfig.xml error,dont't have node:" + node);
  const Xml none;
  const Xml& kind = found ? *found : none;
  const int version = integerOf(kind.attribute("version"));
  std::string urls;
  for (const std::string& file : split(kind.attribute("url"), ',')) {
    const std::string path = StringUtil::fillNames(
        state().atfPath.attribute("url") + file,
        {{"platform", platform()}, {"lang", GameConfig::language}, {"quality", quality()}});
    urls += (urls.empty() ? "" : ",") + finish(path, version, id);
  }
  return urls;
}

std::string ResourcePath::getWorldBlockImage(const std::string& block, WorldType world) {
  return atfPath(world == WorldType::Cross ? "crossWorldBlockImage" : "worldBlockImage", block);
}

std::string ResourcePath::getWorldConfigPath(const std::string& sheet, WorldType world) {
  return configPath(world == WorldType::Cross ? "crossWorldConfigPath" : "worldConfigPath", sheet);
}

// The language is passed as the id as well, so the template may use either "{lang}" or "{0}" for
// it.
std::string ResourcePath::getLangPath() { return configPath("langPath", GameConfig::language); }
std::string ResourcePath::getCardConfigPath(const std::string& sheet) {
  return configPath("cardConfigPath", sheet);
}
std::string ResourcePath::getLocalConfigPath(const std::string& name) {
  return configPath("localConfigPath", name);
}
std::string ResourcePath::getMobileSettingPath(const std::string& name) {
  return configPath("mobileSettingPath", name);
}
std::string ResourcePath::getSoundPath(const std::string& name) {
  return mediaPath("soundPath", name);
}
std::string ResourcePath::getVideoPath(const std::string& name) {
  return mediaPath("videoPath", name);
}
