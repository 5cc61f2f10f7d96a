// A phone's own store, by the calls and the news of its kit. Where there is none, nothing comes of
// any call. On a desktop that pretends to be such a phone, the edition's server plays its part.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/core/Event.h"

struct StoreProduct {
  std::string identifier, title, priceLocale;
  double price = 0;

  std::string currency() const;  // what the locale says of it, such as "USD"
};

struct AppStore {
  using Ids = std::vector<std::string>;
  static inline std::function<void()> restoreTransactions = [] {};
  static inline std::function<void(const Ids& products)> loadProducts = [](const Ids&) {};
  static inline std::function<void(const std::string& product)> startPayment =
      [](const std::string&) {};
  static inline std::function<void(const std::string& transaction)> finishTransaction =
      [](const std::string&) {};

  static void playedBy(const std::string& address);  // a server
};

inline constexpr Event<std::vector<StoreProduct>> PRODUCTS_RECEIVED{"productsReceived"};
inline constexpr Event<std::string> UPDATED_TRANSACTIONS{"updatedTransactions"};  // as XML
