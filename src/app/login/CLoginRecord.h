#pragma once

#include "sync/CSyncHost.h"

#include <QByteArray>

#include <optional>

// The form in which a login is remembered: its fields with ";" between them, scrambled.
namespace CLoginRecord {

QByteArray Write(const CLoginData& login);
// Returns no value when the bytes aren't such a record.
std::optional<CLoginData> Read(const QByteArray& record);

} // namespace CLoginRecord
