#pragma once

#include <QString>

// Tells the administrator on standard error what keeps the planner from its web service. The teacher only reads that
// there is no connection. Requests fail again every few minutes, so a notice comes once, until another one about the
// same subject or a success takes its place. Any thread may call.
namespace AdministratorNotice {

// A fault of the settings is a warning; what can also befall a laptop without a network is information.
enum class Kind { Information, Fault };

void Tell(Kind kind, const QString& subject, const QString& text);
void Settle(const QString& subject);

} // namespace AdministratorNotice
