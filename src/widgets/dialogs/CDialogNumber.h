#pragma once

#include "base/text/CStringTokenizer.h"

class QInputDialog;
class QmWidgetBase;

// Asks the user for a number. `texts` holds five fields separated by tabs: the title, the label, an unused field, and
// the texts of OK and Cancel.
class CDialogNumber
{
public:
    CDialogNumber(const QString& texts, double number, const QmWidgetBase* owner)
        : value(number), m_texts(texts), m_owner(owner)
    {
    }

    void SetRange(int minimum, int maximum);
    // Returns QmDialog::Accepted, with the number in `value`, or QmDialog::Cancelled.
    int RunModal();

    double value = 0;
    bool wholeNumbers = false;
    int decimals = 0;

private:
    QString GetText(int index) const;
    void Prepare(QInputDialog& dialog) const;

    int m_minimum = -32767;
    int m_maximum = 32767;
    CStringTokenizer m_texts;
    const QmWidgetBase* m_owner;
};
