#include "report/output/desktop/CDateTyping.h"

#include <QCoreApplication>
#include <QInputMethodEvent>
#include <QKeyEvent>
#include <QLineEdit>
#include <QRegularExpression>

namespace {

constexpr int YearDigits = 4;
constexpr int ShortYearDigits = 2;
constexpr int Century = 2000;

// Returns false when a second digit would make the number too large.
bool CanTakeMore(const QString& digits, QDateEdit::Section part)
{
    return digits.size() == 1 && digits.toInt() <= (part == QDateEdit::DaySection ? 3 : 1);
}

QDateEdit::Section GetNext(QDateEdit::Section part)
{
    return part == QDateEdit::DaySection ? QDateEdit::MonthSection : QDateEdit::YearSection;
}

} // namespace

CDateTyping::CDateTyping(QDateEdit& field)
    : QObject(&field), m_field(field), m_text(*field.findChild<QLineEdit*>({}, Qt::FindDirectChildrenOnly))
{
    m_field.installEventFilter(this);
    m_text.installEventFilter(this);
}

bool CDateTyping::eventFilter(QObject* watched, QEvent* event)
{
    if (event->type() == QEvent::KeyPress && watched == &m_field)
        return TakeKey(static_cast<const QKeyEvent&>(*event));
    if (event->type() == QEvent::InputMethod && watched == &m_field)
        return TakeText(static_cast<const QInputMethodEvent&>(*event));
    if (event->type() == QEvent::FocusOut)
        Finish();
    if (event->type() == QEvent::MouseButtonRelease && watched == &m_text) {
        Forget();
        // Without a selection, Qt refuses the digits that are typed, because they would make the number too long.
        if (!m_text.hasSelectedText())
            m_field.setSelectedSection(m_field.currentSection());
    }
    return false;
}

bool CDateTyping::TakeKey(const QKeyEvent& key)
{
    // Many keyboards need Shift for a digit or a slash.
    if (key.key() == Qt::Key_Shift)
        return false;
    const QChar character = key.text().isEmpty() ? QChar() : key.text().at(0);
    if ((character >= '0' && character <= '9')
        || (m_part != QDateEdit::NoSection && QStringLiteral("/-. ").contains(character)))
        return Take(character);
    if (key.key() == Qt::Key_Backspace || key.key() == Qt::Key_Delete)
        Forget();
    else
        Finish();
    return false;
}

// A keyboard on the screen can send texts in place of keys, and have characters replaced in place of Backspace.
bool CDateTyping::TakeText(const QInputMethodEvent& text)
{
    if (text.commitString().isEmpty() && text.replacementLength() == 0)
        return false;
    // The line must not go on showing what was still being composed.
    QInputMethodEvent composed;
    QCoreApplication::sendEvent(&m_text, &composed);
    if (text.replacementLength() > 0)
        Press(Qt::Key_Backspace);
    for (const QChar character : text.commitString())
        Press(Qt::Key_unknown, character);
    return true;
}

void CDateTyping::Press(Qt::Key key, const QString& text)
{
    QKeyEvent press(QEvent::KeyPress, key, Qt::NoModifier, text);
    QCoreApplication::sendEvent(&m_field, &press);
}

void CDateTyping::Begin()
{
    m_before = m_field.date();
    if (m_text.hasSelectedText() || m_text.cursorPosition() == 0) {
        GoTo(m_text.selectedText() == m_text.text() ? QDateEdit::DaySection : m_field.currentSection());
    } else {
        // The user has deleted digits, and goes on behind those that are left.
        m_part = m_field.currentSection();
        m_digits = m_field.sectionText(m_part);
    }
    m_isFromDay = m_part == QDateEdit::DaySection;
}

bool CDateTyping::Take(QChar character)
{
    if (m_part == QDateEdit::NoSection)
        Begin();
    m_typed += character;
    if (IsWholeDate(QStringLiteral("ddMMyyyy")))
        return ReadFromDay();
    return character.isDigit() ? TakeDigit(character) : TakeSeparator();
}

bool CDateTyping::TakeDigit(QChar digit)
{
    m_digits += digit;
    if (m_part == QDateEdit::YearSection) {
        if (m_digits.size() != YearDigits || !SetPart(m_digits.toInt()))
            return false;
        m_text.end(false);
        // What is typed now would be another date.
        if (m_isFromDay)
            Forget();
        return true;
    }
    if (!SetPart(m_digits.toInt())) {
        // A first 0 is shown by Qt's field; a second digit that makes no day or month is ignored.
        if (m_digits.size() == 1)
            return false;
        m_digits.chop(1);
        return true;
    }
    if (CanTakeMore(m_digits, m_part))
        m_field.setSelectedSection(m_part);
    else
        GoTo(GetNext(m_part));
    return true;
}

bool CDateTyping::TakeSeparator()
{
    // The field has already gone on if the last digit filled its part.
    if (m_digits.isEmpty())
        return true;
    // In the year, one or two digits with a separator behind them are the day or the month of a whole date.
    static const QRegularExpression dayOrMonth(QStringLiteral("\\b\\d\\d?.$"));
    if (m_part == QDateEdit::YearSection && !m_isFromDay && dayOrMonth.match(m_typed).hasMatch())
        return ReadFromDay();
    GoTo(GetNext(m_part));
    return true;
}

// True when a date without separators was typed into the month or the year.
bool CDateTyping::IsWholeDate(const QString& format) const
{
    return !m_isFromDay && QDate::fromString(m_typed, format).isValid();
}

// What was typed into the month or the year has turned out to be a whole date.
bool CDateTyping::ReadFromDay()
{
    m_isFromDay = true;
    m_field.setDate(m_before);
    GoTo(QDateEdit::DaySection);
    for (const QChar character : std::exchange(m_typed, {})) {
        if (!Take(character))
            m_text.insert(character);
    }
    return true;
}

void CDateTyping::Finish()
{
    if (IsWholeDate(QStringLiteral("ddMMyy")))
        ReadFromDay();
    // Qt's field would silently go back to the year that it showed before.
    if (m_part == QDateEdit::YearSection && m_digits.size() == ShortYearDigits)
        SetPart(Century + m_digits.toInt());
    Forget();
}

void CDateTyping::Forget()
{
    m_part = QDateEdit::NoSection;
    m_digits.clear();
    m_typed.clear();
    m_day = 0;
}

void CDateTyping::GoTo(QDateEdit::Section part)
{
    m_part = part;
    m_digits.clear();
    m_field.setSelectedSection(part);
}

// Returns false when the value makes no date.
bool CDateTyping::SetPart(int value)
{
    const QDate shown = m_field.date();
    const int shownDay = m_day > 0 ? m_day : shown.day();
    const int day = m_part == QDateEdit::DaySection ? value : shownDay;
    const QDate month(m_part == QDateEdit::YearSection ? value : shown.year(),
        m_part == QDateEdit::MonthSection ? value : shown.month(), 1);
    if (day < 1 || day > 31 || !month.isValid() || month < m_field.minimumDate())
        return false;
    if (m_part == QDateEdit::DaySection)
        m_day = day;
    m_field.setDate(month.addDays(qMin(day, month.daysInMonth()) - 1));
    return true;
}
