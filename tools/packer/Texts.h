// The edition's texts and settings in one language.
#pragma once

#include <string>

// Makes the locale file from the table of texts, and copies settings; in those, "[中文|English]"
// says a text in both languages.
void writeTexts(const std::string& media, const std::string& output, const std::string& language);

// Whether a language is written with the Chinese texts, or with the English ones.
bool readsChinese(const std::string& language);
