// Bytes as plain letters.
#pragma once

#include <string>

std::string base64(const std::string& bytes);
std::string hexadecimal(const unsigned char* bytes, std::size_t size);
