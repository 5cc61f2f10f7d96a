// Many pictures in one sheet, by their names.
#pragma once

#include <map>
#include <string_view>

#include "platform/display/Texture.h"

// Upper and lower case are alike in the order of names, not in looking one up.
struct TextOrder {
  bool operator()(const std::string& one, const std::string& other) const;
};

class Atlas : public Owner {
 public:
  explicit Atlas(Ptr<Sheet> sheet) : sheet_(std::move(sheet)) {}

  // Takes the `SubTexture` entries of an atlas description. Sizes are known at once, whether the
  // pixels are there or not. False when the description can't be read.
  bool read(std::string_view xml, float scale = 1);
  void add(const std::string& name, const Rect& pixels, float scale = 1, const Rect& frame = {},
           float slice = 0);

  Ptr<const Texture> texture(
      const std::string& name) const;  // none, and a log line, when it lacks it
  bool has(const std::string& name) const { return textures_.contains(name); }
  std::vector<Ptr<const Texture>> textures(
      const std::string& prefix = {}) const;  // in the names' order
  std::vector<std::string> names(const std::string& prefix = {}) const;

  const Ptr<Sheet>& sheet() const { return sheet_; }
  void release() { sheet_->release(); }
  void load(std::function<void(bool loaded)> done = nullptr) { sheet_->load(std::move(done)); }

 private:
  Ptr<Sheet> sheet_;
  std::map<std::string, Ptr<const Texture>> textures_;
};
