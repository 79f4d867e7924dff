#pragma once

#include "base/text/CLanguageLocale.h"
#include "expression/nodes/CExpression.h"
#include "paint/styles/CFontElement.h"
#include "report/definitions/document/CPrintReferences.h"
#include "report/definitions/reader/CPrintReadDef.h"
#include "report/definitions/values/CKeywordTable.h"
#include "report/output/run/CPrintDocument.h"

#include <memory>
#include <optional>

class CPrintImportLibraries;
class CPrintObjectManager;
class CPrintObjects;
enum class CatalogueKey;
struct CDefinitionSource;
struct CInstantiateContext;
struct CPrintParentInfo;
struct CPrintSortDescriptor;

// A font that a definition declares.
struct CFontIDName
{
    QCString name;
    CFontElementPtr element;
};
using CFontIDArray = std::vector<CFontIDName>;

// A file of report definitions: its catalogue, and the one definition that is loaded from it. Loading reads the
// definition into items, and lets the items make the print objects under a root.
//
// It is made, loaded and freed on the GUI thread, for one print command. Print objects and their expressions point to
// the document and its items, so it must outlive their last use. While pages are laid out, the formatter's thread may
// parse expressions and report errors through it.
class CPrintDocumentFile : public CPrintDocument
{
public:
    // The item classes are defined in report/definitions/items.
    class CItemBase;
    class CItem;
    class CCollection;
    class CCode;
    class CIf;
    class CElse;
    class CRepeat;
    class CItemBlock;
    class CEdit;
    class CEditField;
    class CEditFieldAsk;
    class CPageSetup;
    class CPageBreak;
    class CGraph;
    class CCircle;
    class CImageBase;
    class CMetaFile;
    class CPicture;
    class CSvg;
    class QmBitmap;
    class CQFont;

    using CItems = std::vector<CItemBase*>;
    using CItemFactory = std::unique_ptr<CItemBase> (*)();
    template<class Item> static std::unique_ptr<CItemBase> MakeItem() { return std::make_unique<Item>(); }

    // A Set or Global statement, as it was read.
    struct CVariable
    {
        QCString name;
        QCString value;
        // The name of the object that owns the variable; empty for the object in which the statement stands.
        QCString context;
        // The indices of an array element as they were written, such as "[2][3]".
        QCString index;
        // Bits of PrintPhase.
        unsigned phase = 0;
        int line = -1;
        // The assignment operator, such as "=" or "+=".
        QCString assignment;
    };
    using CVariables = std::vector<CVariable>;

    // The root receives the print objects and is not owned. A file name without a folder is
    // looked for as ResolveDefinitionFile does.
    CPrintDocumentFile(CPrintBaseDocument* owner, const QCString& catalogueSection, const QCString& settingsApplication,
        const QCString& fileName, CPrintObjects* root);
    ~CPrintDocumentFile() override;

    // --- The file

    void SetDefinitionFile(const QCString& fileName);
    QCString GetFileName() const override { return m_fileName; }
    QCString GetFilePath() const override { return m_path; }
    CPrintDocumentFile* AsFileDocument() override { return this; }
    // Looks for the file in the folder that the user's setting PrintPath names, then in that of the machine's setting,
    // then under the name itself if it has a folder, and last beside the program. Returns the name unchanged when the
    // file is not found.
    virtual QCString ResolveDefinitionFile(const QCString& fileName) const;
    // Looks for a picture in the same places. If none has a file of this name, one with other capitals will do.
    QCString ResolvePicture(const QCString& fileName) const;

    CPrintReadDef& GetReader() { return m_reader; }
    int GetCurrentLine() const { return m_reader.GetCurrentLine(); }
    // Reports an error in the definition. The message is plain text; see FillInMessage. It may be called on any thread.
    void ReportError(const QString& message, int line = CPrintReadDef::CurrentLine)
    {
        m_reader.ReportErrorText(message, line);
    }

    // --- The catalogue

    void ReadCatalogue();
    const CPrintDocDefinitions& GetDefinitions() const { return m_reader.GetDefinitions(); }
    int GetCatalogueVersion() const { return m_catalogueVersion; }
    // The manager is not owned and may be null.
    void SetObjectManager(CPrintObjectManager* manager) { m_objectManager = manager; }
    CPrintObjectManager* GetObjectManager() const { return m_objectManager; }
    // Returns the entries that a wizard offers for printing, or else for writing to a file.
    CPrintDocDefinitions GetOfferedDefinitions(bool printing) const;
    void AddWizardPages(CPrintObjects& root) override;
    static bool IsDevelopmentComputer();

    // --- Loading

    // Builds the entry's print objects under the root. Errors go to the reader. After most of them
    // the rest is built all the same; the load only fails when ParseDefinition does.
    [[nodiscard]] bool Load(CPrintObjects& root, CPrintDocDefinition& entry, int argument) override;
    // The first half of Load: reads the entry's section into items. Returns false when the file can't be read, the
    // section is missing, an object kind is unknown or the definition exceeds a limit.
    bool ParseDefinition(CPrintDocDefinition& entry);
    // The items that stand inside no other item.
    const CItems& GetTopItems() const { return m_topItems; }
    // Instantiates the items in turn. When one fails, it reports that, skips the rest and returns false.
    virtual bool AttachObjects(CInstantiateContext& context, const CItems& items);
    // Resolves the links, PrintIf lists and joins that were waiting for their names, and then the root's deferred
    // relations.
    void ResolveReferences();

    // Fills the tables of object kinds, properties and join words. An override calls the base and then adds its own.
    virtual void InitKeywordTables();
    CKeywordTable<CItemFactory>& GetObjectKinds() { return m_objectKinds; }
    CKeywordTable<int>& GetProperties() { return m_properties; }
    CKeywordTable<int>& GetJoinWords() { return m_joinWords; }

    // --- Services for items and expressions

    CPrintObjects* GetRoot() const { return m_root; }
    // The catalogue entry that was loaded last; null before the first load.
    CPrintDocDefinition* GetLoadedDefinition() const { return m_reader.GetConditionSource(); }

    // Parses the expression at the position and moves the position behind it. Returns null for an invalid expression.
    CExpressionHolder CreateExpression(const ZnChar** position, CDefinitionSource& source) override;
    CExpressionHolder CreateExpressionFromText(const QString& text, CDefinitionSource& source);
    // A hook for names that a subclass adds to expressions, asked after the parser's own names. The base knows none.
    virtual CExpressionHolder ParseIdentifier(const ZnChar** position, CDefinitionSource& source);
    // Returns null when the expression is null or has a type that no field can print.
    virtual std::unique_ptr<CPrintTextField> CreateTextField(const CExpressionHolder& expression, unsigned statistic);
    // Makes the names of an object's statements known to its expressions, before CompileVariables compiles them.
    void DeclareVariables(const CVariables& variables, CPrintObject& defaultContext) const;
    void CompileVariables(const CVariables& variables, CPrintObject& defaultContext);
    // Parses the property Order: keys separated by commas, each optionally followed by ASC, DESC, ASC_NUMERIC or
    // DESC_NUMERIC.
    void ParseSortOrder(const QString& text, CPrintObject* object, CPrintSortDescriptor& order, int line);
    // Reads the kind of a join from a join word or a number. Returns false when the word is no valid kind.
    bool ReadJoinKind(const QString& word, int& kind) const;

    // The named objects and fields of the loaded definition, and the links that still wait for them.
    CPrintReferences& GetReferences() { return m_references; }
    // Returns the object with this Name, or the root for "Global"; null for an unknown name.
    CPrintObject* FindVariableContext(const QString& name) const;
    // Finds the target of a join, starting at the object: "This", "Parent", "DocParam" for the root, or the nearest
    // enclosing collection with this name. Returns null when there is none.
    virtual CPrintObject* FindReferencedObject(const QString& name, CPrintObject& object) const;
    // Both connect the link to what it names: at once if that exists, or else when all objects have been made.
    void AddObjectLink(CPrintExpressionLink& link) { m_references.AddObjectLink(link, GetCurrentLine()); }
    void AddFieldLink(CPrintExpressionFieldLink& link) { m_references.AddFieldLink(link, GetCurrentLine()); }
    void RemovePendingLink(const CExpression& link) { m_references.RemovePendingLink(link); }

    // The values that expressions read as "&Name;". They must be filled in before a definition is loaded, because
    // expressions keep the addresses of the values.
    std::map<QString, int>& GetGlobals() { return m_globals; }
    std::map<QString, QCString>& GetTextVariables() { return m_textVariables; }

    // The options with which parsers look for data. Code that swaps in other options must swap these back afterwards.
    CPrintParentInfo& GetParentInfo() const { return *m_parentInfo; }
    std::unique_ptr<CPrintParentInfo> SwapParentInfo(std::unique_ptr<CPrintParentInfo> info);
    // True when an expression whose type isn't known yet may be left unparsed until its first use. It is false while
    // such an expression is finally parsed.
    bool DefersExpressions() const { return m_defersExpressions; }
    void SetDefersExpressions(bool defers) { m_defersExpressions = defers; }
    CPrintImportLibraries& GetLibraries() const { return *m_libraries; }

    // GetFontCount counts the Font items that have been read; GetFonts holds the fonts of those that were instantiated.
    int GetFontCount() const { return m_fontCount; }
    CFontIDArray& GetFonts() { return m_fonts; }
    // Null for an unknown name.
    CFontElementPtr FindFont(const QString& name) const;
    void ApplyFontById(const QString& name, CFontElementPtr& element) const;

    // The text of Formula=[Schoolname].
    const QCString& GetSchoolName() const { return m_schoolName; }
    void SetSchoolName(const QString& name) { m_schoolName = name; }
    // The language of the dates for which no object names one. An application may set it; no definition does.
    const CLanguageLocale& GetLanguage() const { return m_language; }
    void SetLanguage(const CLanguageLocale& language) { m_language = language; }
    // The answer that an asked field without a Default proposes: the last Default that was read.
    const QCString& GetAskDefault() const { return m_askDefault; }
    void SetAskDefault(const QString& text) { m_askDefault = text; }

protected:
    virtual CPrintDocDefinitionPtr CreateDocDefinition();
    // An override returns true when it has applied the key itself.
    virtual bool HandleCatalogueKey(CPrintDocDefinition&, CatalogueKey, const QCString& /*value*/) { return false; }
    virtual void OnEntryRead(CPrintDocDefinition&) {}
    virtual void OnBeginRead(CPrintDocDefinition&) {}
    virtual void OnEndRead() {}
    virtual QCString MapOutputFileName(const QCString& name) const { return name; }
    virtual bool RegisterModules(const CPrintDocDefinition& entry);

    // Names for the values of the catalogue's keys LParam, WParam and Next.
    CKeywordTable<int> m_lParamNames;
    CKeywordTable<int> m_wParamNames;
    CKeywordTable<int> m_pageNames;

private:
    class CCatalogueParser;
    class CStatementParser;

    // Returns the path of the file with this name in the folder, if it is there.
    using FileFinder = std::optional<QString> (*)(const QString& folder, const QString& name);

    std::optional<QString> SearchFile(const QString& fileName, FileFinder find) const;
    void ReportUnreadableFile();
    bool ParseSection(CPrintDocDefinition& entry);
    void ForgetDefinition();
    CPrintObject* FindOwner(const CVariable& variable, CPrintObject& defaultContext) const;
    void CompileVariable(const CVariable& variable, CPrintObject& defaultContext);
    void RegisterModule(const QString& declaration);

    const QCString m_catalogueSection;
    const QCString m_settingsApplication;
    QCString m_path;
    QCString m_fileName;
    int m_catalogueVersion = 0;
    CPrintReadDef m_reader;
    CPrintObjects* m_root;
    CPrintObjectManager* m_objectManager = nullptr;

    CKeywordTable<CItemFactory> m_objectKinds;
    CKeywordTable<int> m_properties;
    CKeywordTable<int> m_joinWords;

    // Declared before the members that may hold an expression of a plug-in, so that the plug-ins are unloaded after
    // them.
    std::unique_ptr<CPrintImportLibraries> m_libraries;
    // Owns all items, in the order of their opening braces.
    std::vector<std::unique_ptr<CItemBase>> m_items;
    CItems m_topItems;
    int m_fontCount = 0;
    CFontIDArray m_fonts;
    CPrintReferences m_references;

    std::map<QString, int> m_globals;
    std::map<QString, QCString> m_textVariables;
    std::unique_ptr<CPrintParentInfo> m_parentInfo;
    bool m_defersExpressions = true;
    CLanguageLocale m_language;
    QCString m_schoolName;
    QCString m_askDefault;
    bool m_hasWarnedOfPrintIfGrid = false;
};
