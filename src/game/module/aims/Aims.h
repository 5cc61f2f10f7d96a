// Rewards for coming back, and for growing.
#pragma once

void registAims();
