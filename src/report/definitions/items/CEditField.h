#pragma once

#include "report/definitions/items/CItemBase.h"
#include "report/output/formats/CPrintFormatGeneric.h"

#include <optional>

// A value in a text. It makes no print object: it adds a field to its Edit's.
class CPrintDocumentFile::CEditField : public CItemBase
{
public:
    CEditField() : CItemBase(EditFieldType) {}

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    bool Instantiate(CInstantiateContext& context) override;
    // Takes a text object, or a collection that begins with one; any other is left alone.
    void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document) override;
    FieldKind GetFieldKind() const override { return FieldKind::Field; }
    // The format that suits the field's type, from the item's settings.
    virtual void CreateFormat(CPrintTextField& field) const;

    // Expression, else Object or Object.Field; empty without them.
    QCString GetExpressionText() const;
    // With its format; null when the expression gives nothing that can be printed.
    std::unique_ptr<CPrintTextField> CreateField(CPrintObject& text, CPrintDocumentFile& document, unsigned statisticFlags) const;

    QCString objectName;
    QCString fieldName;
    QCString expression;
    // Of the last of those three.
    int fieldLine = -1;
    unsigned statistic = 0;
    CPrintFormatGeneric format;

private:
    // The field's place in the text object; -1 when there is no field.
    int AddField(CPrintTextObject& text, CPrintDocumentFile& document) const;
};

// A value that the user is asked for.
class CPrintDocumentFile::CEditFieldAsk : public CItemBase
{
public:
    CEditFieldAsk() : CItemBase(EditFieldAskType) {}

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    bool Instantiate(CInstantiateContext& context) override;
    void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document) override;
    FieldKind GetFieldKind() const override { return FieldKind::Field; }

    QCString title;
    std::optional<QCString> defaultAnswer;
};
