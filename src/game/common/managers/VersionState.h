// What updates have brought and what they still lack, as it is noted beside the downloads.
#pragma once

#include <map>
#include <string>
#include <unordered_set>
#include <vector>

struct VersionState {
  std::string folder;
  std::string libraryVersion = "0";
  int updatedNumber = 0;
  double progress = 0;
  std::vector<std::string> downloading = {};
  std::unordered_set<std::string> queued = {};         // the same ones, to find them quickly
  std::map<std::string, std::string> downloaded = {};  // with their checksums

  static VersionState read(const std::string& folder);  // a fresh one if there is none to read
  void write() const;

  void queue(const std::string& path);
  void unqueue(const std::string& path);
  std::string fileOf(const std::string& path) const;
  void makeWay(const std::string& path);  // a folder may stand where a file comes, or the reverse

  // A path from outside must stay below the folder of downloads, and in its list.
  static bool isSafe(const std::string& path);
};
