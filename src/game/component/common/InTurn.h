// Large news in the middle of the screen: each one comes once the one before has left the stage.
//
//   showInTurn(banner, [banner] { LayerManager::addToLayer(banner, Layer::Tip); });
#pragma once

#include <functional>

#include "platform/display/Node.h"

// `show` puts it on the stage, or lets its turn pass. News that waits or is seen already is told
// anew by the later `show`.
void showInTurn(const Ptr<Node>& news, std::function<void()> show);
bool isNewsShown();
