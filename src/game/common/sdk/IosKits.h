// Two channels for phones whose kits also want to hear what happens to the app.
#pragma once

#include <optional>

#include "game/common/sdk/Adapter.h"
#include "game/common/sdk/KitCall.h"

// The store of one edition: asked for its products, it raises PRODUCTS_REC_SUCC.
class OsnyIOSSdkManager : public Adapter {
 public:
  struct Product {
    std::string id, tt, pc;  // its title and its price, ready to show
  };
  static inline std::optional<std::vector<Product>> productsArr;

  bool init(const Occasion& = {});
  bool login(const Occasion& = {});
  bool buy(const Occasion& order);
  static void products();

 protected:
  void initialize() override;

 private:
  static void take(const std::string& code, const std::string& level);
};

class ppIosSdkManager : public Adapter {
 public:
  static ppIosSdkManager& getInstance() { return of<ppIosSdkManager>(); }

  bool initSDK(const Occasion& = {});
  void showCenterView();  // what the channel has of the player

 protected:
  void initialize() override;
};
