// The protocol's pages: a server module each, a message or record on every line.
//
//   record AimInfoData { i32 id, i8 getPrize, list<utf> rewards, utf extraInfo }
//   10613 GC_AIM_LEVEL(list<AimInfoData> aims, utf extraInfo) => event(aims)
//   11494 GC_ACHIEVEMENT_EXTRA_BOX_SHOW(list<i32> boxes) => opens WINDOW_MEDAL_BOX above
//   1215 CG_MAINCITY_INFO                                        a name that nobody uses yet
#pragma once

#include <map>
#include <string>
#include <unordered_map>
#include <vector>

struct BookField {
  std::string type;  // i8, i16, i32, float, utf, long or a record's name
  std::string name;
  bool isList = false;
};

struct BookRecord {
  std::string name;
  std::vector<BookField> fields;
  bool isWritten = false;  // a class of the game stands over the generated fields
};

// What becomes of a server message.
enum class Taken { Nothing, Event, Handler, Window };

struct BookMessage {
  int id = 0;
  std::string name;
  bool hasBody = false;  // else it is only a name
  std::vector<BookField> fields;
  Taken taken = Taken::Nothing;
  std::vector<std::string> told;  // the fields that its event carries
  std::string event;              // its name; none without one
  std::string window;             // that it opens with all it says
  bool isAbove = false;           // over the window that is open, which closes otherwise
  bool isWhole = false;           // handed over as a struct, not field by field

  bool isEventWhole() const { return isWhole && told.empty(); }

  bool isRequest() const { return name.starts_with("CG_"); }
};

struct BookPage {
  std::string name;  // such as "Aim"
  std::vector<BookRecord> records;
  std::vector<BookMessage> messages;
};

class Book {
 public:
  // Throws with file and line where a page can't be read.
  static Book read(const std::string& folder);

  Book(Book&&) = default;

  const std::vector<BookPage>& pages() const { return pages_; }
  const BookRecord* record(const std::string& name) const;  // or null, as all of these
  const BookPage* pageOf(const std::string& record) const;
  const BookMessage* message(int id) const;
  const BookMessage* message(const std::string& name) const;

 private:
  explicit Book(std::vector<BookPage> pages);

  std::vector<BookPage> pages_;
  std::unordered_map<std::string, const BookRecord*> records_;
  std::unordered_map<std::string, const BookMessage*> messages_;
  std::unordered_map<int, const BookMessage*> byId_;
};
