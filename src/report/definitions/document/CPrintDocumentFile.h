#pragma once

#include "base/text/CLanguageLocale.h"
#include "expression/nodes/CExpression.h"
#include "paint/styles/CFontElement.h"
#include "report/definitions/document/CPrintReferences.h"
#include "report/definitions/reader/CPrintReadDef.h"
#include "report/definitions/values/CKeywordTable.h"
#include "report/output/run/CPrintDocument.h"

#include <memory>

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

// A file of report definitions: its catalogue, and the one definition of it that is loaded.
// Loading reads that into items, and lets the items make the print objects under a root.
//
// Made, loaded and freed on the GUI thread, for one print run. Print objects and their
// expressions point to the document and its items: it outlives their last use. While pages are
// laid out, the formatter's thread may parse expressions and report errors.
class CPrintDocumentFile : public CPrintDocument
{
public:
    // The items: report/definitions/items.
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
        // The object whose variable it is; empty for the declaring one.
        QCString context;
        // "[2][3]"
        QCString index;
        // Bits of PrintPhase.
        unsigned phase = 0;
        int line = -1;
        // "=", "+=", ...
        QCString assignment;
    };
    using CVariables = std::vector<CVariable>;

    // The root receives the print objects and is not owned. A file name without a folder is
    // looked for as ResolveDefinitionFile does.
    CPrintDocumentFile(CPrintBaseDocument* owner, const QCString& catalogueSection, const QCString& settingsApplication,
        const QCString& fileName, CPrintObjects* root);
    ~CPrintDocumentFile() override;

    // The file

    void SetDefinitionFile(const QCString& fileName);
    QCString GetFileName() const override { return m_fileName; }
    QCString GetFilePath() const override { return m_path; }
    CPrintDocumentFile* AsFileDocument() override { return this; }
    // In the folder of the setting PrintPath, the user's and then the machine's; as it is; or
    // beside the program. The name itself when it is nowhere.
    virtual QCString ResolveDefinitionFile(const QCString& fileName) const;

    CPrintReadDef& GetReader() { return m_reader; }
    int GetCurrentLine() const { return m_reader.GetCurrentLine(); }
    // Plain text; any thread.
    void ReportError(const QString& message, int line = CPrintReadDef::CurrentLine) { m_reader.ReportErrorText(message, line); }

    // The catalogue

    void ReadCatalogue();
    const CPrintDocDefinitions& GetDefinitions() const { return m_reader.GetDefinitions(); }
    int GetCatalogueVersion() const { return m_catalogueVersion; }
    // Not owned; may be null.
    void SetObjectManager(CPrintObjectManager* manager) { m_objectManager = manager; }
    CPrintObjectManager* GetObjectManager() const { return m_objectManager; }
    // What a wizard offers for printing, or else for writing to a file.
    CPrintDocDefinitions GetOfferedDefinitions(bool printing) const;
    void AddWizardPages(CPrintObjects& root) override;
    static bool IsDevelopmentComputer();

    // Loading

    // Builds the entry's print objects under the root. Errors go to the reader. After most of them
    // the rest is built all the same; the load only fails when ParseDefinition does.
    [[nodiscard]] bool Load(CPrintObjects& root, CPrintDocDefinition& entry, int argument) override;
    // Load's first half: reads the entry's section into items. False for a file that can't be
    // read, a missing section, an unknown object kind and a bound that is passed.
    bool ParseDefinition(CPrintDocDefinition& entry);
    // The items outside all others.
    const CItems& GetTopItems() const { return m_topItems; }
    // Instantiates the items in turn; false, and no further one, when an item makes nothing.
    virtual bool AttachObjects(CInstantiateContext& context, const CItems& items);
    // Links, print-if lists and joins that waited for their names; then the root's deferred items.
    void ResolveReferences();

    // The language's words. Whoever extends it adds his in InitKeywordTables, after the base's.
    virtual void InitKeywordTables();
    CKeywordTable<CItemFactory>& GetObjectKinds() { return m_objectKinds; }
    CKeywordTable<int>& GetProperties() { return m_properties; }
    CKeywordTable<int>& GetJoinWords() { return m_joinWords; }

    // What items and expressions ask

    CPrintObjects* GetRoot() const { return m_root; }
    // Null before the first load.
    CPrintDocDefinition* GetLoadedDefinition() const { return m_reader.GetConditionSource(); }

    // Parses at the position and moves it on; null for a text that is no expression.
    CExpressionHolder CreateExpression(const ZnChar** position, CDefinitionSource& source) override;
    CExpressionHolder CreateExpressionFromText(const QString& text, CDefinitionSource& source);
    // The document's own names, asked after the parser's; it has none.
    virtual CExpressionHolder ParseIdentifier(const ZnChar** position, CDefinitionSource& source);
    // Null for a type that no field can print.
    virtual std::unique_ptr<CPrintTextField> CreateTextField(const CExpressionHolder& expression, unsigned statistic);
    void CompileVariables(const CVariables& variables, CPrintObject& defaultContext);
    // Keys separated by commas, each with ASC, DESC, ASC_NUMERIC or DESC_NUMERIC behind it or not.
    void ParseSortOrder(const QString& text, CPrintObject* object, CPrintSortDescriptor& order, int line);
    // A join word's kind, else the number that the word begins with. False when that is no kind.
    bool ReadJoinKind(const QString& word, int& kind) const;

    // Named objects and fields, and what waits for them.
    CPrintReferences& GetReferences() { return m_references; }
    // The object of that Name, or the root for "Global"; else null.
    CPrintObject* FindVariableContext(const QString& name) const;
    // "This", "Parent", "DocParam", or the nearest collection of that name from the object up.
    virtual CPrintObject* FindReferencedObject(const QString& name, CPrintObject& object) const;
    // The node gets what it names now, or when all objects are there.
    void AddObjectLink(CPrintExpressionLink& link) { m_references.AddObjectLink(link, GetCurrentLine()); }
    void AddFieldLink(CPrintExpressionFieldLink& link) { m_references.AddFieldLink(link, GetCurrentLine()); }
    void RemovePendingLink(const CExpression& link) { m_references.RemovePendingLink(link); }

    // What expressions read as &Name;. Filled before a definition is loaded: expressions keep
    // the addresses of the values.
    std::map<QString, int>& GetGlobals() { return m_globals; }
    std::map<QString, QCString>& GetTextVariables() { return m_textVariables; }

    // The evaluation context; never null. Whoever puts another in its place puts this one back.
    CPrintParentInfo& GetParentInfo() const { return *m_parentInfo; }
    std::unique_ptr<CPrintParentInfo> SwapParentInfo(std::unique_ptr<CPrintParentInfo> info);
    // Whether an expression whose type isn't known yet may wait for its first use. Off while
    // such an expression is parsed at last.
    bool DefersExpressions() const { return m_defersExpressions; }
    void SetDefersExpressions(bool defers) { m_defersExpressions = defers; }
    CPrintImportLibraries& GetLibraries() const { return *m_libraries; }

    // The Font items that were read so far, and the fonts of those that were instantiated.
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
    // True when the document has applied the key itself.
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

    void ReportUnreadableFile();
    bool ParseSection(CPrintDocDefinition& entry);
    void ForgetDefinition();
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

    // Before all that may hold an expression of a library.
    std::unique_ptr<CPrintImportLibraries> m_libraries;
    // In the order of their opening braces.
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
