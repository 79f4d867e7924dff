#include "grid/search/CDialogSearch.h"

#include "grid/core/CGridEditing.h"

#include <QCheckBox>
#include <QCoreApplication>
#include <QFormLayout>
#include <QGroupBox>
#include <QLabel>
#include <QLineEdit>
#include <QPushButton>

namespace {

template<class Object> Object* Named(Object* object, const char* name)
{
    object->setObjectName(QLatin1String(name));
    return object;
}

QLineEdit* AddField(QFormLayout& form, const char* labelName, const QString& labelText, const char* name, bool isShown)
{
    auto* label = Named(new QLabel(labelText), labelName);
    auto* edit = Named(new QLineEdit, name);
    label->setBuddy(edit);
    form.addRow(label, edit);
    if (!isShown) {
        label->hide();
        edit->hide();
    }
    return edit;
}

QCheckBox* AddCheckBox(QBoxLayout& layout, const char* name, const QString& text)
{
    auto* box = Named(new QCheckBox(text), name);
    layout.addWidget(box);
    return box;
}

} // namespace

CDialogSearch::CDialogSearch(bool replaces)
{
    setObjectName(QStringLiteral("SEARCH"));
    setWindowTitle(QCoreApplication::translate("SEARCH", "Zoeken"));
    setModal(true);
    resize(488, 140);
    auto* columns = Named(new QHBoxLayout(this), "horizontalLayout");
    columns->addLayout(MakeFields(replaces), 1);
    columns->addLayout(MakeReplaceButtons(replaces));
    columns->addLayout(MakeFindButtons());
    m_searchFor->setFocus();
}

QBoxLayout* CDialogSearch::MakeFields(bool replaces)
{
    auto* form = Named(new QFormLayout, "formLayout");
    m_searchFor =
        AddField(*form, "SEARCHFOR_LABEL", QCoreApplication::translate("SEARCH", "&Zoeken naar"), "SEARCHFOR", true);
    m_replaceWith = AddField(*form, "REPLACEWIDTH_LABEL", QCoreApplication::translate("SEARCH", "Vervang &door"),
        "REPLACEWITH", replaces);

    auto* column = Named(new QVBoxLayout, "verticalLayout_4");
    column->addLayout(form);
    column->addStretch();
    m_wholeText =
        AddCheckBox(*column, "FULLWORD", QCoreApplication::translate("SEARCH", "Zoe&ken naar volledige woorden"));
    m_caseSensitive = AddCheckBox(*column, "CASESENSITIVE",
        QCoreApplication::translate("SEARCH", "Respecteer &hoofd/kleine letters"));
    return column;
}

QBoxLayout* CDialogSearch::MakeReplaceButtons(bool replaces)
{
    auto* group = Named(new QGroupBox(QCoreApplication::translate("SEARCH", "Vervang"), this), "REPLACE_ACTIONS");
    auto* buttons = Named(new QVBoxLayout(group), "verticalLayout");
    AddButton(*buttons, "REPLACENEXT", QCoreApplication::translate("SEARCH", "&Volgende"),
        &CDialogSearch::OnReplaceNext);
    AddButton(*buttons, "REPLACEPREVIOUS", QCoreApplication::translate("SEARCH", "V&orige"),
        &CDialogSearch::OnReplacePrevious);
    AddButton(*buttons, "REPLACEALL", QCoreApplication::translate("SEARCH", "A&lles"), &CDialogSearch::OnReplaceAll);
    group->setVisible(replaces);

    auto* column = Named(new QVBoxLayout, "verticalLayout_5");
    column->addWidget(group);
    column->addStretch();
    return column;
}

QBoxLayout* CDialogSearch::MakeFindButtons()
{
    auto* group = Named(new QGroupBox(QCoreApplication::translate("SEARCH", "Zoek"), this), "groupBox_2");
    auto* buttons = Named(new QVBoxLayout(group), "verticalLayout_2");
    AddButton(*buttons, "FINDNEXT", QCoreApplication::translate("SEARCH", "Vol&gende"), &CDialogSearch::OnFindNext)
        ->setDefault(true);
    AddButton(*buttons, "FINDPREVIOUS", QCoreApplication::translate("SEARCH", "Vor&ige"),
        &CDialogSearch::OnFindPrevious);

    auto* column = Named(new QVBoxLayout, "verticalLayout_3");
    column->addWidget(group);
    AddButton(*column, "CANCEL", QCoreApplication::translate("SEARCH", "&Annuleer"), &CDialogSearch::reject);
    column->addStretch();
    return column;
}

QPushButton* CDialogSearch::AddButton(QBoxLayout& layout, const char* name, const QString& text,
    void (CDialogSearch::*action)())
{
    auto* button = Named(new QPushButton(text), name);
    layout.addWidget(button);
    connect(button, &QPushButton::clicked, this, action);
    return button;
}

void CDialogSearch::ConnectGrid(CGridEditing& grid)
{
    DisconnectGrid();
    SetGrid(&grid);
    const auto search = [&grid](CGridSearchData* data) { grid.Search(*data); };
    m_gridConnection = connect(this, &CDialogSearch::emitNotify, &grid, search);
}

void CDialogSearch::DisconnectGrid()
{
    disconnect(m_gridConnection);
    SetGrid(nullptr);
}

void CDialogSearch::Run(SearchFlags action)
{
    flags = action;
    Apply();
}

void CDialogSearch::Apply()
{
    CDialogSearchBase::Apply();
    Q_EMIT emitNotify(this);
}

void CDialogSearch::reject()
{
    Q_EMIT emitClosed(this);
    DisconnectGrid();
    QmDialog::reject();
}

QCString CDialogSearch::GetSearchText() const
{
    return m_searchFor->text();
}

void CDialogSearch::SetSearchText(const QString& text)
{
    m_searchFor->setText(text);
    m_searchFor->selectAll();
}

bool CDialogSearch::GetWholeText() const
{
    return m_wholeText->isChecked();
}

void CDialogSearch::SetWholeText(bool on)
{
    m_wholeText->setChecked(on);
}

bool CDialogSearch::GetCaseSensitive() const
{
    return m_caseSensitive->isChecked();
}

void CDialogSearch::SetCaseSensitive(bool on)
{
    m_caseSensitive->setChecked(on);
}

QCString CDialogReplace::GetReplaceText() const
{
    return GetReplaceField().text();
}

void CDialogReplace::SetReplaceText(const QString& text)
{
    GetReplaceField().setText(text);
}
