// Parts of the game that lie beside it in files of their own, because they need large libraries
// that few moments use.
#pragma once

#include <string>

class Plugin {
 public:
  // A function of the plugin; none when that can't be loaded. It stays loaded from then on.
  template <typename Function>
  static Function* find(const std::string& plugin, const char* name) {
    return reinterpret_cast<Function*>(symbol(plugin, name));
  }
  static std::string folder();  // where the program lies

 private:
  static void* symbol(const std::string& plugin, const char* name);
};
