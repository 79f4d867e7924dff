#pragma once

#include <QString>

class QWidget;

// In the folder that was remembered last, while that exists, else among the user's documents.
// Whatever the name says, the file lies in that folder.
QString ProposePdfFileName(const QString& documentName);
void RememberPdfFolder(const QString& fileName);

// Empty when the user cancels. A name without a suffix gets ".pdf".
QString AskForPdfFile(QWidget* parent, const QString& title, const QString& proposal, const QString& filter);
