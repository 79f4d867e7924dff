#pragma once

#include "grid/selection/CGridMoveRequest.h"

#include <optional>

class QKeyEvent;

// Returns the move that an arrow key, Home, End, a page key or Tab asks for, and nothing for other keys.
std::optional<CGridMoveRequest> GetKeyMove(const QKeyEvent& event);
