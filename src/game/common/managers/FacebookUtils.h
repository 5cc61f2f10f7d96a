#pragma once

class FacebookUtils {
 public:
  static bool check();  // whether players may log in with it
};
