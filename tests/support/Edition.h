// A small edition's configuration, as the game packages it.
#pragma once

#include "game/common/GameConfig.h"
#include "platform/data/Xml.h"

inline constexpr const char* EDITION = R"(<config>
  <Language>zh_CN</Language><LoginSdk>public</LoginSdk><Platform>0</Platform><Quality>h</Quality>
  <LoginPort>8084</LoginPort><LoginPorts>443,8084,7070</LoginPorts>
  <resVersion>1.0.0</resVersion><resRoot> </resRoot>
  <soundPath url="media/{lang}/sound/{0}.mp3" version="1"/>
  <atfPath url="media/{lang}/{quality}/{platform}/">
    <global url="texture/global/global.atf" version="1"/>
    <gameWorld url="texture/gameWorld/gameWorld.atf,texture/gameWorld/gameWorld1.atf" version="1"/>
    <character url="character/{0}/{0}.chr" version="1"/>
    <itemImage url="image/item/{0}.atf" version="1"/>
    <expedition url="image/expedition/map.atf" version="1"/>
    <excitingEventImage url="image/excitingEvent/{lang}/{0}.atf" version="1"/>
  </atfPath>
  <configPath>
    <langPath url="media/{lang}/config/lang.xml" version="1"/>
    <mobileSettingPath url="media/{0}.xml" version="1"/>
    <localConfigPath url="media/{lang}/config/{0}.xml" version="0"/>
  </configPath>
</config>)";

inline void useEdition() { GameConfig::fromXML(*Xml::read(EDITION)); }
