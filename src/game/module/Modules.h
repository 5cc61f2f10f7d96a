// Names the screens and windows of all features.
#pragma once

void registModules();
