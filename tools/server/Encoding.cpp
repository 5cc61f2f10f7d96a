#include "Encoding.h"

#include <openssl/evp.h>

#include "platform/data/Utf8.h"

std::string base64(const std::string& bytes) {
  std::string made((bytes.size() + 2) / 3 * 4 + 1, '\0');
  made.resize(static_cast<std::size_t>(EVP_EncodeBlock(
      reinterpret_cast<unsigned char*>(made.data()),
      reinterpret_cast<const unsigned char*>(bytes.data()), static_cast<int>(bytes.size()))));
  return made;
}

std::string hexadecimal(const unsigned char* bytes, std::size_t size) {
  std::string text;
  for (std::size_t i = 0; i < size; ++i) {
    text += "0123456789abcdef"[bytes[i] >> 4];
    text += "0123456789abcdef"[bytes[i] & 15];
  }
  return text;
}

std::string inSmallLetters(std::string text) {
  for (char& letter : text)
    if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
  return text;
}

nlohmann::json readable(const nlohmann::json& value) {
  if (value.is_string()) return validUtf8(value.get_ref<const std::string&>());
  if (!value.is_structured()) return value;
  nlohmann::json text = value.is_array() ? nlohmann::json::array() : nlohmann::json::object();
  for (const auto& [key, part] : value.items())
    value.is_array() ? text.push_back(readable(part)) : void(text[validUtf8(key)] = readable(part));
  return text;
}
