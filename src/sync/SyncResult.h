#pragma once

// How a step of the exchange with the web service ended, by the numbers that it has
// everywhere.
enum class SyncResult {
    Success = 0,
    // There was nothing to do, or the service refused.
    NotDone = 1,
    Failed = static_cast<int>(0x80004005)
};
