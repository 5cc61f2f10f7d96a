// A second player in a script: this program once more, which does one line at a time.
#pragma once

#include <asio.hpp>
#include <functional>
#include <string>
#include <vector>

class OtherGame {
 public:
  explicit OtherGame(const std::vector<std::string>& command);
  ~OtherGame();
  OtherGame(const OtherGame&) = delete;
  OtherGame& operator=(const OtherGame&) = delete;

  bool run(const std::string& line);  // whether it could be done

  // In the other program: until there are no more lines.
  static void obey(const std::function<bool(const std::string& line)>& run);

 private:
  asio::local::stream_protocol::iostream link_;
  pid_t process_ = 0;
};
