// Words in a chat line that switch an aid for developers. Its last sign says whether on or off.
#pragma once

#include <string>

// True when the line is not to be said. Another one may lose superfluous blanks.
bool obeyChatCommand(std::string& text);
