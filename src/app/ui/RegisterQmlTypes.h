#pragma once

// Registers the C++ types of the QML module "Zenta" 1.0. Call it before the first engine is created.
void RegisterQmlTypes();
