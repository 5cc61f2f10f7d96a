// Places in which heroes gain experience, and books that give them some at once.
#pragma once

#include "../Rules.h"

// From all stacks together.
std::string readBooks(Visitor& player, const Json& heroUUID, int templateId, int count);
