// Files by their paths. A relative path is read from the app's folder, which is never written to,
// and written or deleted in the storage folder.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

enum class Folder { App, Storage, Home };

class Files {
 public:
  static const std::string& folder(Folder folder);
  static void setFolder(Folder folder, const std::string& path);
  static std::string in(Folder folder, const std::string& relative);

  // Paths and local URLs alike. A query, such as "?version=3", is no part of the name.
  static std::string pathOf(const std::string& address);
  static std::string urlOf(const std::string& path);
  static bool isLocal(const std::string& address);

  static bool exists(const std::string& address);
  static bool isFolder(const std::string& address);  // itself, not a link to one
  static std::optional<std::string> read(const std::string& address);

  // Makes folders as needed. The old file stays whole until the new one is. Sets errno.
  enum class Access { Everybody, PlayerOnly };
  static bool write(const std::string& path, std::string_view bytes,
                    Access access = Access::Everybody);

  // With all that is in it, but never through a link, and never a folder that holds the app's own.
  static bool remove(const std::string& path);

  static std::vector<std::string> list(const std::string& path);  // names, sorted
  static std::uint64_t freeSpace();                               // in the storage folder
};
