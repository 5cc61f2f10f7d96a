// Loads packets of single pictures and animations, each once, however many show it.
#pragma once

#include <deque>
#include <map>
#include <set>

#include "framework/resource/TexturePacket.h"

// A packet lives as long as somebody holds it, and a little longer: what leaves the screen often
// comes back.
class PacketManager : public Owner {
 public:
  using Complete = TexturePacket::Complete;

  // Inside the call when the packet is here already. An empty packet when it can't be had; the next
  // request then tries again.
  void loadResource(Scope& scope, const std::string& url, Complete onComplete);
  void loadResources(Scope& scope, const std::vector<std::string>& urls,
                     std::function<void()> onComplete);
  Ptr<TexturePacket> getPacket(const std::string& url) const;

 private:
  using Waiting = Callback<const Ptr<TexturePacket>&>;

  void next();
  void arrived(const std::string& url, const Ptr<TexturePacket>& packet);
  void age();

  std::map<std::string, Ptr<TexturePacket>> packets_;
  std::set<std::string> idle_;  // nobody held them the last time
  std::map<std::string, std::vector<std::weak_ptr<Waiting>>> waiting_;
  std::deque<std::string> queue_;
  Ptr<Activity> aging_;
  int running_ = 0;
};
