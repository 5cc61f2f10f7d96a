// Runs what may fail without the others: an error is a line, and the server goes on.
#pragma once

#include <exception>
#include <iostream>
#include <string_view>

template <typename Act>
void guarded(Act act, std::string_view what = "error") {
  try {
    act();
  } catch (const std::exception& error) {
    std::cerr << what << ": " << error.what() << std::endl;
  }
}
