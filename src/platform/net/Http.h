// Loads by address: http, https or a local file. Each load ends with exactly one result, never
// inside the call that started it; ending its scope, or the returned activity, cancels it.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/core/Clock.h"

struct HttpResult {
  enum class Outcome {
    Done,
    Missing,      // the server says so, or there is no such file
    Unreachable,  // no connection, or it broke off or fell silent
    Refused       // any other answer, or an address that is none
  };
  Outcome outcome = Outcome::Refused;
  int status = 0;
  std::string body, contentType;

  explicit operator bool() const { return outcome == Outcome::Done; }
  // Nobody was asked: the address is none, or it leads where it may not.
  bool isBlocked() const { return outcome == Outcome::Refused && status < 400; }
};

// How many bytes an answer from the web may have.
namespace MostBytes {
inline constexpr std::size_t TEXT = 4u << 20, PICTURE = 16u << 20, PACKET = 32u << 20;
}

struct HttpRequest {
  std::string url;  // goes out exactly as it is
  std::vector<std::string> headers = {};
  bool onlyProbe = false;    // asks whether it is there, without the body
  bool staysOnHost = false;  // follows no redirect to another host
  bool isOutside = false;    // the address comes from a server: it never opens a local file
  bool isPrivate = false;    // its query is in no log line
  std::size_t mostBytes = MostBytes::TEXT;
  Time connectLimit = 8s;
  Time silenceLimit = 20s;
  std::function<void(double part)> progress = {};  // from 0 to 1, where the size is known
};

class Http {
 public:
  using Done = std::function<void(const HttpResult&)>;

  static Ptr<Activity> get(Scope& scope, HttpRequest request, Done done);

  // Whether an address may be opened at all when it comes from outside.
  static bool isWebAddress(const std::string& url);
};

// Many loads, at most 20 at once.
class HttpBatch : public Owner {
 public:
  struct Item {
    HttpRequest request;
    std::function<bool(const HttpResult&)> take;  // whether it is good; called as each one ends
  };
  enum class OnFailure { Stop, Skip };

  HttpBatch(std::vector<Item> items, OnFailure onFailure, std::function<void(double part)> progress,
            std::function<void(bool whole)> done);
  void start();

 private:
  void next();
  void ended(std::size_t index, const HttpResult& result);
  void tellProgress();

  std::vector<Item> items_;
  std::vector<double> parts_;
  OnFailure onFailure_;
  std::function<void(double)> progress_;
  std::function<void(bool)> done_;
  std::size_t started_ = 0, ended_ = 0;
  bool whole_ = true;
};
