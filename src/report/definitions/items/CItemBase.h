#pragma once

#include "report/definitions/document/CPrintDocumentFile.h"
#include "report/definitions/expressions/CDefinitionSource.h"
#include "report/definitions/items/CInstantiateContext.h"
#include "report/definitions/values/PrintProperty.h"

// The text of a property and the line on which it stands.
struct CPropertyText
{
    QCString text;
    int line = -1;

    bool IsEmpty() const { return text.isEmpty(); }
};

// One object of a definition, as it was written: a record that its properties fill and that
// then makes and configures a print object. The document owns every item.
class CPrintDocumentFile::CItemBase
{
public:
    // Documents that add kinds number them from 26 on.
    enum TypeCode {
        PlainType = 0,
        PageSetupType = 1,
        CollectionType = 2,
        RepeatType = 3,
        EditType = 4,
        EditFieldType = 5,
        EditFieldAskType = 6,
        GraphType = 7,
        MetaFileType = 8,
        FontType = 9,
        ItemBlockType = 10,
        CodeType = 11,
        IfType = 12,
        ElseType = 13,
        BitmapType = 14,
        PictureType = 15,
        SvgType = 23,
        PageBreakType = 24,
    };
    // The role of the item inside a table's cell. A cell whose children are General holds objects; any other holds
    // text.
    enum class FieldKind { General = 0, Variant = 1, Field = 2, CellProperty = 5 };
    enum class LinkToType { WholeObject = 0, EndOrStart = 1 };

    explicit CItemBase(int type = PlainType) : typeCode(type) {}
    CItemBase(const CItemBase&) = default;
    virtual ~CItemBase() = default;

    // Copies the settings of another item of the same kind. This item keeps its place in the definition, its PrintIf,
    // its statements and its language.
    CItemBase& operator=(const CItemBase& other);

    // The value is all that followed the operator, blanks and comment included. An id that the kind doesn't use is
    // ignored.
    virtual void SetProperty(int id, const QCString& value, CPrintDocumentFile& document);
    // Called when all properties have been read.
    virtual void OnRead(CPrintDocumentFile&) {}

    // Makes the object for the context's parent, without adding it there; null for a kind that makes no object.
    virtual std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context);
    // Creates the object, configures it and appends it to the parent. Returning false skips the item's later siblings.
    virtual bool Instantiate(CInstantiateContext& context);
    // Gives the object all that the definition says about it. It must be of the class that CreatePrintObject makes.
    void Configure(CPrintObject& object, CPrintDocumentFile& document);
    // The steps of Configure that differ by kind.
    virtual void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document);

    virtual FieldKind GetFieldKind() const { return FieldKind::General; }
    virtual CCollection* AsCollection() { return nullptr; }

    const int typeCode;
    // The kind's word, such as "Edit", and the line on which the item was declared.
    QCString kindWord;
    int line = -1;
    // The enclosing item; null for an item at the top level.
    CItemBase* parent = nullptr;

    QCString name;
    QCString debugId;
    CPropertyText linkTo;
    LinkToType linkToType = LinkToType::WholeObject;
    CPropertyText printIf;
    QCString printIfNonEmpty;
    QCString printIfEmpty;
    CLanguageLocale language;
    CVariables variables;

protected:
    // SourceWhileReading serves to parse a value while it is read, and SourceFor to resolve it for an object. Without a
    // valueLine, errors name the item's line.
    static CDefinitionSource SourceWhileReading(CPrintDocumentFile& document);
    CDefinitionSource SourceFor(CPrintObject& object, CPrintDocumentFile& document, int valueLine = -1) const;
    static CPropertyText AtCurrentLine(const QString& text, const CPrintDocumentFile& document)
    {
        return {text, document.GetCurrentLine()};
    }

    // The part of ConfigureObject that a field item also applies to its text object: kind, line, statements and
    // language.
    void ConfigureDeclarations(CPrintObject& object, CPrintDocumentFile& document) const;

private:
    void ConfigureLink(CPrintObject& object, CPrintDocumentFile& document) const;
    void ConfigureCondition(CPrintObject& object, CPrintDocumentFile& document) const;
};
