/*
 * Spawns a program, searched for in PATH, without waiting for it to end.
 */
#include "platform/device/Program.h"

#include <spawn.h>
#include <unistd.h>

pid_t startProgram(std::vector<std::string> words, int input) {
  std::vector<char*> arguments;
  // These pointers lead into the strings of `words`, which must stay unchanged until the spawn.
  // The first word names the program.
  for (std::string& word : words) arguments.push_back(word.data());
  arguments.push_back(nullptr);
  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  // Actions run in the order they were added: the copy must come before the closing, which would
  // take an `input` of 3 or more away.
  if (input >= 0) posix_spawn_file_actions_adddup2(&files, input, STDIN_FILENO);
  posix_spawn_file_actions_addclosefrom_np(&files, STDERR_FILENO + 1);
  pid_t process = 0;
  const bool isStarted =
      posix_spawnp(&process, arguments[0], &files, nullptr, arguments.data(), environ) == 0;
  posix_spawn_file_actions_destroy(&files);
  return isStarted ? process : 0;
}
