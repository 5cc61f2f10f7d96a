#include "Book.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <set>
#include <stdexcept>

namespace {

const std::set<std::string> PLAIN{"i8", "i16", "i32", "float", "utf", "long"};

// Reads a line word by word.
class Line {
 public:
  explicit Line(std::string text) : text_(std::move(text)) {
    text_.resize(std::min(text_.find('#'), text_.size()));
  }

  std::string word() {
    skip();
    const std::size_t begin = at_;
    while (at_ < text_.size() && (std::isalnum(text_[at_]) || text_[at_] == '_')) ++at_;
    if (begin == at_) throw std::runtime_error("a name is missing");
    return text_.substr(begin, at_ - begin);
  }
  bool sees(const std::string& sign) {
    skip();
    return text_.compare(at_, sign.size(), sign) == 0;
  }
  bool take(const std::string& sign) {
    if (!sees(sign)) return false;
    at_ += sign.size();
    return true;
  }
  void need(const std::string& sign) {
    if (!take(sign)) throw std::runtime_error("'" + sign + "' is missing");
  }
  bool isOver() {
    skip();
    return at_ == text_.size();
  }

 private:
  void skip() {
    while (at_ < text_.size() && std::isspace(static_cast<unsigned char>(text_[at_]))) ++at_;
  }

  std::string text_;
  std::size_t at_ = 0;
};

std::vector<BookField> fields(Line& line, const std::string& end) {
  std::vector<BookField> fields;
  while (!line.take(end)) {
    if (!fields.empty()) line.need(",");
    BookField field;
    field.type = line.word();
    field.isList = field.type == "list";
    if (field.isList) {
      line.need("<");
      field.type = line.word();
      line.need(">");
    }
    field.name = line.word();
    fields.push_back(field);
  }
  return fields;
}

BookRecord record(Line& line) {
  BookRecord record;
  record.name = line.word();
  record.isWritten = line.take("written");
  line.need("{");
  record.fields = fields(line, "}");
  return record;
}

BookMessage message(Line& line, int id) {
  BookMessage message{.id = id, .name = line.word()};
  message.hasBody = line.take("(");
  if (message.hasBody) message.fields = fields(line, ")");
  if (!message.hasBody || message.isRequest()) return message;
  line.need("=>");
  if (line.take("nothing")) return message;
  if (line.take("opens")) {
    message.taken = Taken::Window;
    message.window = line.word();
    message.isAbove = line.take("above");
    message.isWhole = true;
    return message;
  }
  message.isWhole = line.take("whole");
  message.taken = line.take("handler") ? Taken::Handler : Taken::Event;
  if (message.taken == Taken::Handler && line.isOver()) return message;
  line.need("event");
  message.event = message.name;
  if (!line.isOver() && !line.sees("(")) message.event = line.word();
  if (message.isWhole && !line.sees("(")) return message;
  line.need("(");
  while (!line.take(")")) {
    if (!message.told.empty()) line.need(",");
    message.told.push_back(line.word());
    const auto isTold = [&](const BookField& field) { return field.name == message.told.back(); };
    if (std::ranges::none_of(message.fields, isTold)) {
      throw std::runtime_error("no field " + message.told.back());
    }
  }
  return message;
}

BookPage page(const std::filesystem::path& path) {
  BookPage page{path.stem().string(), {}, {}};
  page.name[0] = static_cast<char>(std::toupper(page.name[0]));
  std::ifstream file(path);
  std::string text;
  for (int number = 1; std::getline(file, text); ++number) {
    try {
      Line line(text);
      if (line.isOver()) continue;
      const std::string first = line.word();
      if (first == "record") {
        page.records.push_back(record(line));
      } else {
        page.messages.push_back(message(line, std::stoi(first)));
      }
      if (!line.isOver()) throw std::runtime_error("there is more than is understood");
    } catch (const std::exception& error) {
      throw std::runtime_error(path.string() + ":" + std::to_string(number) + ": " + error.what());
    }
  }
  return page;
}

template <typename Known, typename Key>
auto findIn(const Known& known, const Key& key) {
  const auto found = known.find(key);
  return found == known.end() ? nullptr : found->second;
}

}  // namespace

Book Book::read(const std::string& folder) {
  std::vector<BookPage> pages;
  for (const auto& entry : std::filesystem::directory_iterator(folder)) {
    if (entry.path().extension() == ".txt") pages.push_back(page(entry.path()));
  }
  std::ranges::sort(pages, {}, &BookPage::name);
  return Book(std::move(pages));
}

Book::Book(std::vector<BookPage> pages) : pages_(std::move(pages)) {
  const auto twice = [](const std::string& name) {
    throw std::runtime_error(name + " stands twice");
  };
  for (const BookPage& page : pages_) {
    for (const BookRecord& record : page.records) {
      if (!records_.emplace(record.name, &record).second) twice(record.name);
    }
    for (const BookMessage& message : page.messages) {
      if (!messages_.emplace(message.name, &message).second) twice(message.name);
      if (!byId_.emplace(message.id, &message).second)
        throw std::runtime_error(message.name + ": id is taken");
    }
  }
  const auto check = [this](const std::string& owner, const std::vector<BookField>& fields) {
    for (const BookField& field : fields) {
      if (!PLAIN.contains(field.type) && !record(field.type))
        throw std::runtime_error(owner + ": no record " + field.type);
    }
  };
  for (const auto& [name, record] : records_) check(name, record->fields);
  for (const auto& [name, message] : messages_) check(name, message->fields);
}

const BookRecord* Book::record(const std::string& name) const { return findIn(records_, name); }
const BookMessage* Book::message(int id) const { return findIn(byId_, id); }
const BookMessage* Book::message(const std::string& name) const { return findIn(messages_, name); }

const BookPage* Book::pageOf(const std::string& record) const {
  for (const BookPage& page : pages_) {
    if (std::ranges::count(page.records, record, &BookRecord::name)) return &page;
  }
  return nullptr;
}
