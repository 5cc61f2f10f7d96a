// Turns the protocol's pages into C++: a header and a source for each, and a table of all messages.
#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <set>
#include <sstream>

#include "FieldWriter.h"

namespace {

class Writer : FieldWriter {
 public:
  using FieldWriter::FieldWriter;

  std::string header(const BookPage& page) const;
  std::string source(const BookPage& page) const;

 private:
  std::set<std::string> needed(const BookPage& page) const;
  std::set<std::string> written(const BookPage& page) const;
  std::string declaration(const BookRecord& record) const;
  std::string codec(const BookRecord& record) const;
  std::string event(const BookMessage& message, const BookPage& page) const;
  std::string body(const BookMessage& message, const BookPage& page) const;
  std::string taking(const BookMessage& message, const BookPage& page) const;
};

// The pages whose records this one uses.
std::set<std::string> Writer::needed(const BookPage& page) const {
  std::set<std::string> pages;
  const auto look = [&](const std::vector<BookField>& fields) {
    for (const BookField& field : fields) {
      const BookPage* owner = isPlain(field) ? nullptr : book_.pageOf(field.type);
      if (owner && owner != &page) pages.insert(owner->name);
    }
  };
  for (const BookRecord& record : page.records) look(record.fields);
  for (const BookMessage& message : page.messages) look(message.fields);
  return pages;
}

// The records of this page whose structs somebody has written by hand.
std::set<std::string> Writer::written(const BookPage& page) const {
  std::set<std::string> names;
  const auto look = [&](const std::vector<BookField>& fields) {
    for (const BookField& field : fields) {
      const BookRecord* record = book_.record(field.type);
      if (record && record->isWritten) names.insert(record->name);
    }
  };
  for (const BookRecord& record : page.records) {
    look(record.fields);
    if (record.isWritten) names.insert(record.name);
  }
  for (const BookMessage& message : page.messages) look(message.fields);
  return names;
}

std::string Writer::declaration(const BookRecord& record) const {
  std::ostringstream out;
  const std::string name = record.name + (record.isWritten ? "Fields" : "");
  out << "\nstruct " << name << " : Model {\n";
  for (const BookField& field : record.fields) out << member(field);
  out << "\n  template <typename Visit>\n  static void fields(Visit visit) {\n";
  for (const BookField& field : record.fields) {
    out << "    visit(\"" << field.name << "\", &" << name << "::" << field.name << ");\n";
  }
  out << "  }\n};\n";
  if (record.isWritten) out << "struct " << record.name << ";\n";
  out << "Ptr<" << record.name << "> read" << record.name << "(Reader& in);\n"
      << "void write(::Writer& out, const " << name << "& record);\n";
  return out.str();
}

std::string Writer::codec(const BookRecord& record) const {
  std::ostringstream out;
  out << "\nPtr<" << record.name << "> read" << record.name << "(Reader& in) {\n"
      << "  auto record = std::make_shared<" << record.name << ">();\n";
  for (const BookField& field : record.fields) out << reading(field, "record->");
  out << "  return record;\n}\nvoid write(::Writer& out, const " << record.name
      << (record.isWritten ? "Fields" : "") << "& record) {\n";
  for (const BookField& field : record.fields) out << writing(field, "record.");
  out << "}\n";
  return out.str();
}

std::string Writer::event(const BookMessage& message, const BookPage& page) const {
  if (message.event.empty()) return {};
  std::string types = message.isEventWhole() ? page.name + "GCMessage::" + message.name : "";
  for (const std::string& told : message.told) {
    const auto field = std::ranges::find(message.fields, told, &BookField::name);
    types += (types.empty() ? "" : ", ") + type(*field);
  }
  return "inline constexpr Event<" + types + "> " + message.event + "{\"ApplicationCMD_" +
         message.event + "\"};\n";
}

std::string Writer::header(const BookPage& page) const {
  std::ostringstream out;
  out << "// Made from its page in src/game/net/protocol.\n#pragma once\n\n"
         "#include \"game/net/protocol/Wire.h\"\n#include \"platform/core/Event.h\"\n";
  for (const std::string& other : needed(page))
    out << "#include \"game/net/protocol/" << other << ".h\"\n";
  for (const BookRecord& record : page.records) out << declaration(record);
  const auto section = [&](const std::string& open, const std::string& close, auto line) {
    std::string body;
    for (const BookMessage& message : page.messages) body += line(message);
    if (!body.empty()) out << "\n" << open << " {\n" << body << close << "\n";
  };
  section("namespace MessageType", "}", [](const BookMessage& message) {
    return "inline constexpr int " + message.name + " = " + std::to_string(message.id) + ";\n";
  });
  section("struct " + page.name + "GCMessage", "};", [&](const BookMessage& message) {
    if (!message.isWhole) return std::string();
    std::string members;
    for (const BookField& field : message.fields) members += "  " + member(field);
    return "  struct " + message.name + " {\n" + members + "  };\n";
  });
  section("struct " + page.name + "CGMessage", "};", [&](const BookMessage& message) {
    if (!message.hasBody || !message.isRequest()) return std::string();
    return "  static bool " + message.name + "(" + arguments(message.fields) + ");\n";
  });
  section("namespace ApplicationCMD", "}",
          [&](const BookMessage& message) { return event(message, page); });
  section("struct " + page.name + "Handler", "};", [&](const BookMessage& message) {
    if (message.taken != Taken::Handler) return std::string();
    return "  static void " + message.name + "(" +
           (message.isWhole ? "const " + page.name + "GCMessage::" + message.name + "& message"
                            : arguments(message.fields)) +
           ");\n";
  });
  return out.str();
}

// A message's body as a struct, which both directions share, and what becomes of it.
std::string Writer::body(const BookMessage& message, const BookPage& page) const {
  std::ostringstream out;
  if (message.isWhole) {
    out << "\nstruct " << message.name << "_Body : " << page.name << "GCMessage::" << message.name
        << " {};\n";
  } else {
    out << "\nstruct " << message.name << "_Body {\n";
    for (const BookField& field : message.fields) out << member(field);
    out << "};\n";
  }
  if (!message.fields.empty()) {
    out << "\nvoid read([[maybe_unused]] Reader& in, [[maybe_unused]] " << message.name
        << "_Body& body) {\n";
    for (const BookField& field : message.fields) out << reading(field, "body.");
    out << "}\nvoid write([[maybe_unused]] ::Writer& out, [[maybe_unused]] const " << message.name
        << "_Body& body) {\n";
    for (const BookField& field : message.fields) out << writing(field, "body.");
    out << "}\n";
  }
  if (!message.isRequest()) out << taking(message, page);
  return out.str();
}

std::string Writer::taking(const BookMessage& message, const BookPage& page) const {
  std::ostringstream out;
  const auto call = [](const std::string& function, const std::vector<std::string>& values) {
    std::string text = "  " + function;
    for (const std::string& value : values)
      text += (text.back() == '(' ? "" : ", ") + ("body." + value);
    return text + ");\n";
  };
  out << "void take([[maybe_unused]] const " << message.name << "_Body& body) {\n";
  if (message.isWhole && message.taken == Taken::Handler) {
    out << "  " << page.name << "Handler::" << message.name << "(body);\n";
  } else if (message.taken == Taken::Handler) {
    std::vector<std::string> names;
    for (const BookField& field : message.fields) names.push_back(field.name);
    out << call(page.name + "Handler::" + message.name + "(", names);
  } else if (message.taken == Taken::Window) {
    const std::string window = "WindowType::" + message.window;
    out << "  if (!WindowManager::hasWindow(" << window << ")) return nobodyTakes(\""
        << message.name << "\");\n  if (isLateAnswer(" << window
        << ")) return;\n  WindowManager::showWindow(" << window << ", " << page.name
        << "GCMessage::" << message.name << "(body)"
        << (message.isAbove ? ", WindowManager::Below::Kept" : "") << ");\n";
  } else if (message.taken == Taken::Event && message.isEventWhole()) {
    out << "  NResponder::dispatch(ApplicationCMD::" << message.event << ", body);\n";
  } else if (message.taken == Taken::Event) {
    out << call("NResponder::dispatch(ApplicationCMD::" + message.event +
                    (message.told.empty() ? "" : ", "),
                {});
    out.seekp(-3, std::ios::end);
    for (const std::string& told : message.told)
      out << (told == message.told[0] ? "" : ", ") << "body." << told;
    out << ");\n";
  }
  out << "}\n";
  return out.str();
}

std::string Writer::source(const BookPage& page) const {
  const bool opensWindows = std::ranges::count(page.messages, Taken::Window, &BookMessage::taken);
  std::ostringstream out;
  out << "#include \"game/net/protocol/" << page.name
      << ".h\"\n\n#include \"framework/bus/NResponder.h\"\n"
      << (opensWindows ? "#include \"game/common/managers/WindowManager.h\"\n"
                         "#include \"game/component/common/LateAnswer.h\"\n"
                         "#include \"game/constant/WindowType.h\"\n"
                       : "")
      << "#include \"game/net/TCPService.h\"\n#include \"game/net/protocol/Codec.h\"\n";
  for (const std::string& name : written(page))
    out << "#include \"game/net/data/" << name << ".h\"\n";
  for (const BookRecord& record : page.records) out << codec(record);
  out << "\nnamespace {\n";
  std::string table;
  for (const BookMessage& known : page.messages) {
    if (!known.hasBody) continue;
    out << body(known, page);
    const std::string type = known.name + "_Body";
    table += "    {" + std::to_string(known.id) + ", \"" + known.name + "\", " +
             (known.isRequest() ? "nullptr" : "takeBody<" + type + ">") + ", copyBody<" + type +
             ">},\n";
  }
  out << "\n}  // namespace\n";
  for (const BookMessage& known : page.messages) {
    if (!known.hasBody || !known.isRequest()) continue;
    out << "\nbool " << page.name << "CGMessage::" << known.name << "(" << arguments(known.fields)
        << ") {\n  ::Writer out;\n";
    for (const BookField& field : known.fields) out << writing(field, "");
    out << "  return TCPService::sendPackage(" << known.id << ", out);\n}\n";
  }
  out << "\nextern const std::vector<MessageInfo> " << page.name
      << "_MESSAGES;\nconst std::vector<MessageInfo> " << page.name << "_MESSAGES{\n"
      << table << "};\n";
  return out.str();
}

std::string table(const Book& book) {
  std::ostringstream out;
  out << "#include \"game/net/protocol/Wire.h\"\n\n";
  for (const BookPage& page : book.pages()) {
    out << "extern const std::vector<MessageInfo> " << page.name << "_MESSAGES;\n";
  }
  out << "\nconst std::vector<const MessageInfo*>& allMessages() {\n  static const auto& all = *[] "
         "{\n"
         "    auto* messages = new std::vector<const MessageInfo*>;\n    for (const auto* page : {";
  for (const BookPage& page : book.pages()) {
    out << (&page == &book.pages()[0] ? "" : ", ") << "&" << page.name << "_MESSAGES";
  }
  out << "}) {\n      for (const MessageInfo& message : *page) messages->push_back(&message);\n    "
         "}\n"
         "    return messages;\n  }();\n  return all;\n}\n";
  return out.str();
}

// An unchanged file keeps its time, so that nothing is compiled again for it.
void save(const std::filesystem::path& path, const std::string& text) {
  std::ifstream present(path);
  std::ostringstream known;
  known << present.rdbuf();
  if (present && known.str() == text) return;
  std::ofstream(path) << text;
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 3) {
    std::cerr << "usage: protocol PAGES OUTPUT\n";
    return 2;
  }
  try {
    const Book book = Book::read(arguments[1]);
    const std::filesystem::path output = arguments[2];
    std::filesystem::create_directories(output);
    const Writer writer(book);
    for (const BookPage& page : book.pages()) {
      save(output / (page.name + ".h"), writer.header(page));
      save(output / (page.name + ".cpp"), writer.source(page));
    }
    save(output / "Messages.cpp", table(book));
  } catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
  }
}
