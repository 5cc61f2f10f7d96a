// Gives a test its own app, storage and home folders.
#pragma once

#include <array>
#include <filesystem>
#include <string>

#include "platform/files/Files.h"

class TemporaryFolders {
 public:
  TemporaryFolders() {
    std::string name = std::filesystem::temp_directory_path() / "warlords-XXXXXX";
    root_ = mkdtemp(name.data());
    for (const Folder folder : {Folder::App, Folder::Storage, Folder::Home}) {
      before_[static_cast<int>(folder)] = Files::folder(folder);
      const std::string path = root_ + "/" + std::to_string(static_cast<int>(folder));
      std::filesystem::create_directories(path);
      Files::setFolder(folder, path);
    }
  }
  TemporaryFolders(const TemporaryFolders&) = delete;
  TemporaryFolders& operator=(const TemporaryFolders&) = delete;
  ~TemporaryFolders() {
    for (const Folder folder : {Folder::App, Folder::Storage, Folder::Home}) {
      Files::setFolder(folder, before_[static_cast<int>(folder)]);
    }
    std::filesystem::remove_all(root_);
  }

 private:
  std::string root_;
  std::array<std::string, 3> before_;
};
