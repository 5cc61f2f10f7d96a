// Bytes as plain letters, and letters that were only bytes.
#pragma once

#include <nlohmann/json.hpp>
#include <string>

std::string base64(const std::string& bytes);
std::string hexadecimal(const unsigned char* bytes, std::size_t size);
std::string inSmallLetters(std::string text);  // plain ones

// What comes from outside may hold any bytes. Afterwards it is text wherever it goes.
nlohmann::json readable(const nlohmann::json& value);
