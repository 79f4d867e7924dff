#include "widgets/dialogs/CDialogString.h"

#include "widgets/dialogs/MessageBox.h"

#include <QCoreApplication>
#include <QLabel>
#include <QLineEdit>
#include <QPlainTextEdit>
#include <QPushButton>
#include <QVBoxLayout>

void CDialogString::SetupUi()
{
    setObjectName(QStringLiteral("STRING"));
    resize(400, 104);
    m_label = new QLabel(label, this);
    m_label->setObjectName(QStringLiteral("LABEL"));
    m_ok = new QPushButton(okText.isEmpty() ? QCoreApplication::translate("STRING", "OK") : okText, this);
    m_ok->setObjectName(QStringLiteral("OK"));
    m_ok->setDefault(true);
    m_cancel =
        new QPushButton(cancelText.isEmpty() ? QCoreApplication::translate("STRING", "Annuleer") : cancelText, this);
    m_cancel->setObjectName(QStringLiteral("CANCEL"));

    m_layout = new QVBoxLayout(this);
    m_layout->setObjectName(QStringLiteral("verticalLayout"));
    m_layout->addWidget(m_label);
    auto* buttons = new QHBoxLayout;
    buttons->setObjectName(QStringLiteral("BUTTONS"));
    buttons->addWidget(m_ok);
    buttons->addWidget(m_cancel);
    m_layout->addLayout(buttons);
}

void CDialogString::SetupDialog()
{
    SetupUi();
    setWindowTitle(caption.isEmpty() ? GetDefaultCaption() : caption);
    AddEdit();
    connect(m_ok, &QPushButton::clicked, this, &CDialogString::OnOK);
    connect(m_cancel, &QPushButton::clicked, this, &QDialog::reject);
}

void CDialogString::AddEdit()
{
    QWidget* edit = nullptr;
    if (mode == Mode::Lines) {
        edit = m_lines = new QPlainTextEdit(value, this);
    } else if (mode == Mode::Line || mode == Mode::Password) {
        edit = m_line = new QLineEdit(value, this);
        m_line->setEchoMode(mode == Mode::Password ? QLineEdit::Password : QLineEdit::Normal);
    }
    if (!edit)
        return;
    edit->setObjectName(QStringLiteral("TEXT"));
    m_layout->insertWidget(1, edit);
    edit->setFocus();
}

void CDialogString::OnOK()
{
    if (m_line)
        value = m_line->text();
    else if (m_lines)
        value = m_lines->toPlainText();
    accept();
}
