#include "Update.h"

#include <filesystem>
#include <set>

#include "Album.h"
#include "platform/data/Text.h"
#include "platform/data/Xml.h"
#include "platform/files/Files.h"

namespace fs = std::filesystem;

void writeUpdate(const std::string& versions, const std::string& update,
                 const std::vector<std::string>& languages) {
  for (const auto& entry : fs::directory_iterator(versions)) {
    writeFile(update + "/version/" + entry.path().filename().string(),
              Files::read(entry.path()).value_or(""));
  }
  for (const auto& language : languages) {
    const std::string folder = update + "/media/" + language + "/atf-h/pc";
    std::set<fs::path> packets;
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
      if (entry.path().extension() == ".atf") packets.insert(entry.path());
    }
    Xml list{"list", {}, {}, {}};
    for (const fs::path& packet : packets) {
      list.children.push_back({"path",
                               {},
                               {{"url", fs::relative(packet, update).string()},
                                {"md5", md5(Files::read(packet).value_or(""))}},
                               {}});
    }
    writeFile(folder + "/Md5List.xml", list.markup());
  }
}
