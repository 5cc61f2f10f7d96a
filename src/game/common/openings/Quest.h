#pragma once

// The notice board, when it opens by itself after the login.
struct NoticeOpening {
  bool automatic = true;
};
