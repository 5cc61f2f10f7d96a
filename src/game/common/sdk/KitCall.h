// What a channel does at some moment: mostly it calls one function of a vendor's kit, with values
// that are looked up at that time.
//
//   .pay = calls("com.uplus.ane", "uplus_function_pay", {Told::user, Told::orderID}, Pass::List)
#pragma once

#include <functional>
#include <string>
#include <type_traits>
#include <vector>

#include "platform/device/Kits.h"

struct Occasion {
  std::string road;                            // of a login, where the channel has several
  std::string orderID, amount, name, product;  // of a payment
  bool isCard = false;                         // the player chose to pay with one
  std::string urlType, url;                    // of a page
};

using Act = std::function<bool(const Occasion&)>;  // whether anybody was asked

class KitValue {
 public:
  KitValue(const char* text) : KitValue(std::string(text)) {}
  KitValue(std::string text) : KitValue([=](const Occasion&) { return text; }) {}
  KitValue(int number) : KitValue([=](const Occasion&) { return number; }) {}
  KitValue(bool flag) : KitValue([=](const Occasion&) { return flag; }) {}
  template <std::invocable<const Occasion&> Look>
  KitValue(Look look) : look_(std::move(look)) {}

  Kits::Json at(const Occasion& occasion) const { return look_(occasion); }

 private:
  std::function<Kits::Json(const Occasion&)> look_;
};
using KitValues = std::vector<KitValue>;

enum class Pass {
  Each,    // one by one
  List,    // a single list, even an empty one
  Joined,  // a single text in which "|" follows each value; nothing when there are none
};

bool callKit(const std::string& kit, const std::string& function, const KitValues& values = {},
             Pass pass = Pass::Each, const Occasion& occasion = {});

Act calls(std::string kit, std::string function, KitValues values = {}, Pass pass = Pass::Each);
Act steps(std::vector<Act> acts);
inline bool nothing(const Occasion&) { return false; }

// What kits are told of the game and its player.
namespace Told {
using Json = Kits::Json;

Json gameID(const Occasion&);
Json appVersion(const Occasion&);
Json fValue(const Occasion&);
Json userID(const Occasion&);  // of the game's account
Json user(const Occasion&);    // as the channel knows him; empty before he has signed in
Json roleID(const Occasion&);
Json roleName(const Occasion&);
Json plainName(const Occasion&);  // to be joined with other values: nothing in it parts them
Json level(const Occasion&);
Json vipLevel(const Occasion&);
Json serverID(const Occasion&);    // as the service list numbers it
Json serverCode(const Occasion&);  // as the channels do
Json orderID(const Occasion&);
Json amount(const Occasion&);
Json name(const Occasion&);
Json cents(const Occasion&);  // of the whole amount
Json urlType(const Occasion&);
Json url(const Occasion&);

KitValue vendor(const char* setting);  // from the edition's settings
}  // namespace Told
