/*
 * Opens shared libraries that lie beside the program and looks up functions in them by name, with
 * one table of handles for the whole process.
 */
#include "platform/device/Plugin.h"

#include <dlfcn.h>

#include <filesystem>
#include <map>

#include "platform/core/Report.h"

std::string Plugin::folder() {
  std::error_code error;
  return std::filesystem::read_symlink("/proc/self/exe", error).parent_path();
}

void* Plugin::symbol(const std::string& plugin, const char* name) {
  static auto& loaded = *new std::map<std::string, void*>;
  // A failed load leaves its null handle in the table, so it is neither tried nor reported again.
  const auto [known, isNew] = loaded.try_emplace(plugin);
  if (isNew) {
    const std::string file = folder() + "/lib" + plugin + ".so";
    known->second = dlopen(file.c_str(), RTLD_NOW | RTLD_LOCAL);
    if (!known->second) report(Severity::Error, "Plugin", dlerror());
  }
  return known->second ? dlsym(known->second, name) : nullptr;
}
