// A field of the protocol in C++: how it is declared, read and written.
#pragma once

#include <map>

#include "Book.h"

struct PlainField {
  const char *type, *value, *argument, *codec;
  int size;
};

inline const std::map<std::string, PlainField> PLAIN{
    {"i8", {"std::int32_t", " = 0", "std::int32_t ", "i8", 1}},
    {"i16", {"std::int32_t", " = 0", "std::int32_t ", "i16", 2}},
    {"i32", {"std::int32_t", " = 0", "std::int32_t ", "i32", 4}},
    {"float", {"double", " = 0", "double ", "real", 4}},
    {"utf", {"std::string", "", "const std::string& ", "utf", 2}},
    {"long", {"Long", "", "const Long& ", "id", 8}},
};

class FieldWriter {
 public:
  explicit FieldWriter(const Book& book) : book_(book) {}

 protected:
  static bool isPlain(const BookField& field) { return PLAIN.contains(field.type); }

  std::string type(const BookField& field) const {
    const std::string item = isPlain(field) ? PLAIN.at(field.type).type : field.type;
    if (field.isList) return "List<" + item + ">";
    return isPlain(field) ? item : "Ptr<" + item + ">";
  }
  std::string argument(const BookField& field) const {
    if (isPlain(field) && !field.isList) return PLAIN.at(field.type).argument + field.name;
    return "const " + type(field) + "& " + field.name;
  }
  std::string arguments(const std::vector<BookField>& fields) const {
    std::string text;
    for (const BookField& field : fields) text += (text.empty() ? "" : ", ") + argument(field);
    return text;
  }
  std::string member(const BookField& field) const {
    const bool plain = isPlain(field) && !field.isList;
    return "  " + type(field) + " " + field.name + (plain ? PLAIN.at(field.type).value : "") +
           ";\n";
  }

  int leastSize(const std::vector<BookField>& fields) const {
    int size = 0;
    for (const BookField& field : fields) size += field.isList ? 2 : leastSize(field.type);
    return size;
  }
  int leastSize(const std::string& item) const {
    const auto plain = PLAIN.find(item);
    return plain != PLAIN.end() ? plain->second.size : leastSize(book_.record(item)->fields);
  }

  std::string reading(const BookField& field, const std::string& owner) const {
    const std::string name = owner + field.name;
    const std::string codec = isPlain(field) ? std::string(PLAIN.at(field.type).codec) : "";
    if (field.isList) {
      return "  in.list(" + name + ", " + std::to_string(std::max(1, leastSize(field.type))) +
             ", " + (codec.empty() ? "read" + field.type : "&Reader::" + codec) + ");\n";
    }
    return "  " + name + " = " +
           (codec.empty() ? "read" + field.type + "(in)" : "in." + codec + "()") + ";\n";
  }
  std::string writing(const BookField& field, const std::string& owner) const {
    const std::string name = owner + field.name;
    const auto item = [&](const std::string& value) {
      if (isPlain(field))
        return "out." + std::string(PLAIN.at(field.type).codec) + "(" + value + ");\n";
      return "write(out, *" + value + ");\n";
    };
    if (!field.isList) return "  " + item(name);
    return "  out.count(" + name + ".size());\n  for (const auto& item : " + name + ") " +
           item("item");
  }

  const Book& book_;
};
