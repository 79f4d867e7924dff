#pragma once

#include "sample-school/service/Secrets.h"

// The settings file that leads a planner to this school.
namespace DeploymentFile {

extern const char* const HttpUser; // asked for by the upload alone

// The file can be read by its owner only. False when it can't be written.
bool Write(const QString& path, const Secrets& secrets, int port, const QString& certificateFile);

} // namespace DeploymentFile
