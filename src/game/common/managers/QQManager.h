// What the page around a web edition tells of its player.
#pragma once

#include <string>

class QQManager {
 public:
  static void init();  // reads the page once, in the edition that has one

  static inline std::string seqid = "111111", serverid = "222222", platform = "333333",
                            sTemp = "444444", openid = "555555", openkey = "666666", pf = "qzone",
                            pfkey = "777777";
};
