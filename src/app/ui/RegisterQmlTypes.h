#pragma once

// Makes the module "Zenta" 1.0: what the screens know by name. Before the first engine.
void RegisterQmlTypes();
