#pragma once

#include <cstdint>

// The interfaces that a plug-in implements to bring tables of fields into report expressions. A plug-in is a shared
// library that exports extern "C" CFieldParser* CreateFieldParser().
//
// Plug-ins that are already built depend on the order of the virtual functions, so the reserved ones must stay. Objects
// are freed only through Release. Texts are null-terminated UTF-16. All calls come from one thread at a time.

enum class ImportKeyForm : int { None = 0, Integer = 1, Text = 2, Integer2 = 4, Range = 8, Text2 = 16 };
enum class ImportFieldType : int {
    Unknown = 0,
    Empty = 1,
    Text = 2,
    Integer = 3,
    Double = 4,
    Currency = 5,
    Decimal = 6,
    Date = 7,
    Unsigned = 8
};

// A getter fills the member that suits the field's type. Money is in ten-thousandths, and dates are day numbers in
// real.
union CImportNumber
{
    std::int32_t integer;
    double real;
    std::int64_t currency;
};

class CImportedField
{
public:
    virtual void Reserved0() {}
    virtual void Release() = 0;
    // Called for every text that a getter has returned.
    virtual void FreeText(char16_t* text) = 0;
    // Gives the field's type, and the form of the key that expressions write in brackets behind its name.
    virtual void GetType(ImportFieldType* type, ImportKeyForm* keyForm) = 0;
    virtual void Reserved4() {}
    virtual void Reserved5() {}
    virtual bool GetTextByInteger(std::int32_t, char16_t**) { return false; }
    virtual bool GetTextByText(const char16_t*, char16_t**) { return false; }
    virtual void Reserved8() {}
    virtual bool GetTextByInteger2(std::int32_t, char16_t**) { return false; }
    virtual bool GetTextByRange(std::int32_t, std::int32_t, char16_t**) { return false; }
    virtual bool GetNumberByInteger(std::int32_t, CImportNumber*) { return false; }
    virtual bool GetNumberByText(const char16_t*, CImportNumber*) { return false; }
    virtual void Reserved13() {}
    virtual bool GetNumberByInteger2(std::int32_t, CImportNumber*) { return false; }
    virtual bool GetNumberByRange(std::int32_t, std::int32_t, CImportNumber*) { return false; }
    virtual bool GetNumber(CImportNumber*) { return false; }
    virtual bool GetText(char16_t**) { return false; }

protected:
    ~CImportedField() = default;
};

class CImportedTable
{
public:
    virtual void Reserved0() {}
    virtual void Release() = 0;
    virtual bool GetKeyForm(ImportKeyForm* keyForm) = 0;
    // The return value tells whether the table could be asked at all.
    virtual bool IsReady(bool* isReady) = 0;
    // The table keeps ownership of the text.
    virtual const char16_t* GetFieldName(unsigned index) = 0;
    virtual void Reserved5() {}
    // Each of these moves to the first record with the key. The last argument holds flags.
    virtual bool SeekInteger(std::int32_t, unsigned) { return false; }
    virtual bool SeekText(const char16_t*, unsigned) { return false; }
    virtual bool SeekText2(const char16_t*, unsigned) { return false; }
    virtual bool SeekInteger2(std::int32_t, unsigned) { return false; }
    virtual bool SeekRange(std::int32_t, std::int32_t, unsigned) { return false; }
    virtual void Reserved11() {}
    virtual bool Next() = 0;

protected:
    ~CImportedTable() = default;
};

class CFieldParser
{
public:
    virtual void Reserved0() {}
    virtual void Release() = 0;
    // Returns the field whose name begins the text, and sets consumed to the length of that name; else returns null.
    virtual CImportedField* FindField(const char16_t* text, int* consumed, unsigned flags) = 0;
    virtual void Reserved3() {}
    virtual CImportedTable* GetTable(unsigned index) = 0;
    virtual unsigned GetTableCount() = 0;
    virtual void Reserved6() {}
    // The parameter is the Path of the catalogue's key Module. Returning false makes the plug-in unusable.
    virtual bool Init(const char16_t* parameter) = 0;

protected:
    ~CFieldParser() = default;
};
