#include "BookCodec.h"

#include <cstring>
#include <nlohmann/json.hpp>
#include <stdexcept>

using nlohmann::json;

namespace {

int widthOf(const std::string& type) {
  constexpr std::pair<const char*, int> WIDTHS[] = {{"i8", 1}, {"i16", 2}, {"i32", 4}, {"long", 8}};
  for (const auto& [name, width] : WIDTHS) {
    if (type == name) return width;
  }
  return 0;
}

class Encoder {
 public:
  explicit Encoder(const Book& book) : book_(book) {}

  void write(const std::vector<BookField>& fields, const json& values) {
    for (const BookField& field : fields) {
      const bool known = values.is_object() && values.contains(field.name);
      const json value = known ? values[field.name] : json();
      if (!field.isList) {
        write(field.type, value);
        continue;
      }
      number(value.is_array() ? value.size() : 0, 2);
      if (!value.is_array()) continue;
      for (const json& item : value) write(field.type, item);
    }
  }
  const std::string& bytes() const { return bytes_; }

 private:
  void number(std::uint64_t value, int width) {
    for (int shift = width * 8 - 8; shift >= 0; shift -= 8)
      bytes_ += static_cast<char>(value >> shift);
  }

  void write(const std::string& type, const json& value) {
    if (const int width = widthOf(type)) return number(integer(value), width);
    if (type == "float") {
      const float real = value.is_number() ? value.get<float>() : 0;
      std::uint32_t bits = 0;
      std::memcpy(&bits, &real, sizeof bits);
      return number(bits, 4);
    }
    if (type != "utf") return write(book_.record(type)->fields, value);
    const std::string text = value.is_string() ? value.get<std::string>()
                             : value.is_null() ? ""
                                               : value.dump();
    number(text.size(), 2);
    bytes_ += text;
  }

  static std::uint64_t integer(const json& value) {
    if (value.is_boolean()) return value.get<bool>();
    if (value.is_string()) return std::strtoull(value.get<std::string>().c_str(), nullptr, 10);
    return value.is_number() ? static_cast<std::uint64_t>(value.get<std::int64_t>()) : 0;
  }

  const Book& book_;
  std::string bytes_;
};

class Decoder {
 public:
  Decoder(const Book& book, std::string_view bytes) : book_(book), bytes_(bytes) {}

  json read(const std::vector<BookField>& fields) {
    json values = json::object();
    for (const BookField& field : fields) {
      if (!field.isList) {
        values[field.name] = read(field.type);
        continue;
      }
      json& list = values[field.name] = json::array();
      for (int count = static_cast<std::int16_t>(number(2)); count > 0; --count)
        list.push_back(read(field.type));
    }
    return values;
  }

 private:
  std::string_view take(std::size_t size) {
    if (bytes_.size() < size) throw std::runtime_error("the body is too short");
    const std::string_view taken = bytes_.substr(0, size);
    bytes_.remove_prefix(size);
    return taken;
  }

  std::uint64_t number(int width) {
    std::uint64_t value = 0;
    for (const char byte : take(width)) value = value << 8 | static_cast<std::uint8_t>(byte);
    return value;
  }

  json read(const std::string& type) {
    if (type == "i8") return static_cast<std::int8_t>(number(1));
    if (type == "i16") return static_cast<std::int16_t>(number(2));
    if (type == "i32") return static_cast<std::int32_t>(number(4));
    if (type == "long") return std::to_string(number(8));
    if (type == "utf") return std::string(take(number(2)));
    if (type != "float") return read(book_.record(type)->fields);
    const auto bits = static_cast<std::uint32_t>(number(4));
    float real = 0;
    std::memcpy(&real, &bits, sizeof real);
    return real;
  }

  const Book& book_;
  std::string_view bytes_;
};

}  // namespace

std::string encodeMessage(const Book& book, const BookMessage& message, const json& fields) {
  Encoder encoder(book);
  encoder.write(message.fields, fields);
  return encoder.bytes();
}

json decodeMessage(const Book& book, const BookMessage& message, std::string_view body) {
  return Decoder(book, body).read(message.fields);
}
