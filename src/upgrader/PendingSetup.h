#pragma once

#include "upgrader/UpgraderPlaces.h"

// One pass of the service: takes what was dropped, runs it when it is an installer of ours,
// leaves the outcome and frees the drop path. Only a copy that nobody else can write is
// checked and run, so what happens at the drop path meanwhile changes nothing. Returns when
// the installer has ended.
void RunPendingSetup(const UpgraderPlaces& places);
