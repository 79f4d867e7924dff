#pragma once

#include "report/definitions/items/CItemBase.h"
#include "report/output/formats/CPrintFormatGeneric.h"

#include <optional>

// The kind EditField: a value in a text. It makes no print object, but adds a field to the text object of its Edit.
class CPrintDocumentFile::CEditField : public CItemBase
{
public:
    CEditField() : CItemBase(EditFieldType) {}

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    bool Instantiate(CInstantiateContext& context) override;
    // The object is a text object, or a collection whose first child is one; any other object is left alone.
    void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document) override;
    FieldKind GetFieldKind() const override { return FieldKind::Field; }
    // Gives the field the format that suits its type, made from the item's settings.
    virtual void CreateFormat(CPrintTextField& field) const;

    // Returns the property Expression, or else "Object" or "Object.Field" from those properties; empty without them.
    QCString GetExpressionText() const;
    // Compiles that text with the names that the object sees. Returns null for an invalid expression.
    CExpressionHolder Compile(CPrintObject& object, CPrintDocumentFile& document) const;
    // Makes the field with its format; null when the expression gives nothing that can be printed.
    std::unique_ptr<CPrintTextField> CreateField(CPrintObject& text, CPrintDocumentFile& document,
        unsigned statisticFlags) const;

    QCString objectName;
    QCString fieldName;
    QCString expression;
    // The line of whichever of these three properties was read last.
    int fieldLine = -1;
    unsigned statistic = 0;
    CPrintFormatGeneric format;

private:
    // Returns the index of the new field in the text object; -1 when no field could be made.
    int AddField(CPrintTextObject& text, CPrintDocumentFile& document) const;
};

// The kind EditFieldAsk: a value in a text that the user is asked for.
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
