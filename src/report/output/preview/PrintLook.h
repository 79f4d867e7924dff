#pragma once

#include <QIcon>

class QWidget;

// Gives a window of the print commands the type, spacing and shapes of the planner's screens.
// The colours are those of the application's palette. GUI thread.
void ApplyPrintLook(QWidget& window);

// One of the images below :/Preview/Images, in the palette's colours, sharp at every size.
QIcon LoadPrintIcon(const QString& name);
