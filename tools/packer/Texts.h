// The edition's texts and settings in one language.
#pragma once

#include <map>
#include <string>

struct Words {
  std::string zh, en, file;
};

// By key. One such as "login.tipPW@zh_TW" takes the other's place in that language alone.
using TextTable = std::map<std::string, Words>;

// Each feature has a table of its own in the folder; a key that stands twice is an error.
TextTable readTexts(const std::string& folder);

// Makes the locale file from the tables of texts, and copies settings; in those, "[中文|English]"
// says a text in both languages.
void writeTexts(const std::string& media, const std::string& output, const std::string& language);
