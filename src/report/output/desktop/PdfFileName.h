#pragma once

#include <QString>

class QWidget;

// Proposes a path in the folder that was remembered last, or in the user's documents when that folder doesn't exist.
// Slashes in the name are replaced, so the file can't end up in another folder.
QString ProposePdfFileName(const QString& documentName);
void RememberPdfFolder(const QString& fileName);

// Returns an empty path when the user cancels. A name without a suffix gets ".pdf".
QString AskForPdfFile(QWidget* parent, const QString& title, const QString& proposal, const QString& filter);
