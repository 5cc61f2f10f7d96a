// Settings that are loaded when their model is first used, saved as the game goes to the background
// or ends, and loaded again as it returns.
#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>

#include "framework/model/Model.h"

class ModelStoreable : public Model {
 public:
  explicit ModelStoreable(std::string path) : path_(std::move(path)) {}

  const std::string& path() const { return path_; }
  virtual void load(const nlohmann::json& data) = 0;
  virtual void save(nlohmann::json& data) const = 0;  // what it doesn't write stays

  void dispose();  // it is neither saved nor loaded any more

 private:
  std::string path_;
};
