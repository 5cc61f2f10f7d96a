/*
 * Writes message bodies by walking the book's fields in order, with some values at their limits
 * and the others drawn from samples. learn gathers the samples by type and name and should come
 * before body, since a field without any gets just a small number from 0 to 3. body seeds the
 * generator and settles how many fields are to be wild; the write methods then append to out_,
 * going into records recursively. The same seed and samples give the same bytes.
 */
#include "Extremes.h"

#include <algorithm>

namespace {

constexpr std::size_t REMEMBERED = 100, LONG_LIST = 200, LARGE = 20'000;

std::string nameOf(const BookField& field) { return field.type + " " + field.name; }

}  // namespace

void Extremes::learn(const std::vector<BookField>& fields, const nlohmann::json& said) {
  for (const BookField& field : fields) {
    const BookRecord* record = book_.record(field.type);
    const nlohmann::json& value = said.at(field.name);
    for (const nlohmann::json& each : field.isList ? value : nlohmann::json::array({value})) {
      if (record) {
        learn(record->fields, each);
      } else if (auto& known = said_[nameOf(field)]; known.size() < REMEMBERED) {
        if (!std::ranges::count(known, each)) known.push_back(each);
      }
    }
  }
}

std::string Extremes::body(const BookMessage& message, unsigned seed) {
  chance_.seed(seed);
  fields_ = 1 + count(message.fields);
  // The odds of each draw are wild_ in fields_: with 20 fields counted, 1 in 21 for about half of
  // the seeds. If the last choice is picked, everything is wild.
  wild_ = oneOf({1, 1, 1, 2, 4, fields_});
  out_ = {};
  write(message.fields);
  return out_.bytes();
}

int Extremes::count(const std::vector<BookField>& fields) const {
  int sum = 0;
  for (const BookField& field : fields) {
    const BookRecord* record = book_.record(field.type);
    // A list adds one for its length; its elements count once, however many are written.
    sum += field.isList + (record ? count(record->fields) : 1);
  }
  return sum;
}

void Extremes::write(const std::vector<BookField>& fields) {
  for (const BookField& field : fields) {
    if (!field.isList) {
      write(field);
      continue;
    }
    // Lists within lists multiply, 200 times 200 being 40,000, so long ones begin only below 2,000
    // bytes.
    const bool hasRoom = out_.bytes().size() < LARGE / 10;
    const std::size_t count = !isWild() ? static_cast<std::size_t>(1 + draw(3))
                              : hasRoom ? oneOf({std::size_t{0}, LONG_LIST})
                                        : 0;
    out_.count(count);
    for (std::size_t i = 0; i < count; ++i) write(field);
  }
}

void Extremes::write(const BookField& field) {
  if (field.type == "i8") return out_.i8(static_cast<std::int32_t>(number(field, 8)));
  if (field.type == "i16") return out_.i16(static_cast<std::int32_t>(number(field, 16)));
  if (field.type == "i32") return out_.i32(static_cast<std::int32_t>(number(field, 32)));
  if (field.type == "float") return out_.real(static_cast<double>(number(field, 32)));
  if (field.type == "utf") return out_.utf(text(field));
  if (const BookRecord* record = book_.record(field.type)) return write(record->fields);
  const auto id = static_cast<std::uint64_t>(number(field, 64));
  out_.id({static_cast<std::uint32_t>(id >> 32), static_cast<std::uint32_t>(id)});
}

const nlohmann::json* Extremes::known(const BookField& field) {
  const auto found = said_.find(nameOf(field));
  if (found == said_.end()) return nullptr;
  return &found->second[static_cast<std::size_t>(draw(static_cast<int>(found->second.size())))];
}

std::int64_t Extremes::number(const BookField& field, int bits) {
  // For 8 bits the shift by 57 leaves 127, and -127 - 1 is the smallest, -128.
  const std::int64_t largest = static_cast<std::int64_t>(~std::uint64_t{} >> (65 - bits));
  if (isWild()) return oneOf<std::int64_t>({0, -1, -largest - 1, largest});
  const nlohmann::json* value = known(field);
  if (!value) return draw(4);
  return value->is_string() ? std::stoll(value->get<std::string>()) : value->get<std::int64_t>();
}

std::string Extremes::text(const BookField& field) {
  static const std::string WILD[] = {
      "",
      std::string(30, 'W'),
      "<b><font color='#ff0000'>&lt;</b><a href='event:jump|2|1105'>",
      "\xff\xfe\xe4\xbd",
      "-1,,2147483648|;:{\"a\":[",
      "%s{0}",
      "三日之内，城中\u00ad粮草\u200b必尽\v将军\f何不\u0085出战|"
      "退兵\U0001f3fb\U0001f3fb\U0001f3fb"};
  static const std::string LONG(3000, 'W');
  if (isWild()) {
    const auto& text = WILD[draw(std::size(WILD))];
    // The 30 letters become 3,000 as long as the body has less than 20,000 bytes.
    return text == WILD[1] && out_.bytes().size() < LARGE ? LONG : text;
  }
  const nlohmann::json* value = known(field);
  return value ? value->get<std::string>() : std::to_string(draw(4));
}
