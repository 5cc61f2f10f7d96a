// Shows a texture, or the picture at an address, as large as it is or as it was told to be.
#pragma once

#include "platform/control/Control.h"
#include "platform/display/Picture.h"

inline constexpr Event<> LOADED{"loaded"};
inline constexpr Event<> LOAD_FAILED{"loadFailed"};

class ImageLoader : public Control {
 public:
  // The load starts at the next layout, so that of several addresses only the last one loads. A
  // late answer never replaces a newer source.
  void setSource(Ptr<const Texture> texture);
  void setSource(const std::string& url);  // empty: none
  const std::string& url() const { return url_; }
  bool isLoaded() const { return picture_->texture() != nullptr; }
  const Ptr<const Texture>& texture() const { return picture_->texture(); }

 protected:
  using Loaded = std::function<void(Ptr<const Texture>)>;

  void initialize() override;
  Point arrange(Point wish) override;
  void commit();  // starts the load now

  // Between these two it shows and loads nothing, but keeps its address.
  void giveBack();
  void fetchAgain();

  virtual void load(Scope& scope, const std::string& url, Loaded loaded);  // none when it fails
  virtual void textureChanged() {}

 private:
  void show(Ptr<const Texture> texture);

  Ptr<Picture> picture_;
  std::string url_;
  Scope loading_;
  bool committed_ = true, gaveBack_ = false;
};
