#include "widgets/handles/EditHandles.h"

#include <QAbstractItemView>
#include <QKeyEvent>
#include <QTextDocument>

#include <algorithm>

void QmLineEditBase::SetMaxLength(int length)
{
    if (Edit())
        Edit()->setMaxLength(length);
}

void QmLineEditBase::SetSelection(int start, int end)
{
    if (end < 0)
        end += Edit()->text().size() + 1;
    Edit()->setSelection(start, end - start);
}

int QmComboBoxBase::AddText(const QString& text)
{
    Combo()->addItem(text);
    return GetCount() - 1;
}

void QmComboBoxBase::SetCurrentRow(int row)
{
    Combo()->setCurrentIndex(row);
    if (row >= 0 || !Combo()->isEditable())
        return;
    Combo()->lineEdit()->setFocus();
    Combo()->view()->releaseKeyboard();
}

int QmComboBoxBase::Select(int start, const QString& text, Qt::MatchFlags match)
{
    for (int row = std::max(start, 0); row < GetCount(); ++row) {
        const QString entry = Combo()->itemText(row);
        if (match == Qt::MatchStartsWith ? entry.startsWith(text, Qt::CaseInsensitive) : entry == text) {
            Combo()->setCurrentIndex(row);
            return row;
        }
    }
    return -1;
}

int QmComboBoxBase::SelectText(int start, const QString& text)
{
    return Select(start, text, Qt::MatchExactly);
}

int QmComboBoxBase::SelectBeginning(int start, const QString& text)
{
    return Select(start, text, Qt::MatchStartsWith);
}

void QmComboBoxBase::SetData(int row, quint32 data)
{
    if (row < GetCount())
        Combo()->setItemData(row, data);
}

void QmComboBoxBase::SetTreeDropDown()
{
    if (!Combo()->isEditable() || qobject_cast<QmComboLineEdit*>(Combo()->lineEdit()))
        return;
    auto* edit = new QmComboLineEdit(Combo());
    auto* tree = new QmComboTreeWidget(Combo());
    tree->setHeaderHidden(true);
    Combo()->setLineEdit(edit);
    Combo()->setModel(tree->model());
    Combo()->setView(tree);
    QObject::connect(tree, &QmComboTreeWidget::UnWorkedKey, edit, &QmComboLineEdit::KeyPressed);
}

void QmComboTreeWidget::keyPressEvent(QKeyEvent* event)
{
    if (event->key() == Qt::Key_Up || event->key() == Qt::Key_Down)
        QTreeWidget::keyPressEvent(event);
    else
        Q_EMIT UnWorkedKey(event);
}

void QmRichTextEdit::SetHtml(const QString& html, bool modified)
{
    m_html = html;
    m_html.replace(QLatin1String("<strike>"), QLatin1String("<span style=\"text-decoration:line-through;\">"));
    m_html.replace(QLatin1String("</strike>"), QLatin1String("</span>"));
    RestoreHtml();
    if (!modified)
        Edit()->document()->setModified(false);
}

QCString QmRichTextEdit::GetHtml()
{
    m_html = Edit()->toHtml();
    Edit()->document()->setModified(false);
    return m_html;
}

void QmButton::SetChecked(bool checked)
{
    if (Button())
        Button()->setChecked(checked);
}

void QmButton::SetIcon(int image)
{
    Button()->setIcon(QIcon(QPixmap(QStringLiteral(":/Images/%1").arg(image))));
}
