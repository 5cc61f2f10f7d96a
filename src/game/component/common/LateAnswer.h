#pragma once

// Whether what the server says to a window only answers what the player did there before he closed
// it. Then it stays closed, and nothing there waits any more.
bool isLateAnswer(int windowID);

// Whether something in sight is off until its answer has come or been seen, such as a wheel that
// turns.
bool isAnswerAwaited();
