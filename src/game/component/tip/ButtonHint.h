// A button without words says what it does while a mouse rests on it. The words stand in
// media/texts/hints.tsv, under the name of the button's picture.
#pragma once

#include <string>

class Button;

namespace ButtonHint {

void listen();                         // for the rest of the game
std::string of(const Button& button);  // nothing for one with words
std::string pictureOf(const Button& button);

}  // namespace ButtonHint
