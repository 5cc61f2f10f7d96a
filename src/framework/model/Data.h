// A tolerant look at JSON from outside: no key, a wrong type or a broken text gives the default.
//
//   Data::parse(extraInfo).integer("tenCost", 1)
#pragma once

#include <cstdint>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <vector>

class Data {
 public:
  Data() = default;
  explicit Data(const nlohmann::json& json);
  static Data parse(const std::string& text);  // what lies more than 64 levels deep is no data

  bool has(const std::string& key) const;
  Data operator[](const std::string& key) const;
  std::string text(const std::string& key, const std::string& otherwise = {}) const;
  double real(const std::string& key, double otherwise = 0) const;
  int integer(const std::string& key, int otherwise = 0) const;
  bool flag(const std::string& key, bool otherwise = false) const;
  std::vector<Data> list(const std::string& key) const { return (*this)[key].list(); }

  std::string text() const;
  double real() const;
  std::uint64_t whole() const;  // all 64 bits of an id or a sum, which real() would round
  bool flag() const;
  std::vector<Data> list() const;  // a single one may stand for itself

  bool isNothing() const { return !json_; }
  bool isObject() const;
  bool isList() const;

 private:
  explicit Data(std::shared_ptr<const nlohmann::json> json) : json_(std::move(json)) {}
  Data part(const nlohmann::json& json) const { return Data({json_, &json}); }

  std::shared_ptr<const nlohmann::json> json_;  // its parts keep the whole
};
