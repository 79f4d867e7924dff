#pragma once

#include "grid/selection/CGridMoveRequest.h"

#include <optional>

class QKeyEvent;

// The move that an arrow, Home, End, a page key or Tab asks for.
std::optional<CGridMoveRequest> GetKeyMove(const QKeyEvent& event);
