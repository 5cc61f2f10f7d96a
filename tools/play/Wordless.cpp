#include "Wordless.h"

#include "../packer/AlbumText.h"
#include "game/component/GButton.h"
#include "game/component/tip/ButtonHint.h"
#include "platform/display/Stage.h"

namespace {

using Names = std::set<std::string>;

Names picturesWithWords() {
  Names names;
  for (const AlbumFile& file : readAlbums("art/albums")) {
    for (const AlbumLine& line : file.lines) {
      if (line.text.find('|') != std::string::npos) names.insert(line.name());
    }
  }
  return names;
}

bool hasWords(const Node& node) {
  if (!node.visible()) return false;
  if (const auto* label = dynamic_cast<const Label*>(&node)) return !label->text().empty();
  const auto* container = dynamic_cast<const Container*>(&node);
  return container && std::ranges::any_of(container->children(),
                                          [](const auto& child) { return hasWords(*child); });
}

// Rows, check boxes and scroll bars explain themselves.
void collect(const Node& node, const Names& worded, Names& found) {
  if (!node.visible()) return;
  if (const auto* button = dynamic_cast<const GButton*>(&node)) {
    const std::string picture = ButtonHint::pictureOf(*button);
    if (!hasWords(node) && !worded.contains(picture) && ButtonHint::of(*button).empty()) {
      found.insert(picture);
    }
  } else if (const auto* container = dynamic_cast<const Container*>(&node)) {
    for (const auto& child : container->children()) collect(*child, worded, found);
  }
}

}  // namespace

std::set<std::string> wordlessButtons() {
  static const Names WORDED = picturesWithWords();
  Names found;
  collect(Stage::game(), WORDED, found);
  return found;
}
