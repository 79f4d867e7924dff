#pragma once

#include <QDateEdit>

class QInputMethodEvent;
class QKeyEvent;
class QLineEdit;

// Lets the user type a date into a field as it is written, such as 5/2/2027 or 31122026, or only the part that he has
// clicked on. Qt's own field decides by the date that it still shows how many digits a part can take, and so misreads
// the rest.
// The field shows day, month and year, in this order, and owns this object.
class CDateTyping : public QObject
{
public:
    explicit CDateTyping(QDateEdit& field);

    bool eventFilter(QObject* watched, QEvent* event) override;

private:
    // These return true when Qt's field must not see the key or the text.
    bool TakeKey(const QKeyEvent& key);
    bool TakeText(const QInputMethodEvent& text);
    bool Take(QChar character);
    bool TakeDigit(QChar digit);
    bool TakeSeparator();
    bool ReadFromDay();

    void Press(Qt::Key key, const QString& text = {});
    bool IsWholeDate(const QString& format) const;
    void Begin();
    void Finish();
    void Forget();
    void GoTo(QDateEdit::Section part);
    bool SetPart(int value);

    QDateEdit& m_field;
    QLineEdit& m_text;
    // The part that is being typed and its digits so far; no section when the last key was no part of a date.
    QDateEdit::Section m_part = QDateEdit::NoSection;
    QString m_digits;
    // False when the typing began with the month or the year. It may yet turn out to be a whole date, so all that was
    // typed and the date before it are kept.
    bool m_isFromDay = false;
    QString m_typed;
    QDate m_before;
    // A 31 is kept until the month is typed, even if the month that is shown has fewer days. 0 when none was typed.
    int m_day = 0;
};
