#pragma once

#include "base/core/CExpressionTypedRoot.h"
#include "base/strings/QCString.h"
#include "report/definitions/plugins/FieldParserInterface.h"

#include <map>
#include <memory>
#include <optional>
#include <vector>

class QLibrary;

// The deleter for objects of a plug-in, which are freed through their Release.
struct CReleaseImported
{
    template<class T> void operator()(T* object) const { object->Release(); }
};
template<class T> using CImportedPtr = std::unique_ptr<T, CReleaseImported>;

// Provides the key for a lookup in a plug-in's table, in whichever form that table declares.
class CImportKeySource
{
public:
    virtual ~CImportKeySource() = default;

    virtual int GetInteger() const = 0;
    virtual QCString GetText() const = 0;
    virtual QCString GetText2() const { return GetText(); }
    virtual int GetInteger2() const { return GetInteger(); }
    // Returns the start and the end of the range.
    virtual std::pair<int, int> GetRange() const = 0;
};

// Wraps a table of a plug-in. If the plug-in gave none, it has no records and no fields.
class CPrintImportTable : public CExpressionTypedRoot
{
public:
    explicit CPrintImportTable(CImportedPtr<CImportedTable> table) : m_table(std::move(table)) {}

    bool Seek(const CImportKeySource& key, unsigned flags);
    int CountRecords(const CImportKeySource& key);
    QCString GetFieldName(unsigned index) const;

private:
    CImportedPtr<CImportedTable> m_table;
};

// One plug-in, which is loaded on first use and only once. If it can't be loaded or refuses its parameter, it has no
// fields and no tables. It owns the fields and tables that it hands out.
class CImportLibrary
{
public:
    // An empty path is never loaded.
    CImportLibrary(QString path, QCString parameter);
    ~CImportLibrary();

    bool EnsureLoaded();
    bool IsLoaded() const { return m_loadResult.value_or(false); }

    // Returns the field whose name stands at the position, and moves the position behind the name; else null.
    CImportedField* FindFieldIn(const ZnChar** position, unsigned flags);
    CPrintImportTable* GetTable(unsigned index);
    void LoadAll();

private:
    bool Load();

    QString m_path;
    QCString m_parameter;
    std::optional<bool> m_loadResult;
    std::unique_ptr<QLibrary> m_library;
    std::map<unsigned, CPrintImportTable> m_tables;
    std::vector<CImportedPtr<CImportedField>> m_fields;
    CImportedPtr<CFieldParser> m_parser;
};

// A pointer to a field that also keeps the field's library loaded.
using CImportedFieldPtr = std::shared_ptr<CImportedField>;

// The plug-ins that a definition imports. Used by one thread at a time.
class CPrintImportLibraries
{
public:
    // Plug-ins lie in "plugins" in the administrator's folder.
    CPrintImportLibraries();
    explicit CPrintImportLibraries(QString folder) : m_folder(std::move(folder)) {}

    // Definitions are untrusted, so a name only chooses among the plug-ins in the folder; a name that contains a folder
    // is never loaded. "Marks", "Marks.dll" and "Marks.so" all name the same plug-in.
    void AddLibrary(const QCString& name, const QCString& parameter);

    // Returns the field from the first library that knows the name at the position, and moves the position behind it.
    CImportedFieldPtr FindField(const ZnChar** position, unsigned flags = 0);
    // Returns the table with this index from the first library that is already loaded and has one; else null.
    CPrintImportTable* GetTableByIndex(unsigned index);

private:
    QString m_folder;
    std::vector<std::shared_ptr<CImportLibrary>> m_libraries;
};
