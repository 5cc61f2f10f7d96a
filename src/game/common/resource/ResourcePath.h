// From a kind of resource and an id to the address to load. Files that an update has brought take
// the place of packaged ones, and a desktop's addresses carry the file's version.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/constant/WorldType.h"
#include "platform/data/Numbers.h"

struct Xml;

class ResourcePath {
 public:
  static void initialize(const Xml& config);  // the root of the edition's configuration

  // Gives the updated copy's address of a relative path, or nothing.
  static void setSubstitutes(std::function<std::string(const std::string& path)> find);

  static std::vector<std::string> getTextureDictionary(const std::string& pack);
  static std::vector<std::string> getFontDictionary() { return getTextureDictionary("font"); }

  // A picture or packet of its own by the edition's node for its kind, such as "itemImage".
  template <typename Id>
  static std::string getAtfPath(const std::string& node, const Id& id) {
    return atfPath(node, textOf(id));
  }

#define PICTURES(getter, node)              \
  template <typename Id>                    \
  static std::string getter(const Id& id) { \
    return getAtfPath(node, id);            \
  }
  PICTURES(getCharacterRes, "character")
  PICTURES(getSkillRes, "skill")
  PICTURES(getEffectRes, "effect")
  PICTURES(getTechIcon, "techIcon")
  PICTURES(getWeaponIcon, "weaponIcon")
  PICTURES(getWarTitleImage, "warTitleImage")
  PICTURES(getWarBackgroundImage, "warBackgroundImage")
  PICTURES(getWarBigSkillBGImage, "warBigSkillBGImage")
  PICTURES(getSoldierIcon, "soldierIcon")
  PICTURES(getFestivalIcon, "festival")
  PICTURES(getMissionBackgroundImage, "missionBackgroundImage")
  PICTURES(getMissionSmallBGImage, "missionSmallBGImage")
  PICTURES(getMissionItemImage, "missionItemImage")
  PICTURES(getHeroBigImage, "heroBigImage")
  PICTURES(getCharacterHeadImage, "characterHeadImage")
  PICTURES(getCharacterHalfImage, "characterHalfImage")
  PICTURES(getHeroHeadImage, "heroHeadImage")
  PICTURES(getHeroHalfImage, "heroHalfImage")
  PICTURES(getHeroBattleImage, "heroBattleImage")
  PICTURES(getKillRankImage, "killRankImage")
  PICTURES(getAreaBackgroundPath, "areaBackgroundPath")
  PICTURES(getItemImage, "itemImage")
  PICTURES(getRechargeCoinImage, "rechargeCoinImage")
  PICTURES(getPoliticsImage, "politicsImage")
  PICTURES(getInvestImage, "investImage")
  PICTURES(getExcitingEventImage, "excitingEventImage")
  PICTURES(getTutorialImage, "tutorialImage")
  PICTURES(getWeaponSoulIcon, "weaponSoulIcon")
  PICTURES(getTemporaryShopRender, "temporaryShop")
  PICTURES(getSuitLargeIcon, "suits")
  PICTURES(getCapitalLargeIcon, "capitalLarge")
#undef PICTURES
  static std::string getExpeditionMap() { return getAtfPath("expedition", 0); }
  static std::string getDinnerBackground() { return getAtfPath("dinner", 0); }
  static std::string getYanwuBackground() { return getAtfPath("yanwu", 0); }

  static std::string getWorldBlockImage(const std::string& block,
                                        WorldType world = WorldType::Home);
  static std::string getWorldConfigPath(const std::string& sheet,
                                        WorldType world = WorldType::Home);

  static std::string getLangPath();
  static std::string getCardConfigPath(const std::string& sheet);
  static std::string getLocalConfigPath(const std::string& name);
  static std::string getMobileSettingPath(const std::string& name);
  static std::string getSoundPath(const std::string& name);
  static std::string getVideoPath(const std::string& name);

  // Folders of the edition's pictures: "atf-h" and so on; "pc", "andriod", "andriod2" or "ios".
  static std::string quality();
  static std::string platform();

 private:
  static std::string atfPath(const std::string& node, const std::string& id);
};
