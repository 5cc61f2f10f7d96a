// The local game server: the web side, the game port and the control port, all on this machine.
#pragma once

#include <memory>
#include <string>

class Server {
 public:
  struct Options {
    int web = 8700, game = 8701, control = 8702;  // 0 takes a free port
    std::string edition;                          // the folder that holds "media"
    std::string state;                            // a file that keeps accounts and roles
  };

  explicit Server(const Options& options);
  ~Server();

  int webPort() const;
  int gamePort() const;
  int controlPort() const;

  std::string command(const std::string& line);  // as on the control port

 private:
  struct Parts;
  std::unique_ptr<Parts> parts_;
};
