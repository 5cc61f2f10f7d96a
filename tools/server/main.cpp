// server [--web PORT] [--game PORT] [--control PORT] [--port 0] [--edition FOLDER] [--state FILE]
//        [--while PIPE]
#include <fcntl.h>
#include <unistd.h>

#include <csignal>
#include <functional>
#include <iostream>
#include <map>
#include <stdexcept>
#include <thread>

#include "Server.h"

namespace {

// Ends the program once nobody holds the pipe open for writing.
void endWith(const std::string& pipe) {
  const int file = open(pipe.c_str(), O_RDONLY | O_NONBLOCK | O_CLOEXEC);
  if (file < 0) throw std::runtime_error("can't open " + pipe);
  char byte;
  if (read(file, &byte, 1) == 0) std::exit(0);
  fcntl(file, F_SETFL, 0);
  std::thread([file] {
    for (char next; read(file, &next, 1) > 0;) continue;
    kill(getpid(), SIGTERM);
  }).detach();
}

}  // namespace

int main(int count, char** words) {
  // Before any thread starts, so that only the wait below hears them.
  sigset_t endings;
  sigemptyset(&endings);
  sigaddset(&endings, SIGINT);
  sigaddset(&endings, SIGTERM);
  pthread_sigmask(SIG_BLOCK, &endings, nullptr);

  Server::Options options;
  options.edition = "build/edition";
  const std::map<std::string, std::function<void(const std::string&)>> known{
      {"--web", [&](const std::string& word) { options.web = std::stoi(word); }},
      {"--game", [&](const std::string& word) { options.game = std::stoi(word); }},
      {"--control", [&](const std::string& word) { options.control = std::stoi(word); }},
      {"--port", [&](const std::string&) { options.web = options.game = options.control = 0; }},
      {"--edition", [&](const std::string& word) { options.edition = word; }},
      {"--state", [&](const std::string& word) { options.state = word; }},
      {"--while", endWith}};
  try {
    for (int i = 1; i < count; i += 2) {
      const auto option = known.find(words[i]);
      if (option == known.end() || i + 1 == count) {
        std::cerr << "usage: server [--web PORT] [--game PORT] [--control PORT] [--port 0] "
                     "[--edition FOLDER] [--state FILE] [--while PIPE]\n";
        return 2;
      }
      option->second(words[i + 1]);
    }
    const Server server(options);
    std::cout << "web " << server.webPort() << " game " << server.gamePort() << " control "
              << server.controlPort() << std::endl;
    int ending = 0;
    sigwait(&endings, &ending);
    return 0;
  } catch (const std::exception& error) {
    std::cerr << "server: " << error.what() << std::endl;
    return 1;
  }
}
