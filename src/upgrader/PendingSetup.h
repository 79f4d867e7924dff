#pragma once

#include "upgrader/UpgraderPlaces.h"

// Does the service's work once: it takes the dropped file, runs it if it is an installer with our signature, writes the
// outcome and frees the drop path. It checks and runs a copy that nobody else can write, so swapping the dropped file
// meanwhile changes nothing. Returns when the installer has ended.
void RunPendingSetup(const UpgraderPlaces& places);
