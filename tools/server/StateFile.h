// The file that keeps accounts and roles. Whatever happens while it is written, there is always a
// whole one, and beside it the one before.
#pragma once

#include <functional>
#include <nlohmann/json.hpp>
#include <string>
#include <system_error>

using Json = nlohmann::json;

class StateFile {
 public:
  explicit StateFile(std::string path) : path_(std::move(path)) {}

  // Hands over what was kept; nothing when there is none. What `use` throws at is damaged: it is
  // set aside, and the one before it comes next. The terminal tells.
  void read(const std::function<void(const Json&)>& use) const;

  // False when the disk doesn't take it. The terminal tells once, and once more when it does again.
  bool write(const std::string& text);

 private:
  std::string before() const { return path_ + ".before"; }
  void setAside(const std::string& file, const char* why) const;
  void tellOf(const std::error_code& error);

  std::string path_;
  bool isFailing_ = false;
};
