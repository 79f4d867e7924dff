// A plug-in for the tests. It refuses the parameter "refuse"; its fields are
//   Owner         the parameter
//   Mark[pupil]   half the length of the name
//   Pupil[n]      "pupil n", for n from 1
// and its one table has as many records as the key says.

#include "report/definitions/plugins/FieldParserInterface.h"

#include <string>

namespace {

char16_t* CopyText(const std::u16string& text)
{
    auto* const copy = new char16_t[text.size() + 1]();
    text.copy(copy, text.size());
    return copy;
}

class Field final : public CImportedField
{
public:
    Field(ImportFieldType type, ImportKeyForm keyForm, std::u16string owner)
        : m_type(type), m_keyForm(keyForm), m_owner(std::move(owner))
    {
    }

    void Release() override { delete this; }
    void FreeText(char16_t* text) override { delete[] text; }
    void GetType(ImportFieldType* type, ImportKeyForm* keyForm) override
    {
        *type = m_type;
        *keyForm = m_keyForm;
    }
    bool GetText(char16_t** text) override
    {
        *text = CopyText(m_owner);
        return true;
    }
    bool GetTextByInteger(std::int32_t key, char16_t** text) override
    {
        if (key > 0)
            *text = CopyText(u"pupil " + std::u16string(1, char16_t(u'0' + key)));
        return key > 0;
    }
    bool GetNumberByText(const char16_t* key, CImportNumber* number) override
    {
        number->real = std::u16string(key).size() / 2.0;
        return true;
    }

private:
    ImportFieldType m_type;
    ImportKeyForm m_keyForm;
    std::u16string m_owner;
};

class Table final : public CImportedTable
{
public:
    void Release() override { delete this; }
    bool GetKeyForm(ImportKeyForm* keyForm) override
    {
        *keyForm = ImportKeyForm::Integer;
        return true;
    }
    bool IsReady(bool* isReady) override { return *isReady = true; }
    const char16_t* GetFieldName(unsigned index) override { return index == 0 ? u"Mark" : nullptr; }
    bool SeekInteger(std::int32_t key, unsigned) override { return (m_left = key) > 0; }
    bool Next() override { return --m_left > 0; }

private:
    int m_left = 0;
};

class Parser final : public CFieldParser
{
public:
    void Release() override { delete this; }
    CImportedField* FindField(const char16_t* text, int* consumed, unsigned) override
    {
        const auto take = [&](std::u16string_view name) {
            *consumed = static_cast<int>(name.size());
            return std::u16string_view(text).substr(0, name.size()) == name;
        };
        if (take(u"Owner"))
            return new Field(ImportFieldType::Text, ImportKeyForm::None, m_parameter);
        if (take(u"Mark"))
            return new Field(ImportFieldType::Double, ImportKeyForm::Text, {});
        return take(u"Pupil") ? new Field(ImportFieldType::Text, ImportKeyForm::Integer, {}) : nullptr;
    }
    CImportedTable* GetTable(unsigned) override { return new Table; }
    unsigned GetTableCount() override { return 1; }
    bool Init(const char16_t* parameter) override { return (m_parameter = parameter) != u"refuse"; }

private:
    std::u16string m_parameter;
};

} // namespace

extern "C" __attribute__((visibility("default"))) CFieldParser* CreateFieldParser()
{
    return new Parser;
}
