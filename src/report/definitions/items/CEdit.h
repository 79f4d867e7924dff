#pragma once

#include "report/definitions/items/CCollection.h"
#include "report/definitions/items/CEditField.h"

enum class PrintTextSource;

// The kind Edit: a text whose formula has %1, %2, ... for its fields. It also takes the properties of an EditField,
// which then describe its first field.
class CPrintDocumentFile::CEdit : public CCollection
{
public:
    explicit CEdit(int type = EditType);

    void SetProperty(int id, const QCString& value, CPrintDocumentFile& document) override;
    void OnRead(CPrintDocumentFile& document) override;
    std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context) override;
    bool Instantiate(CInstantiateContext& context) override;
    // For both, the object must be a CPrintTextObject.
    void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document) override;
    void CreateTextFields(CPrintObject& object, CInstantiateContext& context) override;

    QCString formula;
    bool hasFormula = false;
    PrintTextSource textSource{};
    bool removeSpaceAfterNull = false;
    bool trim = false;

    int fontId = -1;
    QCString fontName;
    CDimensionalTextQuad textMargins;
    CDimensionalText baseLine;
    CDimensionalText numberAlign;
    ZnChar alignChar = 0;

    CEditField defaultField;

private:
    void SetFormula(const QCString& value);
    CFontElementPtr FindFont(CPrintDocumentFile& document) const;

    bool m_wantsSchoolName = false;
};
