// Loads from the web, in the plugin "transfers": the library behind it needs some thirty others,
// which would hold up the first picture.
#pragma once

#include "platform/net/Http.h"

// A load under way. All of it happens on the network's thread.
struct Transfer {
  HttpRequest request;
  std::string url;  // where the last redirect led

  virtual ~Transfer() = default;
  virtual bool isWanted() const = 0;
  virtual bool mayFollow(const std::string& next) const = 0;
  virtual void tellProgress(double part) = 0;
  virtual void finish(HttpResult result) = 0;  // once
};

class Transfers {
 public:
  virtual ~Transfers() = default;
  virtual void add(Ptr<Transfer> transfer) = 0;  // from any thread
};

using OpenTransfers = Transfers*();
