// The windows about the map.
#pragma once

void registWorldWindows();
