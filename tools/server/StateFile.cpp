#include "StateFile.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <string_view>
#include <system_error>

namespace {

namespace fs = std::filesystem;

// On the disk itself, not only on its way there: else a power cut leaves an empty file.
bool flush(int file, std::string_view text) {
  while (!text.empty()) {
    const ssize_t size = ::write(file, text.data(), text.size());
    if (size < 0 && errno != EINTR) return false;
    if (size > 0) text.remove_prefix(static_cast<std::size_t>(size));
  }
  return fsync(file) == 0;
}

bool create(const std::string& path, std::string_view text) {
  const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
  if (file < 0) return false;
  const bool isWhole = flush(file, text);
  const int error = errno;
  close(file);
  errno = error;
  return isWhole;
}

}  // namespace

void StateFile::read(const std::function<void(const Json&)>& use) const {
  if (!fs::exists(path_)) return;  // whoever deletes it begins anew
  // Another user's, such as after "sudo ./run", is not damaged.
  if (!fs::is_regular_file(path_) || access(path_.c_str(), R_OK) != 0)
    throw std::runtime_error("can't read " + path_);
  for (const std::string& file : {path_, before()}) {
    try {
      std::ifstream bytes(file);
      use(Json::parse(bytes));
      if (file == path_) return;
      std::cerr << "server: goes on with the one before it" << std::endl;
      std::error_code ignored;
      fs::create_hard_link(file, path_, ignored);
      return;
    } catch (const std::exception& error) {
      if (fs::exists(file)) setAside(file, error.what());
    }
  }
  std::cerr << "server: begins anew, without any players" << std::endl;
}

void StateFile::setAside(const std::string& file, const char* why) const {
  std::string aside = path_ + ".damaged";
  for (int number = 2; fs::exists(aside); ++number)
    aside = path_ + ".damaged-" + std::to_string(number);
  std::error_code error;
  fs::rename(file, aside, error);
  std::cerr << "server: " << file << " is damaged (" << why << "). "
            << (error ? "It can't be renamed: " + error.message() : "It is kept as " + aside)
            << std::endl;
}

bool StateFile::write(const std::string& text) {
  const std::string fresh = path_ + ".new";
  std::error_code error, ignored;
  if (create(fresh, text)) {
    fs::remove(before(), ignored);
    fs::create_hard_link(path_, before(), ignored);
    fs::rename(fresh, path_, error);
  } else {
    error = {errno, std::generic_category()};
    fs::remove(fresh, ignored);  // a full disk has room for something else
  }
  if (static_cast<bool>(error) != isFailing_) tellOf(error);
  return !error;
}

void StateFile::tellOf(const std::error_code& error) {
  isFailing_ = static_cast<bool>(error);
  std::cerr << "server: "
            << (error ? "can't write " + path_ + " (" + error.message() +
                            "). The game goes on, and is kept as soon as that works again"
                      : path_ + " is written again")
            << std::endl;
}
