/*
 * Turns lines of movement and a set of pictures into the markup of one animation. motion() first
 * reads the lines into moves, a frame count and a rate, then writes the frames twice, for "L" and
 * its mirror "R", with placed() working out where a part stands at that moment. Last it lists the
 * parts that have pictures.
 */
#include "Motion.h"

#include <array>
#include <cctype>
#include <cmath>
#include <map>
#include <sstream>
#include <stdexcept>

#include "Album.h"
#include "platform/data/Xml.h"

namespace {

struct Move {
  std::string part;
  // The order is fixed by placed(), which unpacks the five values by position.
  std::array<double, 5> from{}, to{};  // x, y, size, turn, opacity
};

std::string text(double value) {
  std::ostringstream out;
  out.precision(4);
  out << value;
  return out.str();
}

// Halfway through a move from x 0 to 40 and turn 0 to 90, side 1 gives x 20 and rotation 45, side
// -1 gives -20 and -45. Only y, scaleY and alpha ignore the side.
Xml placed(const Move& move, double progress, int side) {
  std::array<double, 5> at{};
  for (std::size_t i = 0; i < at.size(); ++i) at[i] = std::lerp(move.from[i], move.to[i], progress);
  const auto& [x, y, size, turn, opacity] = at;
  const std::string skew = text(side * turn * M_PI / 180);
  return {"Part",
          {},
          {{"id", move.part},
           {"x", text(side * x)},
           {"y", text(y)},
           {"scaleX", text(side * size)},
           {"scaleY", text(size)},
           {"skewX", skew},
           {"skewY", skew},
           {"rotation", text(side * turn)},
           {"alpha", text(opacity)}},
          {}};
}

}  // namespace

std::string motion(const std::string& id, const std::vector<std::string>& lines,
                   const std::vector<Sprite>& pictures) {
  int count = 12, rate = 12;
  std::vector<Move> moves;
  for (const auto& line : lines) {
    std::istringstream words(line);
    Move move;
    words >> move.part;
    // A leading digit marks the line of frame count and rate, so a part's name can't begin with
    // one.
    if (std::isdigit(static_cast<unsigned char>(move.part[0]))) {
      count = std::stoi(move.part);
      words >> rate;
      continue;
    }
    for (auto* end : {&move.from, &move.to})
      for (double& value : *end) words >> value;
    // A part needs its name and ten numbers; an empty line throws too.
    if (!words) throw std::runtime_error("no movement: " + line);
    moves.push_back(move);
  }
  Xml animations{"Animations", {}, {}, {}}, parts{"Parts", {}, {}, {}};
  for (const auto& [name, side] : {std::pair{"L", 1}, {"R", -1}}) {
    Xml animation{"Animation",
                  {},
                  {{"name", name},
                   {"frameCount", std::to_string(count)},
                   {"frameRate", std::to_string(rate)}},
                  {}};
    for (int i = 0; i < count; ++i) {
      Xml frame{"Frame", {}, {{"index", std::to_string(i)}}, {}};
      // Divided by one less than the count, so that the last frame lands on the final values; a
      // single frame divides by 1 and shows the first.
      for (const Move& move : moves)
        frame.children.push_back(placed(move, i / std::max(1., count - 1.), side));
      animation.children.push_back(std::move(frame));
    }
    animations.children.push_back(std::move(animation));
  }
  std::map<std::string, std::vector<const Sprite*>>
      frames;  // several pictures of a part are a movie
  // The part's name need only be a beginning: "flame" takes flame00 and flame01. A part without
  // pictures gets no entry, so front() below has something to return.
  for (const Move& move : moves)
    for (const Sprite& s : pictures)
      if (s.drawing.name.starts_with(move.part)) frames[move.part].push_back(&s);
  for (const auto& [part, all] : frames) {
    const Drawing& first = all.front()->drawing;
    parts.children.push_back({"Part",
                              {},
                              {{"id", part},
                               {"textureName", part},
                               {"type", all.size() > 1 ? "movie" : "image"},
                               {"pivotX", text(std::round(first.width / 2))},
                               {"pivotY", text(std::round(first.height / 2))},
                               {"frameRate", "12"}},
                              {}});
  }
  return Xml{"AnimationQuene", {}, {{"id", id}, {"partMode", "1"}}, {animations, parts}}.markup();
}
