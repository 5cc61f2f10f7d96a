// A view with pictures of its own, which are loaded before it opens.
#pragma once

#include "game/component/window/Window.h"

class Picture;
class Texture;
class TextureResource;

class TextureWindow : public Window {
 public:
  enum class Memory { Kept, GivenBack };  // when the last view that uses the pack closes

  ~TextureWindow() override;

  // Tells whether the pictures are there.
  void loadTexture(Scope& scope, std::function<void(bool loaded)> onComplete);
  void letGo() override;
  bool isLoaded() const;
  bool hasLoadingState() const { return hasLoadingState_; }

  static Ptr<const Texture> findInOpenViews(const std::string& textureName);

  // By the name of the pack in the edition's configuration. Views that give the same id share it;
  // without an id it is the view's own. A page of a group has the group's.
  void setTextures(const std::string& pack, const std::string& id = {},
                   Memory memory = Memory::Kept);
  void setTextures(std::vector<std::string> files, const std::string& id = {},
                   Memory memory = Memory::Kept);
  void setHasLoadingState(bool has) { hasLoadingState_ = has; }

 protected:
  virtual bool canOpenWith(const TextureResource& pack) const;  // or whether it has to try again

  // As everywhere, but from the view's own pack if that has it.
  Ptr<Picture> image(const std::string& textureName, Point size = {}, const Rect& grid = {}) const;

  // The tutorial can point at it.
  void addCloseButton(const std::string& textureName, Point position);

  Ptr<TextureResource> resource;

 private:
  std::string packID() const;
  void loaded(Scope& scope, const std::function<void(bool)>& onComplete);
  void report(const char* step) const;

  std::vector<std::string> files_;
  std::string id_;
  Memory memory_ = Memory::Kept;
  bool hasLoadingState_ = true;
};
