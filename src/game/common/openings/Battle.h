#pragma once

// The arena's best players: which of its lists.
struct TopMemberOpening {
  int grade = 1;
};
