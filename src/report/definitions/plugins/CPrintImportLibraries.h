#pragma once

#include "base/core/CExpressionTypedRoot.h"
#include "base/strings/QCString.h"
#include "report/definitions/plugins/FieldParserInterface.h"

#include <map>
#include <memory>
#include <optional>
#include <vector>

class QLibrary;

// Owns an object of a plug-in.
struct CReleaseImported
{
    template<class T> void operator()(T* object) const { object->Release(); }
};
template<class T> using CImportedPtr = std::unique_ptr<T, CReleaseImported>;

// Whom a table asks for the key, in the form that it declares.
class CImportKeySource
{
public:
    virtual ~CImportKeySource() = default;

    virtual int GetInteger() const = 0;
    virtual QCString GetText() const = 0;
    virtual QCString GetText2() const { return GetText(); }
    virtual int GetInteger2() const { return GetInteger(); }
    // From and to.
    virtual std::pair<int, int> GetRange() const = 0;
};

// A table of a plug-in. Without one it has no records and no fields.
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

// One plug-in, loaded on first use and only once. One that can't be loaded, or refuses its
// parameter, knows no fields and has no tables. It owns the fields and tables that it hands out.
class CImportLibrary
{
public:
    // An empty path is never loaded.
    CImportLibrary(QString path, QCString parameter);
    ~CImportLibrary();

    bool EnsureLoaded();
    bool IsLoaded() const { return m_loadResult.value_or(false); }

    // The field whose name stands at the position, which moves behind it.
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

// A field, and the library that must stay loaded for it.
using CImportedFieldPtr = std::shared_ptr<CImportedField>;

// The plug-ins that a definition imports. Used by one thread at a time.
class CPrintImportLibraries
{
public:
    // Plug-ins lie in "plugins" in the administrator's folder.
    CPrintImportLibraries();
    explicit CPrintImportLibraries(QString folder) : m_folder(std::move(folder)) {}

    // Definitions come from outside, so a name only chooses among the folder's plug-ins: one
    // with a folder in it is never loaded. "Marks", "Marks.dll" and "Marks.so" are the same.
    void AddLibrary(const QCString& name, const QCString& parameter);

    // The first library that knows the name at the position, which moves behind it.
    CImportedFieldPtr FindField(const ZnChar** position, unsigned flags = 0);
    // Of the first library that is loaded already and has so many tables.
    CPrintImportTable* GetTableByIndex(unsigned index);

private:
    QString m_folder;
    std::vector<std::shared_ptr<CImportLibrary>> m_libraries;
};
