#include "platform/files/Files.h"

#include <fcntl.h>
#include <pwd.h>
#include <sys/stat.h>
#include <unistd.h>

#include <array>
#include <cerrno>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "platform/core/Report.h"

namespace fs = std::filesystem;

namespace {

std::string environment(const char* name, const std::string& otherwise) {
  const char* value = std::getenv(name);
  return value && *value ? value : otherwise;
}

// Never a folder that others can write to: secrets are kept below it.
std::string homeOfUser(const std::string& otherwise) {
  const passwd* user = ::getpwuid(::getuid());
  return user && user->pw_dir && *user->pw_dir ? user->pw_dir : otherwise;
}

std::array<std::string, 3>& folders() {
  static auto& folders = *[] {
    std::error_code error;
    const std::string app = fs::current_path(error).string();
    const std::string home = environment("HOME", homeOfUser(app));
    const std::string data = environment("XDG_DATA_HOME", home + "/.local/share");
    return new std::array<std::string, 3>{app, data + "/warlords", home};
  }();
  return folders;
}

bool isInside(const fs::path& path, const fs::path& folder) {
  const auto [rest, end] = std::mismatch(folder.begin(), folder.end(), path.begin(), path.end());
  return rest == folder.end();
}

fs::path whole(const fs::path& path) {
  std::error_code error;
  fs::path plain = fs::absolute(path, error).lexically_normal();
  return plain.has_filename() ? plain : plain.parent_path();
}

// Where a path leads once the links above it are followed. The last name stays: a link is deleted,
// never what it points to.
fs::path real(const fs::path& path) {
  const fs::path plain = whole(path);
  std::error_code error;
  const fs::path above = fs::weakly_canonical(plain.parent_path(), error);
  return error ? plain : above / plain.filename();
}

bool failed(const std::string& what, const std::string& path) {
  const int reason = errno;
  report(Severity::Error, "Files", "can't " + what + " " + path);
  errno = reason;
  return false;
}

// What the player keeps is nobody else's business.
void makeStorage() {
  const std::string& storage = Files::folder(Folder::Storage);
  std::error_code error;
  if (!fs::create_directories(storage, error)) return;
  fs::permissions(storage, fs::perms::owner_all, error);
}

}  // namespace

const std::string& Files::folder(Folder folder) { return folders()[static_cast<int>(folder)]; }

void Files::setFolder(Folder folder, const std::string& path) {
  folders()[static_cast<int>(folder)] = whole(path).string();
}

std::string Files::in(Folder which, const std::string& relative) {
  return (fs::path(folder(which)) / relative).string();
}

std::string Files::pathOf(const std::string& address) {
  std::string path = address.substr(0, address.find('?'));
  if (path.starts_with("file://")) path.erase(0, 7);
  return path.starts_with('/') ? path : in(Folder::App, path);
}

std::string Files::urlOf(const std::string& path) { return "file://" + pathOf(path); }

bool Files::isLocal(const std::string& address) {
  return address.starts_with("file://") || address.find("://") == address.npos;
}

bool Files::exists(const std::string& address) {
  std::error_code error;
  return fs::is_regular_file(pathOf(address), error);
}

bool Files::isFolder(const std::string& address) {
  std::error_code error;
  return fs::is_directory(fs::symlink_status(pathOf(address), error));
}

std::optional<std::string> Files::read(const std::string& address) {
  if (!exists(address)) return std::nullopt;
  std::ifstream file(pathOf(address), std::ios::binary);
  if (!file) return std::nullopt;
  std::ostringstream bytes;
  bytes << file.rdbuf();
  return std::move(bytes).str();
}

bool Files::write(const std::string& name, std::string_view bytes, Access access) {
  const std::string path = in(Folder::Storage, name);
  makeStorage();
  std::error_code error;
  fs::create_directories(fs::path(path).parent_path(), error);
  const std::string beside = path + ".new";
  const int mode = access == Access::PlayerOnly ? 0600 : 0644;
  const int file = ::open(beside.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_NOFOLLOW, mode);
  if (file < 0) {
    if (error) errno = error.value();  // the folder's
    return failed("write", path);
  }
  bool good = ::fchmod(file, static_cast<mode_t>(mode)) == 0;
  while (good && !bytes.empty()) {
    const ssize_t written = ::write(file, bytes.data(), bytes.size());
    good = written > 0;
    if (good) bytes.remove_prefix(static_cast<std::size_t>(written));
  }
  good = ::fsync(file) == 0 && good;
  good = ::close(file) == 0 && good;
  if (good && ::rename(beside.c_str(), path.c_str()) == 0) return true;
  ::unlink(beside.c_str());
  return failed("write", path);
}

bool Files::remove(const std::string& path) {
  if (path.empty()) return false;
  const fs::path target = real(in(Folder::Storage, path));
  for (const std::string& folder : folders()) {
    std::error_code error;
    const bool holdsIt =
        isInside(real(folder), target) || isInside(fs::weakly_canonical(folder, error), target);
    if (holdsIt) return failed("delete", path);
  }
  std::error_code error;
  fs::remove_all(target, error);
  return !error;
}

std::vector<std::string> Files::list(const std::string& path) {
  std::vector<std::string> names;
  std::error_code error;
  for (fs::directory_iterator entry(pathOf(path), error), end; !error && entry != end;
       entry.increment(error)) {
    names.push_back(entry->path().filename().string());
  }
  std::ranges::sort(names);
  return names;
}

std::uint64_t Files::freeSpace() {
  makeStorage();
  std::error_code error;
  const fs::space_info space = fs::space(folder(Folder::Storage), error);
  return error ? 0 : space.available;
}
