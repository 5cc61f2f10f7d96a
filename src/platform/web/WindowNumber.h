// The X11 number of the game's window; 0 where there is none.
#pragma once

unsigned long windowNumber();
