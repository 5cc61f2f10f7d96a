#include "game/net/TCPService.h"

#include "game/net/protocol/Wire.h"

bool TCPService::sendPackage(int, const Writer&) { return false; }
