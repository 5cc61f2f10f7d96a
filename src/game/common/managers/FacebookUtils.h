// Signing in with a Facebook account, in editions that offer it.
#pragma once

class FacebookUtils {
 public:
  static bool check();  // whether this one does
  static void login();  // the answer comes from the channel
};
