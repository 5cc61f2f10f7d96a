// The sheets of cards, their skills and their places, in one language.
#pragma once

#include <string>

void writeCards(const std::string& tables, const std::string& output, const std::string& language);
