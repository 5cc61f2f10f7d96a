// A file of the edition made from drawings: an atlas of many, or one picture.
#pragma once

#include <string>
#include <vector>

#include "Drawing.h"

struct Sprite {
  Drawing drawing;
  std::string album;  // that has its line
  int width = 0, height = 0, x = 0, y = 0;
  struct {
    int x = 0, y = 0, width = 0, height = 0;
  } frame;                       // the whole picture, where its margins were cut off
  std::vector<unsigned> pixels;  // premultiplied
  const Sprite* twin = nullptr;  // lies where this one does
};

class Album {
 public:
  explicit Album(double scale) : scale_(scale) {}  // pixels for each layout unit

  // `replacements`: a folder of finished PNG files.
  void add(Drawing drawing, const std::string& album = {}, const std::string& replacements = {});
  const std::vector<Sprite>& sprites() const { return sprites_; }

  // `more` stands beside the atlas in the configuration: fonts, animations.
  void write(const std::string& file, const std::string& name, const std::string& more = {});
  // A bitmap font of pictures named "char_" and the character's number.
  void writeFont(const std::string& file, const std::string& face, double size);
  void take(const Sprite& sprite) { sprites_.push_back(sprite); }
  void writeSheet(const std::string& file);  // to look at

 private:
  static void trim(Sprite& sprite);
  void findTwins();
  void arrange(int limit);
  int heightAt(int width);  // arranges them in that width
  std::vector<unsigned> joined() const;

  double scale_;
  std::vector<Sprite> sprites_;
  int width_ = 0, height_ = 0;
};

std::string png(const std::vector<unsigned>& premultiplied, int width, int height);
void writeFile(const std::string& file, const std::string& bytes);
