#pragma once

// How one run of a report on a printer ended. With Failed, the user has already been told.
enum class PrintRunResult { Done, Cancelled, Failed };
