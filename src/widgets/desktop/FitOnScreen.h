#pragma once

class QWidget;

// Both are for a window that isn't shown yet, and leave room for the frame that it will get.
bool IsLargerThanScreen(const QWidget& window);
// Makes the window smaller if it must, and puts it in the middle of the screen that the user works on.
void FitOnScreen(QWidget& window);
