#pragma once

#include <cstdint>

// What a plug-in implements to bring tables of fields into report expressions. It is a
// shared library that exports
//     extern "C" CFieldParser* CreateFieldParser();
// The order of the virtual functions is the contract with plug-ins that were built before:
// reserved places stay, and nothing is deleted but through Release. Texts are terminated
// UTF-16. All calls come from one thread at a time.

enum class ImportKeyForm : int { None = 0, Integer = 1, Text = 2, Integer2 = 4, Range = 8, Text2 = 16 };
enum class ImportFieldType : int { Unknown = 0, Empty = 1, Text = 2, Integer = 3, Double = 4, Currency = 5, Decimal = 6, Date = 7, Unsigned = 8 };

// The member that belongs to the field's type: money in ten-thousandths, dates as day numbers.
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
    // For every text that a getter gave.
    virtual void FreeText(char16_t* text) = 0;
    // With the key that is written in brackets behind the field's name.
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
    // The answer tells whether the table could be asked at all.
    virtual bool IsReady(bool* isReady) = 0;
    // The table keeps the text.
    virtual const char16_t* GetFieldName(unsigned index) = 0;
    virtual void Reserved5() {}
    // To the first record with the key; the last argument holds flags.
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
    // The field whose name begins the text, and how many characters that takes; else null.
    virtual CImportedField* FindField(const char16_t* text, int* consumed, unsigned flags) = 0;
    virtual void Reserved3() {}
    virtual CImportedTable* GetTable(unsigned index) = 0;
    virtual unsigned GetTableCount() = 0;
    virtual void Reserved6() {}
    // With the parameter of the definition's import statement.
    virtual bool Init(const char16_t* parameter) = 0;

protected:
    ~CFieldParser() = default;
};
