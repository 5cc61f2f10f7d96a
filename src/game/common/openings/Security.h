#pragma once

#include <string>

struct VerificationOpening {
  std::string picture;  // as Base64 text
  int seconds = 0;
};
