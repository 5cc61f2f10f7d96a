// Rows to type an account into, each with a mark that tells whether it will do.
#pragma once

#include "platform/display/Container.h"
#include "platform/text/TextInput.h"

class Button;
class Picture;

class AccountForm : public Container {
 public:
  enum class Marks { Shown, None };
  explicit AccountForm(Marks marks = Marks::Shown) : marks_(marks) {}

  enum class Shows { Text, Dots, Password };  // the last one can be read
  struct Row {
    Ptr<TextInput> input;
    Ptr<Picture> flag;  // none without marks

    const std::string& text() const { return input->text(); }
    std::string trimmedText() const;
    void mark(bool good) const;
    void clear() const;
  };

  Row addRow(const std::string& labelKey, Shows shows = Shows::Text);
  static Ptr<TextInput> field(Shows shows, Align align = Align::Left);

  void setButton(const Ptr<Button>& button);  // which Enter presses, once all rows are there
  void focusFirst();                          // as its dialog opens
  bool isBlank() const;                       // the player has typed nothing yet

  // The first thing that is wrong is said, marked, and left for the player to mend.
  struct Check {
    bool wrong;
    std::string bubble;
    const Row* row;
  };
  enum class Focus { ToRow, Stays };
  bool passes(std::initializer_list<Check> checks, Focus focus = Focus::ToRow) const;

 private:
  std::vector<Ptr<TextInput>> editable() const;

  Marks marks_;
  float next_ = 0;
  std::vector<Ptr<TextInput>> fields_;
};

std::string loginText(const std::string& key);                      // "login.KEY.@text"
bool fits(const std::string& text, const std::string& patternKey);  // by the service list's pattern

// A bubble for what can't go on, over a dialog or the whole screen.
void refuse(const std::string& text, Node* over = nullptr);
