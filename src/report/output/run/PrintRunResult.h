#pragma once

// How one run of a report over a printer ended. Of a failure the user has been told.
enum class PrintRunResult { Done, Cancelled, Failed };
