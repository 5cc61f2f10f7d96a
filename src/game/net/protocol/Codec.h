// What the sources made from the pages share.
#pragma once

#include "game/net/protocol/Wire.h"
#include "platform/core/Report.h"

inline void nobodyTakes(const std::string& message) {
  report(Severity::Debug, "Protocol", "nobody takes " + message + " yet");
}

template <typename Body>
bool readBody(std::string_view bytes, Body& body) {
  Reader in(bytes);
  if constexpr (!std::is_empty_v<Body>) read(in, body);
  return !in.isShort();
}

template <typename Body>
bool takeBody(std::string_view bytes) {
  Body body;
  if (!readBody(bytes, body)) return false;
  take(body);
  return true;
}

template <typename Body>
bool copyBody(std::string_view bytes, std::string& again) {
  Body body;
  if (!readBody(bytes, body)) return false;
  Writer out;
  if constexpr (!std::is_empty_v<Body>) write(out, body);
  again = out.bytes();
  return true;
}
