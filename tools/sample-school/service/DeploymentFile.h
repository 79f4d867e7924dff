#pragma once

#include "sample-school/service/Secrets.h"

// The settings file that leads a planner to this school.
namespace DeploymentFile {

extern const char* const HttpUser; // Only the upload asks for an HTTP user.

// The file can be read by its owner only. False when it can't be written.
bool Write(const QString& path, const Secrets& secrets, int port, const QString& certificateFile);

} // namespace DeploymentFile
