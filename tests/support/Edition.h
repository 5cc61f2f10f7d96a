// A small edition's configuration, as the game packages it.
#pragma once

#include "game/common/GameConfig.h"
#include "platform/data/Xml.h"

inline constexpr const char* EDITION = R"(<config>
  <Language>zh_CN</Language><LoginSdk>public</LoginSdk><Platform>0</Platform><Quality>h</Quality>
  <LoginPort>8084</LoginPort><LoginPorts>443,8084,7070</LoginPorts>
  <resVersion>1.0.0</resVersion><resRoot> </resRoot>
  <soundPath url="media/{lang}/sound/{0}.mp3" version="1"/>
  <videoPath url="media/{lang}/video/{0}.mp4" version="1"/>
  <atfPath url="media/{lang}/{quality}/{platform}/">
    <global url="texture/global/global.atf" version="1"/>
    <gameWorld url="texture/gameWorld/gameWorld.atf,texture/gameWorld/gameWorld1.atf" version="1"/>
    <character url="character/{0}/{0}.chr" version="1"/>
    <itemImage url="image/item/{0}.atf" version="1"/>
    <expedition url="image/expedition/map.atf" version="1"/>
    <excitingEventImage url="image/excitingEvent/{lang}/{0}.atf" version="1"/>
    <skill url="skill/{0}/{0}.skl" version="1"/>
    <effect url="effect/{0}/{0}.eft" version="1"/>
    <font url="font/fontLibrary.atf" version="1"/>
    <techIcon url="image/tech/{0}.atf" version="1"/>
    <weaponIcon url="image/weapon/{0}.atf" version="1"/>
    <warTitleImage url="image/battle/warTile/{0}.atf" version="1"/>
    <warBackgroundImage url="image/battle/warBG/{0}.atf" version="1"/>
    <warBigSkillBGImage url="image/battle/skillbg/{0}.atf" version="1"/>
    <soldierIcon url="image/hero/battle/{0}.atf" version="1"/>
    <festival url="image/festival/{0}.atf" version="1"/>
    <missionBackgroundImage url="image/mission/map/{0}.atf" version="1"/>
    <missionSmallBGImage url="image/mission/small/{0}.atf" version="1"/>
    <missionItemImage url="image/mission/city/{0}.atf" version="1"/>
    <heroBigImage url="image/heroBig/{0}.atf" version="1"/>
    <characterHeadImage url="image/character/head/{0}.atf" version="1"/>
    <characterHalfImage url="image/character/halfbody/{0}.atf" version="1"/>
    <heroHeadImage url="image/hero/head/{0}.atf" version="1"/>
    <heroHalfImage url="image/hero/halfbody/{0}.atf" version="1"/>
    <heroBattleImage url="image/hero/battle/{0}.atf" version="1"/>
    <killRankImage url="image/kill/js-paiming{0}.atf" version="1"/>
    <areaBackgroundPath url="image/area/area_bg_{0}.atf" version="1"/>
    <worldBlockImage url="image/world/map/{0}.atf" version="1"/>
    <crossWorldBlockImage url="image/crossWorld/map/{0}.atf" version="1"/>
    <rechargeCoinImage url="image/recharge/cz_{0}.atf" version="1"/>
    <politicsImage url="image/politics/{0}.atf" version="1"/>
    <investImage url="image/invest/{0}.atf" version="1"/>
    <tutorialImage url="image/tutorial/{lang}/{0}.atf" version="1"/>
    <weaponSoulIcon url="image/weaponSoulIcon/{0}.atf" version="1"/>
    <temporaryShop url="image/temporaryShop/{0}.atf" version="1"/>
    <suits url="image/suits/{0}.atf" version="1"/>
    <capitalLarge url="image/capitalLarge/{0}.atf" version="1"/>
    <dinner url="image/dinner/dinner_bg.atf" version="1"/>
    <yanwu url="image/yanwu/bg_yanwu.atf" version="1"/>
  </atfPath>
  <configPath>
    <langPath url="media/{lang}/config/lang.xml" version="1"/>
    <mobileSettingPath url="media/{0}.xml" version="1"/>
    <localConfigPath url="media/{lang}/config/{0}.xml" version="0"/>
    <cardConfigPath url="media/{lang}/config/card/{0}.xml" version="1"/>
    <worldConfigPath url="media/{lang}/config/world/{0}.xml" version="1"/>
    <crossWorldConfigPath url="media/{lang}/config/crossWorld/{0}.xml" version="1"/>
  </configPath>
</config>)";

inline void useEdition() { GameConfig::fromXML(*Xml::read(EDITION)); }
