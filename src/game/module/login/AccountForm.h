// Rows to type an account into, each with a mark that tells whether it will do.
#pragma once

#include "platform/display/Container.h"
#include "platform/text/TextInput.h"

class Picture;

class AccountForm : public Container {
 public:
  enum class Shows { Text, Dots };
  struct Row {
    Ptr<TextInput> input;
    Ptr<Picture> flag;

    const std::string& text() const { return input->text(); }
    std::string trimmedText() const;
    void mark(bool good) const;
  };

  Row addRow(const std::string& labelKey, Shows shows = Shows::Text);

  // The first thing that is wrong is said, marked, and left for the player to mend.
  struct Check {
    bool wrong;
    std::string bubble;
    const Row* row;
  };
  static bool passes(std::initializer_list<Check> checks, bool takesFocus = true);

 private:
  float next_ = 0;
};

std::string loginText(const std::string& key);                      // "login.KEY.@text"
void refuse(const std::string& text);                               // a bubble for what can't go on
bool fits(const std::string& text, const std::string& patternKey);  // by the service list's pattern
