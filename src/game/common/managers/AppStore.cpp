/*
 * Lets a web server play a phone's store. `playedBy` replaces the four hooks of `AppStore` with
 * ones that send an HTTP GET, and `tellNews` turns the body of each answer into events. Callers
 * get no return value, so whoever wants products or transactions has to listen on `NResponder`.
 */
#include "game/common/managers/AppStore.h"

#include "framework/bus/NResponder.h"
#include "framework/model/Data.h"
#include "platform/data/Text.h"
#include "platform/net/Http.h"

namespace {

void tellNews(const HttpResult& result) {
  if (!result) return;
  const Data news = Data::parse(result.body);
  if (news.has("products")) {
    std::vector<StoreProduct> products;
    for (const Data& product : news.list("products")) {
      products.push_back({product.text("identifier"), product.text("title"),
                          product.text("priceLocale"), product.real("price")});
    }
    NResponder::dispatch(PRODUCTS_RECEIVED, products);
  }
  if (news.has("transactions")) {
    NResponder::dispatch(UPDATED_TRANSACTIONS, news.text("transactions"));
  }
}

}  // namespace

std::string StoreProduct::currency() const {
  // A locale of "en_US@currency=USD" gives "USD"; one without '=' gives an empty string.
  const auto parts = split(priceLocale, '=');
  return parts.size() > 1 ? parts[1] : "";
}

void AppStore::playedBy(const std::string& address) {
  if (address.empty()) return;
  const auto call = [address](const std::string& function, const std::string& of) {
    // Made at the first call and never deleted, so no request hangs on the life of whoever asked.
    static auto& life = *new Scope;
    Http::get(life, {.url = address + function + "?of=" + escapedValue(of)}, &tellNews);
  };
  restoreTransactions = [=] { call("restore", ""); };
  loadProducts = [=](const Ids& products) {
    std::string all;
    for (const auto& product : products) all += (all.empty() ? "" : ",") + product;
    call("products", all);
  };
  startPayment = [=](const std::string& product) { call("pay", product); };
  finishTransaction = [=](const std::string& transaction) { call("finish", transaction); };
}
