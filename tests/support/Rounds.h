// How often a test with random numbers plays: the sanitizers are slow, so a tenth does there.
#pragma once

constexpr int rounds(int count) {
#if __has_feature(address_sanitizer)
  return count / 10;
#else
  return count;
#endif
}
