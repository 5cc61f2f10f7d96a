#pragma once

#include "../Rules.h"

// From the advisor. Who is away finds it when he comes back.
void writeTo(Visitor& player, const std::string& title, const std::string& content);
