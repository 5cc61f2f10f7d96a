// The edition's own configuration.
#pragma once

#include "game/common/GameConfig.h"
#include "platform/data/Xml.h"
#include "platform/files/Files.h"
#include "support/ProjectFile.h"

inline void useEdition() {
  GameConfig::fromXML(*Xml::read(*Files::read(projectFile("media/gameConfig.xml"))));
}
