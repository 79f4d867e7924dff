#pragma once

// How an exchange with the web service ended.
enum class SyncResult {
    Success = 0,
    // There was nothing to do, or the service refused.
    NotDone = 1,
    Failed = static_cast<int>(0x80004005)
};
