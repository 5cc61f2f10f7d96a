// Starts other programs, which get none of the game's files and connections.
#pragma once

#include <sys/types.h>

#include <string>
#include <vector>

// The process, or 0 when it can't be started. `input` becomes its standard input.
pid_t startProgram(std::vector<std::string> words, int input = -1);
