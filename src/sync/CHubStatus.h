#pragma once

// How far the program is, from its first load to its end. The hub's signal StatusChanged carries the new status.
enum class CHubStatus {
    Started = 0,
    // The first load is done.
    Loaded = 1,
    // The program is ending. This status is final.
    Closing = 2
};
