/*
 * Starts this executable again with one end of a socket pair as its standard input and output. run
 * writes a line and blocks until the other side's obey answers it.
 */
#include "OtherGame.h"

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <iostream>

OtherGame::OtherGame(const std::vector<std::string>& command) {
  asio::io_context context;
  asio::local::stream_protocol::socket ours(context), theirs(context);
  asio::local::connect_pair(ours, theirs);
  std::vector<char*> words;
  for (const std::string& word : command) words.push_back(const_cast<char*>(word.c_str()));
  words.push_back(nullptr);

  // It gets its end of the link and the log, and nothing else that is open here.
  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  posix_spawn_file_actions_adddup2(&files, theirs.native_handle(), STDIN_FILENO);
  posix_spawn_file_actions_adddup2(&files, theirs.native_handle(), STDOUT_FILENO);
  // The actions are carried out in this order, so both copies exist before the original is closed.
  posix_spawn_file_actions_addclosefrom_np(&files, STDERR_FILENO + 1);
  if (posix_spawn(&process_, "/proc/self/exe", &files, nullptr, words.data(), environ) != 0)
    process_ = 0;
  posix_spawn_file_actions_destroy(&files);
  // release gives the descriptor up, so it stays open for link_ when ours is destroyed.
  link_.socket().assign(asio::local::stream_protocol(), ours.release());
}

OtherGame::~OtherGame() {
  // Closed before the wait: obey ends when its input does, and until then waitpid would block.
  link_.close();
  if (process_) waitpid(process_, nullptr, 0);
}

bool OtherGame::run(const std::string& line) {
  link_ << line << std::endl;
  std::string answer;
  return std::getline(link_, answer) && answer == "done";
}

void OtherGame::obey(const std::function<bool(const std::string& line)>& run) {
  for (std::string line; std::getline(std::cin, line);) {
    std::cout << (run(line) ? "done" : "failed") << std::endl;
  }
}
