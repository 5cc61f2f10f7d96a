// The six pieces of music. How to read them: score.h.
#include "score.h"

namespace sound {

namespace {

// A run over the zither's strings that leads into the next section
constexpr std::string_view sweep = ".:7 | . . . [1, 2, 3, 5, 6, 1 2 3 5 6 1' 2']",
                           shortSweep = ".:3 | . . . [1, 2, 3, 5, 6, 1 2 3 5 6 1' 2']";

// Majestic and calm, like an anthem heard across water
Piece login() {
  constexpr std::string_view
      theme =
          "1 - 5 - | 6 5 3 - | 2 - 3/ 5 | 2 - - - | 1 - 5 - | 6 1' 2'/ - | 5 3 2 [3 2] | 1 - - -",
      chords = "1 | 4 1 | 2 | 5 | 1 | 4 5 | 1 5 | 1",
      bridge = "6 - 1' 6 | 5 - 3 - | 6 - 5 3 | 2 - 3 5",
      high = "1 - 5^ - | 6 1' 2'^ - | 5 3 2 [3 2] | 1^ - - -", waves = "a c d e f e d c";
  return {"login",
          60,
          62,
          2.8,
          {{"1 | 1 5",
            {{"zither", "1,! 5, 1 2 3 5 1' - | . . . . [5, 6, 1 2 3 5 6 1'] - - -", 0.6},
             {"pad", "h", 0.35},
             {"gong", "x | .", 0.55},
             {"big drum", "x . . . | x . x o", 0.4}}},
           {chords,
            {{"deep flute", theme, 0.72},
             {"zither", waves, 0.4, -1},
             {"pad", "h", 0.32},
             {"bass", "a", 0.5, -1},
             {"chime", "5 . . . | .:3", 0.35, 2},
             {"zither", shortSweep, 0.24}}},
           {"4 | 1 | 6 | 5",
            {{"fiddle", bridge, 0.68},
             {"zither", waves, 0.42, -1},
             {"pad", "h", 0.4},
             {"bass", "a", 0.55, -1},
             {"bell", "a . . .", 0.4, 1},
             {"big drum", "x . . . | . | x . . . | x . x [o x x X]", 0.45},
             {"zither", shortSweep, 0.34}}},
           {"1 | 4 5 | 1 5 | 1",
            {{"flute", high, 0.7, 1},
             {"fiddle", high, 0.6},
             {"zither", "[a c d e] [f e d c]", 0.46, -1},
             {"pad", "h", 0.5},
             {"bass", "a", 0.6, -1},
             {"bell", "a . . .", 0.45, 1},
             {"gong", "x | .:3", 0.5},
             {"big drum", "X . . x", 0.45}}},
           {"1 | 1",
            {{"zither", "5 3 2 1 6, 5, 1, - | [1, 5, 3 1'] - - - 6, 5, 2, -", 0.5},
             {"pad", "h", 0.32},
             {"chime", ". | . 5 . .", 0.3, 1}}}}};
}

// Warm, at a walking pace
Piece city() {
  constexpr std::string_view
      theme =
          "3 - - 5 6 - 5 - | 3 - 2 1 2 - - - | 3/ - - 5 6 - 1' - | 5 - - - - - - - |"
          "6 - - 1' 5 - 3 - | 2 - 3 5 3 - 2 - | 1 - 2 3 2 - 6, - | 1 - - - - - - -",
      plucked =
          "3 - - 5 6 - 5 [6 5] | 3 - 2 1 2~ - - - | 3/ - - 5 6 - 1' - | 5 - - - [5, 1] [2 3] 5 - |"
          "6 - - 1' 5 - 3/ - | 2 - 3 5 3 - 2 - | 1 - 2 3 2 - 6, - | 1 - 5, - 1 - - -",
      second =
          "1' - - - 5 - - - | 6 - - - 5 - 6 - | 5 - - - 6 - - - | 2' - - - 1' - 2' - |"
          "1' - - - 5 - - - | 6 - - - 5 - 6 - | 1' - - - 2' - - - | 1' - - - - - - -",
      blown =
          "3^ - - 5 6 - 5 3 | 3 - 2 1 2^ - - - | 3 - - 5 6^ - 1' [2' 1'] | 5^ - - - - - 3 5 |"
          "6^ - - 1' 5 - 3 - | 2 - 3 5 3^ - 2 - | 1 - 2 3 2 - 6, - | 1^ - - - - - - -",
      chords = "1 | 6 5 | 1 4 | 5 | 4 1 | 2 | 6 5 | 1",
      call =
          "1' - - 2' 6 - 1' - | 5 - 6 5 3 - - - | .:2 | 1' - - 2' 3' - 2' - | 1' - 6 1' 5 - - - | "
          ".:2",
      answer = ".:2 | 2 - - 3 5 - 6 - | 3 - 2 3 1 - - - | .:2 | 6 - 5 3 2 - 3 5 | 2~ - - - - - - -",
      bridgeChords = "4 | 1 | 5 | 6 | 4 6 | 4 1 | 2 | 5", walk = "a . c . a . c .",
      ripples = "a c d e f e d c";
  return {"city",
          92,
          62,
          1.8,
          {{chords,
            {{"zither", plucked, 0.75},
             {"bass", walk, 0.5, -1},
             {"lute", ". . b c . . c b", 0.32},
             {"woodblock", ". . x . . . x .", 0.3}}},
           {chords,
            {{"flute", blown, 0.62, 1},
             {"zither", ripples, 0.36, -1},
             {"bass", walk, 0.55, -1},
             {"pad", "h", 0.32},
             {"lute", ". . b . . . c .", 0.35},
             {"woodblock", ". . x . . . x o", 0.32},
             {"drum", "x . . . o . . .", 0.3},
             {"zither", sweep, 0.28}}},
           {bridgeChords,
            {{"flute", call, 0.65, 1},
             {"zither", answer, 0.85},
             {"fiddle", answer, 0.5},
             {"lute", "a c d c e c d c", 0.3},
             {"bass", walk, 0.55, -1},
             {"pad", "h", 0.38},
             {"drum", "x . . o . . x .", 0.32},
             {"zither", sweep, 0.32}}},
           {chords,
            {{"flute", theme, 0.66, 1},
             {"fiddle", second, 0.55},
             {"zither", "a c d e f e d c :7 | a c d e f - - -", 0.4, -1},
             {"bass", "a . c . a . c . :7 | a - - - . . . .", 0.55, -1},
             {"pad", "h:7 | h - . .", 0.4},
             {"chime", "5 . . . | .:3", 0.35, 2},
             {"woodblock", ". . x . . . x o :7 | .", 0.32},
             {"drum", "x . . . o . . . :7 | x . . .", 0.32}}},
           {"6 | 4 | 1 | 5 | 6 | 4 | 2 | 5",  // evening: one fiddle over the strings
            {{"fiddle",
              "6 - - - 1' - 6 - | 6 - - 5 6 - 1' - | 5 - - 3 5 - - - | 2/ - - - - - 3 5 |"
              "6 - - 1' 3' - - - | 2' - 1' - 6 - - - | 5 - 6 5 2 - 3 - | 5 - - - - - - -",
              0.6},
             {"zither", ripples, 0.4, -1},
             {"bass", "a - - - c - - -", 0.5, -1},
             {"pad", "h", 0.36},
             {"chime", "5 . . . | .:3", 0.3, 2},
             {"zither", sweep, 0.28}}},
           {"1 | 6 | 4 | 5 | 1 | 6 | 2 5 | 1",  // market: the lute dances, the flute joins in
            {{"lute",
              "5 5 6 5 3 - 5 - | 6 1' 6 5 3 - - - | 1 - 1 2 6, - 1 - | 2 3 2 1 2 - - - |"
              "5 5 6 5 1' - 5 - | 6 1' 2' 1' 6 - - - | 5 6 5 3 2 - 5, - | 1 - - - - - - -",
              0.8},
             {"flute",
              ".:4 | 5 5 6 5 1' - 5 - | 6 1' 2' 1' 6 - - - | 5 6 5 3 2 - 5, - | 1 - - - - - - -",
              0.5, 1},
             {"zither", "a . c d . c d .", 0.36, -1},
             {"bass", walk, 0.55, -1},
             {"pad", "h", 0.26},
             {"woodblock", "x . o . x . o o", 0.3},
             {"shaker", ". . x . . . x .", 0.3},
             {"drum", "x . . . o . . .", 0.28}}}}};
}

// World map: wide, on the road
Piece world() {
  constexpr std::string_view
      theme =
          "6, - - - 3 - - - | 2 - 1 2 3 - - - | 5 - - 3 2 - 1 - | 2 - - - - - - - |"
          "6, - - - 3 - - - | 5 - 6 5 3 - - - | 1 - 2 3 2 - 1 - | 6, - - - - - - -",
      chords = "6 | 5 1 | 1 5 | 5 | 6 | 1 | 4 5 | 6",
      view =
          "1' - - - 5 - - - | 6 - 5 6 3^ - - - | 1' - - - 2' - 1' - | 6 - - - 5^ - - - |"
          "1'^ - - - 5 - - - | 6 - 5 6 3 - - - | 2 - 3 5 6 - 5 - | 3 - - - - - - -",
      viewChords = "1 | 6 | 4 | 5 | 1 | 6 | 2 5 | 3",
      echo = ".:3 | . . . . 5 3 2 3 | .:3 | . . . . 3 2 1 2", road = "a c d c e c d c",
      hooves = "x . . o x . o .";
  return {"world",
          84,
          62,
          2.6,
          {{"6 | 4 | 5 | 6",
            {{"lute", road, 0.5},
             {"pad", "h", 0.4},
             {"drum", hooves, 0.28},
             {"gong", "x | .:3", 0.4},
             {"zither", shortSweep, 0.32}}},
           {chords,
            {{"deep flute", theme, 0.74, 1},
             {"lute", road, 0.36},
             {"zither", echo, 0.6},
             {"bass", "a - - - - - c -", 0.55, -1},
             {"pad", "h", 0.36},
             {"drum", hooves, 0.3},
             {"zither", sweep, 0.34}}},
           {viewChords,
            {{"flute", view, 0.68, 1},
             {"horn", view, 0.6},
             {"zither", "[a c d e] [f e d c] [a c d e] [f e d c]", 0.34, -1},
             {"bass", "a - - - a - c -", 0.6, -1},
             {"pad", "h", 0.5},
             {"big drum", "x . . . . . x . | x . . . x . o o", 0.4},
             {"drum", hooves, 0.35},
             {"cymbal", "o | .:3", 0.4}}},
           {chords,
            {{"fiddle", theme, 0.72, 1},
             {"deep flute", theme, 0.5},
             {"lute", "a c d c e c d c :7 | a c d c e - - -", 0.38},
             {"zither", ".:3 | . . . . 5 3 2 3 | .:4", 0.6},
             {"bass", "a - - - - - c - :7 | a - - - . . . .", 0.55, -1},
             {"pad", "h:7 | h - . .", 0.42},
             {"drum", "x . . o x . o . :7 | x . . .", 0.28}}}}};
}

// Drums, urgent
Piece battle() {
  constexpr std::string_view
      theme =
          "6 - - 5 6 - 1' - | 6 - 5 3 5 - - - | 3 - - 2 3 - 5 - | 3 - 2 1 2 - - - |"
          "6 - - 5 6 - 1' - | 2' - 1' 2' 3' - - - | 2' - 1' 6 1' - 5 - | 6 - - - - - - -",
      chords = "6 | 4 1 | 6 | 1 5 | 6 | 5 6 | 5 | 6",
      call =
          "3' - - - 2' 1' 6 - | 1' - - - - - . . | .:2 | 2' - - - 1' 6 5 - | 6 - - - - - . . | .:2",
      answer =
          ".:2 | 6 6 1' 6 5 5 6 5 | 3 5 3 2 3 - . . | .:2 | 2 2 3 2 1 1 2 1 | 6, 1 2 3 5 6 1' 2'",
      callChords = "6 | 4 | 6 | 1 | 5 | 6 | 5 | 6", run = "a a d a a d a c",
      pulse = "a . a a . a a .", war = "X . . x . . X . | X . . x . x X x",
      roll = "X o o x o o x o x o x o x x o o",
      replies = "X . . . . . . . | . . . . X . X . | X x . x X x . x | X . X . X X X X";
  return {"battle",
          138,
          62,
          1.5,
          {{"6 | 6 | 6 | 5",
            {{"lute", "6,~ - - - - - - - | 1~ - - - 2~ - 3~ - | a a d a a d a c | a a d a a d a c",
              0.65},
             {"big drum", "X . . x . . X . | X . . x . . X . | X . x . X . x . | X x X x X X X X",
              0.75},
             {"drum", "x o o x o o x o :3 | x o x o x x x x", 0.45},
             {"cymbal", "x | .:2 | . . . . . . . x", 0.5}}},
           {chords,
            {{"fiddle", theme, 0.75},
             {"lute", run, 0.5, -1},
             {"bass", pulse, 0.6, -1},
             {"big drum", war, 0.75},
             {"drum", roll, 0.5},
             {"cymbal", "x | .:7", 0.4}}},
           {chords,
            {{"horn", theme, 0.8},
             {"flute", theme, 0.56, 1},
             {"lute", run, 0.5, -1},
             {"bass", pulse, 0.65, -1},
             {"pad", "h", 0.5},
             {"big drum", war, 0.85},
             {"drum", roll, 0.55},
             {"cymbal", "x | .:3", 0.5}}},
           {callChords,
            {{"horn", call, 0.85},
             {"lute", answer, 0.85},
             {"zither", answer, 0.6},
             {"bass", pulse, 0.6, -1},
             {"pad", "h", 0.35},
             {"big drum", replies, 0.8},
             {"small gong", ".:2 | x . . . x . . . | x . . . . . . .", 0.4},
             {"rim", "x . x . x . x x", 0.35}}},
           {chords,
            {{"fiddle", theme, 0.78},
             {"horn", theme, 0.75},
             {"flute", theme, 0.6, 1},
             {"lute", run, 0.52, -1},
             {"bass", pulse, 0.65, -1},
             {"pad", "h", 0.55},
             {"big drum", war, 0.9},
             {"drum", roll, 0.58},
             {"cymbal", "x | .:3", 0.55}}},
           {"6 | 6 | 4 | 5 | 6 | 1 | 5 | 6",  // ambush: low and waiting
            {{"fiddle",
              "6, - - - 3 - - - | 2 - 1 - 6, - - - | 1 - - - 2 - 1 - | 2 - - - - - - - |"
              "3 - - - 6 - - - | 5 - 6 5 3 - - - | 2 - 3 - 5 - 2 - | 3 - - - - - - -",
              0.7},
             {"lute", "a . a d . a c .", 0.45, -1},
             {"bass", "a - - - a - c -", 0.6, -1},
             {"pad", "h", 0.42},
             {"rim", "x . o x . o x .", 0.35},
             {"big drum", "X . . . . . . . | . . . . . x . x | X . . . . . . . | . . . x . x x X",
              0.6}}},
           {"4 | 5 | 6 | 6 | 4 | 5 | 3 | 6",  // charge: everybody runs
            {{"lute",
              "6 6 1' 6 1' - 6 - | 2' 2' 1' 6 5 - 6 - | 3' 3' 2' 1' 6 - 1' - | 6 5 3 5 6 - - - |"
              "6 6 1' 6 1' - 2' - | 2' 2' 3' 2' 5 - 6 - | 3' 2' 1' 6 5 3 5 - | 6 - - - 6 1' 2' 3'",
              0.8},
             {"flute",
              "1' - - - 6 - - - | 2' - - - 5 - - - | 3' - - - 1' - - - | 6 - - - - - - - |"
              "1' - - - 6 - - - | 2' - - - 5 - - - | 5 - - - 3 - 5 - | 6 - - - - - - -",
              0.5, 1},
             {"bass", pulse, 0.65, -1},
             {"pad", "h", 0.4},
             {"drum", roll, 0.55},
             {"big drum", war, 0.8},
             {"cymbal", "x | .:3", 0.45}}},
           {"6 | 5 | 6 | 5",
            {{"lute", "6 6 1' 6 5 5 6 5 | 3 3 5 3 2 2 3 5 | 6~ - - - - - - - | 5, 6, 1 2 3 5 6 1'",
              0.8},
             {"horn", ".:2 | 6 - - - - - - - | 5 - - - - - - -", 0.75},
             {"bass", pulse, 0.6, -1},
             {"cymbal", ".:2 | x | .", 0.5},
             {"drum", ".:2 | x o o x o o x o | x o x o x x x x", 0.5},
             {"big drum", "X . X . X . X . | X x X x X X X X | X . . x . . X . | X . X . X X X X",
              0.8}}}}};
}

// Campaign: a march into adventure
Piece campaign() {
  constexpr std::string_view
      theme =
          "1 - - 1 5 - 6 5 | 3 - - 5 2 - - - | 1 - - 1 5 - 6 1' | 2' - - - 1' - 6 - |"
          "6 - - 6 1' - 6 5 | 3 - - 5 6 - - - | 5 - 3 - 2 - 3 2 | 1 - - - - - - -",
      second =
          "3 - - - 5 - - - | 5 - - - 2 - 3 - | 3 - - - 5 - - - | 5 - - - 6 - 5 - |"
          "1' - - - 6 - - - | 5 - - - 3 - - - | 3 - - - 5 - - - | 5 - - - - - - -",
      chords = "1 | 1 5 | 1 | 5 | 4 | 1 6 | 1 5 | 1",
      danger =
          "6 - - 5 3 - 5 - | 6 - - - - - - - | 1' - - 6 5 - 6 - | 3 - - - - - - - |"
          "2 - - 3 5 - 3 - | 6 - - 5 1' - - - | 2' - 1' 6 5 - 6 1' | 2' - - - - - - -",
      dangerChords = "6 | 4 | 4 | 1 | 5 | 4 | 2 | 5",
      echo = ". | . . . . 2 3 5 6 | .:5 | . . 5, 6, 1 2 3 5",
      march = "X . x x X . x . | X . x x X x x x", run = "a . c a d . c .",
      steps = "a . . a c . a .";
  return {
      "campaign",
      112,
      62,
      1.8,
      {{"1 | 5 | 4 | 5",
        {{"horn", "1 - - 1 5 - - - | 2 - - 2 5 - - - | 1' - - 6 1' - - - | 2' - - - - - - -", 0.75},
         {"pad", "h", 0.4},
         {"drum", march, 0.4},
         {"big drum", "X . . . X . . .", 0.45},
         {"zither", shortSweep, 0.36}}},
       {chords,
        {{"lute", theme, 0.85},
         {"zither", run, 0.42, -1},
         {"zither", echo, 0.5, 1},
         {"bass", steps, 0.55, -1},
         {"drum", march, 0.33},
         {"pad", "h", 0.3}}},
       {chords,
        {{"flute", theme, 0.66, 1},
         {"horn", theme, 0.65},
         {"zither", run, 0.45, -1},
         {"bass", steps, 0.6, -1},
         {"pad", "h", 0.4},
         {"drum", march, 0.4},
         {"big drum", "X . . . X . . .", 0.45}}},
       {dangerChords,
        {{"fiddle", danger, 0.78},
         {"lute", "a c d c a c d c", 0.42},
         {"bass", "a - - - - - a c", 0.6, -1},
         {"pad", "h", 0.46},
         {"big drum", "x . . x . . x .", 0.45},
         {"shaker", "x o x o x o x o", 0.4},
         {"zither", sweep, 0.36}}},
       {chords,
        {{"horn", theme, 0.8},
         {"flute", theme, 0.66, 1},
         {"fiddle", second, 0.6},
         {"zither", run, 0.45, -1},
         {"bass", steps, 0.6, -1},
         {"pad", "h", 0.5},
         {"drum", "X . x x X . x . | X . x x X x x x", 0.42},
         {"big drum", "X . . . X . . . | X . . . X . X .", 0.5},
         {"cymbal", "x | .:7", 0.5}}},
       {"6 | 4 | 1 | 5 | 4 | 1 | 2 | 5",  // the night before: a watchman's flute
        {{"deep flute",
          "3 - - - 5 - 6 - | 1' - - - 6 - - - | 5 - - 3 5 - 6 5 | 2 - - - - - - - |"
          "6 - - - 1' - 6 - | 5 - 3 - 1 - - - | 2 - 3 5 6 - 5 - | 2 - - - 5 - - -",
          0.72, 1},
         {"zither", "a c d e f e d c", 0.4, -1},
         {"bass", "a - - - - - c -", 0.55, -1},
         {"pad", "h", 0.4},
         {"rim", "x . . . x . o .", 0.28},
         {"chime", "5 . . . | .:3", 0.3, 2}}},
       {"1 | 5 | 6 | 4 | 1 | 5 | 4 5 | 1",  // the assault: horns call from wall to wall
        {{"horn",
          "5 - 5 5 1' - 5 - | 6 - 5 - 2 - - - | 6 - 6 6 1' - 6 - | 1' - 6 - 1' - - - |"
          "5 - 5 5 1' - 3' - | 2' - 1' - 2' - - - | 1' - 6 - 2' - 5 - | 1' - - - 5 - 6 5",
          0.75},
         {"lute", run, 0.5, -1},
         {"zither", ". | . . . . 5 6 1' 2'", 0.5},
         {"bass", steps, 0.6, -1},
         {"pad", "h", 0.42},
         {"drum", march, 0.4},
         {"big drum", "X . . x X . . .", 0.5},
         {"cymbal", "x | .:3", 0.4}}}}};
}

// Light and rural
Piece farmland() {
  constexpr std::string_view
      theme =
          "5 5 3 5 6 - 5 - | 1' 6 5 3 5 - - - | 3 3 2 3 5 - 3 - | 2 3 2 1 2 - - - |"
          "5 5 3 5 6 - 5 - | 1' 2' 1' 6 1' - - - | 6 5 3 5 2 - 3 - | 1 - 1 - 1 - . .",
      blown =
          "5 5 3 5 6^ - 5 - | 1' 6 5 3 5^ - - - | 3 3 2 3 5^ - 3 - | 2 3 2 1 2^ - - - |"
          "5 5 3 5 6^ - 5 - | 1' 2' 1' 6 1'^ - - - | 6 5 3 5 2 - 3^ - | 1 - 1 - 1 - . .",
      chords = "1 | 4 1 | 6 | 5 | 1 | 4 | 4 5 | 1",
      call =
          "6^ - 1' - 6 5 3 - | 5^ - - - - - . . | .:2 | 6^ - 1' - 2' 1' 6 - | 5 - 6 - 3^ - . . | "
          ".:2",
      answer =
          ".:2 | 2 - 3 - 5 3 2 - | 3~ - - - - - . . | .:2 | 2 3 5 3 2 1 6, 1 | 2 - - - . . . .",
      callChords = "4 | 1 | 5 | 6 | 4 | 1 | 2 | 5", hop = "a . . . c . . .",
      skip = ". . d . . . e d", strum = "a . c d . c d .";
  return {
      "farmland",
      104,
      62,
      1.5,
      {{chords,
        {{"zither", theme, 0.75},
         {"bass", hop, 0.5, -1},
         {"lute", skip, 0.3, -1},
         {"woodblock", "x . o . x . o o", 0.28}}},
       {chords,
        {{"flute", blown, 0.62, 1},
         {"zither", strum, 0.38, -1},
         {"bass", hop, 0.55, -1},
         {"woodblock", "x . o . x . o o", 0.32},
         {"shaker", ". . x . . . x .", 0.35}}},
       {callChords,
        {{"flute", call, 0.64, 1},
         {"lute", answer, 0.8},
         {"zither", strum, 0.36, -1},
         {"bass", hop, 0.5, -1},
         {"pad", "h", 0.28},
         {"rim", ". . x . . . x .", 0.25}}},
       {chords,
        {{"flute", blown, 0.66, 1},
         {"lute", theme, 0.45},
         {"fiddle",
          "5 - - - 3 - - - | 6 - - - 5 - - - | 3 - - - 1 - - - | 2 - - - - - - - | 5 - - - 3 - "
          "- - | 6 - - - - - - - | 6 - - - 2 - - - | 1 - - - - - . .",
          0.36},
         {"zither", strum, 0.4, -1},
         {"bass", hop, 0.55, -1},
         {"pad", "h", 0.26},
         {"woodblock", "x . o . x . o o", 0.32},
         {"chime", "5 . . . | .:3", 0.3, 1}}},
       {"6 | 4 | 1 | 5 | 6 | 4 | 2 | 5",  // rain on the fields
        {{"deep flute",
          "6 - - 5 3 - 5 - | 6 - - - - - 1' 6 | 5 - - 3 1 - 2 3 | 2 - - - - - - - |"
          "3 - - 5 6 - 1' - | 6 - 1' - 6 - - - | 5 - 6 5 2 - 3 - | 5 - - - - - - -",
          0.7, 1},
         {"zither", "d . f e . d f .", 0.36},
         {"bass", "a - - - c - - -", 0.5, -1},
         {"pad", "h", 0.32},
         {"chime", ". 5 . . | .:3", 0.25, 1}}},
       {"1 | 1 | 4 | 5 | 1 | 6 | 2 5 | 1",  // harvest: they dance
        {{"lute",
          "1 1 3 5 6 5 3 - | 5 5 6 5 3 2 1 - | 6 6 1' 6 1' - 6 - | 5 6 5 3 2 - - - |"
          "1 1 3 5 6 5 3 - | 6 6 1' 6 3 - 5 - | 5 3 2 3 2 1 6, 5, | 1 - 1 - 1 2 3 -",
          0.8},
         {"flute", ".:4 | 1 1 3 5 6 5 3 - | 6 6 1' 6 3 - 5 - | 5 3 2 3 2 1 2 - | 1 - - - - - - -",
          0.5, 1},
         {"zither", strum, 0.38, -1},
         {"bass", "a . c . a . c .", 0.55, -1},
         {"pad", "h", 0.26},
         {"drum", "x . . o x . o .", 0.28},
         {"woodblock", "x . o x . o x .", 0.32},
         {"shaker", ". . x . . . x .", 0.35}}}}};
}

}  // namespace

const std::vector<Piece>& pieces() {
  static const std::vector<Piece> all{login(), city(), world(), battle(), campaign(), farmland()};
  return all;
}

}  // namespace sound
