// Runs what may fail without the others: an error is a line, and the server goes on.
#pragma once

#include <exception>
#include <iostream>

template <typename Act>
void guarded(Act act) {
  try {
    act();
  } catch (const std::exception& error) {
    std::cerr << "error: " << error.what() << std::endl;
  }
}
