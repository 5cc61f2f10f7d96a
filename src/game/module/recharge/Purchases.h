// Gold that the player has paid for is celebrated, whatever its road and wherever he is.
#pragma once

void celebratePurchases();
