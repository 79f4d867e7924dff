#pragma once

// How an exchange with the web service ended.
enum class SyncResult {
    Success = 0,
    // There was nothing to do. For a download it can also mean that the service refused, and for a sign-in that it
    // refused or wasn't reached. A refused upload has Failed: after NotDone the planner closes without a word.
    NotDone = 1,
    Failed = static_cast<int>(0x80004005)
};
