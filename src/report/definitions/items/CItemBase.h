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
    // What the item is to a table's cell.
    enum class FieldKind { General = 0, Variant = 1, Field = 2, CellProperty = 5 };
    enum class LinkToType { WholeObject = 0, EndOrStart = 1 };

    explicit CItemBase(int type = PlainType) : typeCode(type) {}
    CItemBase(const CItemBase&) = default;
    virtual ~CItemBase() = default;

    // Takes the settings of another item of its kind. It stays where it was declared, and keeps
    // its own PrintIf, statements and language.
    CItemBase& operator=(const CItemBase& other);

    // The value is all that followed the operator, blanks and comment included. An id that the
    // kind has no use for is passed over.
    virtual void SetProperty(int id, const QCString& value, CPrintDocumentFile& document);
    // All properties have been read.
    virtual void OnRead(CPrintDocumentFile&) {}

    // For the context's parent, which doesn't hold it yet; null for a kind without an object.
    virtual std::unique_ptr<CPrintObject> CreatePrintObject(CInstantiateContext& context);
    // Creates, configures and appends. False ends the walk over the item's siblings.
    virtual bool Instantiate(CInstantiateContext& context);
    // The object is one that this kind creates.
    virtual void ConfigureObject(CPrintObject& object, CPrintDocumentFile& document);

    virtual FieldKind GetFieldKind() const { return FieldKind::General; }
    virtual CCollection* AsCollection() { return nullptr; }

    const int typeCode;
    // The word and the line that declared it.
    QCString kindWord;
    int line = -1;
    // Null at the top.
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
    // For parsing a value while it is read, and for resolving it for an object. Without a
    // line of its own a value is at the item's.
    static CDefinitionSource SourceWhileReading(CPrintDocumentFile& document);
    CDefinitionSource SourceFor(CPrintObject& object, CPrintDocumentFile& document, int valueLine = -1) const;
    static CPropertyText AtCurrentLine(const QString& text, const CPrintDocumentFile& document)
    {
        return {text, document.GetCurrentLine()};
    }

    // The share of ConfigureObject that a field passes on to its text object.
    void ConfigureDeclarations(CPrintObject& object, CPrintDocumentFile& document) const;

private:
    void ConfigureLink(CPrintObject& object, CPrintDocumentFile& document) const;
    void ConfigureCondition(CPrintObject& object, CPrintDocumentFile& document) const;
};
