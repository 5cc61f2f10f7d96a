// The web side: the edition's files, each server's configuration, and the account service.
#pragma once

#include <atomic>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <nlohmann/json.hpp>
#include <string>
#include <thread>

using Json = nlohmann::json;

namespace httplib {
class Server;
struct Request;
struct Response;
}  // namespace httplib

class Web {
 public:
  struct Places {
    std::string edition, pages;  // folders
    int gamePort = 0;
  };

  // `ask` answers the rules' pages and the account service's scripts, `note` hears of every
  // request; both are called from the web side's threads.
  Web(int port, Places places,
      std::function<std::string(const std::string& script, const Json&)> ask,
      std::function<void(Json)> note);
  ~Web();
  void end();  // waits for those who are being answered

  int port() const { return port_; }
  std::string address() const { return "http://127.0.0.1:" + std::to_string(port_) + "/"; }

  // A status, a text to answer with, "silent" or "half"; null makes the path right again.
  void spoil(const std::string& path, const Json& how);

 private:
  bool handle(const httplib::Request& request, httplib::Response& response);
  bool isSpoilt(const std::string& path, httplib::Response& response);
  std::string configuration() const;
  std::string addressed(const std::string& path) const;

  Places places_;
  std::function<std::string(const std::string&, const Json&)> ask_;
  std::function<void(Json)> note_;
  std::unique_ptr<httplib::Server> server_;
  std::map<std::string, Json> spoilt_;
  std::mutex guard_;
  std::atomic<bool> isEnding_ = false;
  int port_ = 0, door_ = -1;
  std::thread thread_;
};
