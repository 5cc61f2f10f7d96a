#pragma once

struct UnreadOpening {};  // the mailbox: a letter that isn't read yet, whichever tab has it
