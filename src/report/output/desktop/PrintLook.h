#pragma once

#include <QColor>
#include <QIcon>
#include <QLocale>

#include <functional>

class QDateEdit;
class QWidget;

// The colours and the language of the windows that the print commands open. They are kept apart
// from the application's palette and the default locale, because reports read those.
struct CPrintLook
{
    // The colours have the names and meanings of those in the style sheet of the screens.
    QColor background = "#f1f4f7";
    QColor surface = "#ffffff";
    QColor surfaceHover = "#eaf0f6";
    QColor text = "#18222d";
    QColor textSecondary = "#51606f";
    QColor accent = "#1d5fa8";
    QColor accentText = "#ffffff";
    QColor selection = "#cfe1f5";
    QColor border = "#d6dde4";
    QColor inputBorder = "#768492";
    QColor focusColor = "#b35900";
    QLocale locale;
};

// The functions below belong to the GUI thread.

// Sets each colour to what the function answers for its name.
void ReadPrintColors(CPrintLook& look, const std::function<QColor(const char* name)>& colorOf);

// From now on every dialog of the program has this look and fits the screen: those that are open,
// and Qt's own for files, printers and messages as well.
void SetPrintLook(const CPrintLook& look);

// Gives a window the colours, font, spacing and shapes of the planner's screens at once. A window that measures its
// texts while it is built can't wait until it is shown.
void ApplyPrintLook(QWidget& window);

// Gives a date field a calendar in the look's language, and lets the user type a date as it is written.
void SetUpDateField(QDateEdit& field);

// Returns one of the images in :/Preview/Images as a scalable icon in the look's colours.
QIcon LoadPrintIcon(const QString& name);
