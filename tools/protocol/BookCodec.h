// Messages as JSON: for the local server, its console and tests. Keys are the fields' names; what
// is missing is 0 or empty, a 64-bit id is a number or a decimal text.
#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>

#include "Book.h"

std::string encodeMessage(const Book& book, const BookMessage& message,
                          const nlohmann::json& fields);

// Throws when the body is too short.
nlohmann::json decodeMessage(const Book& book, const BookMessage& message, std::string_view body);
