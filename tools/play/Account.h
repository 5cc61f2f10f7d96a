// Whether the player has what the server keeps for him: nothing lost, doubled or paid twice.
#pragma once

#include <string>

// The server's answer to "role"; what differs, or an empty text.
std::string differences(const std::string& roles);
