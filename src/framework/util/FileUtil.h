// Local files for whoever keeps some of its own. A plain name means the player's copy in the
// storage folder, or else the packaged file.
#pragma once

#include <optional>
#include <string>
#include <vector>

struct Xml;

class FileUtil {
 public:
  static const std::string& applicationRoot();
  static std::string getFile(const std::string& path, const std::string& prefixPath = {});

  static std::optional<std::string> readFile(const std::string& path);
  static bool writeFile(const std::string& path, const std::string& content = {});
  static bool writeFile(const std::string& path, const Xml& content);
  static bool deleteFile(const std::string& path);  // or a folder, always with all that is in it

  // Every file below a folder whose extension is in the text. Of the alternative folders only the
  // chosen one is entered.
  static std::vector<std::string> scanDictionary(const std::string& path,
                                                 const std::string& extensions = {},
                                                 const std::vector<std::string>& alternatives = {},
                                                 const std::string& chosen = {});

  static std::string readBytesFromXML(const Xml& xml);
};
