// What the server says, as the data files have it. An answer is a list of messages:
//
//   "CG_GET_HELP_INFO": {"by": "id",
//     "2": [{"GC_GET_HELP_INFO": {"id": "$id", "helps": ["[中文|English]"]}}],
//     "else": []}
//
// Files whose names begin alike, such as shows.json and shows-chat.json, are one table: a feature
// brings its own file, and nobody edits a shared one. Pictures are there as Base64 text.
//
// "$id" stands for the request's field, "@bags/1" for what the player's role holds there, and
// "{web}" for the address of the server's web side.
#pragma once

#include <nlohmann/json.hpp>
#include <string>

using Json = nlohmann::json;

class Script {
 public:
  // Throws when a file can't be read.
  explicit Script(const std::string& folder);

  // A table by the first word of its files' names, such as "role".
  const Json& table(const std::string& name) const { return tables_.at(name); }

  // The messages that answer a request; none when nobody has written them.
  const Json* answer(const std::string& request, const Json& asked) const;

  static Json fill(const Json& form, const Json& asked, const Json& role);
  // What a player has written, so that no part of it is taken for one of these.
  static Json asWritten(const Json& value);
  // Leaves one language of every text.
  static Json inLanguage(const Json& value, std::string_view language, const std::string& web);

 private:
  Json tables_;
};
