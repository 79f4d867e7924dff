#pragma once

#include <QString>

#include <cstdint>
#include <string>
#include <vector>

struct sqlite3_stmt;

namespace ZnSqLite {

// The values for one statement, in the order of its parameters. The object holds copies, so it can be handed to another
// thread. Texts are kept as UTF-8 in one shared buffer.
class CSqlValues
{
public:
    CSqlValues& AddNull();
    CSqlValues& AddInt(std::int64_t value);
    CSqlValues& AddDouble(double value);
    // An empty text is bound as an empty text, not as NULL.
    CSqlValues& AddText(const QString& text);

    int GetCount() const { return static_cast<int>(m_values.size()); }
    bool IsEmpty() const { return m_values.empty(); }
    void Clear();

    // Binds the values from parameter 1 on. SQLite keeps pointers into this object until the statement is reset or
    // bound anew.
    int BindTo(sqlite3_stmt* statement) const;

private:
    enum class Kind : std::uint8_t { Null, Int, Double, Text };

    struct CValue
    {
        Kind kind;
        // For a text value, its position and length in m_texts.
        std::uint32_t offset;
        std::uint32_t length;
        std::int64_t integer;
        double real;
    };

    std::vector<CValue> m_values;
    std::string m_texts;
};

} // namespace ZnSqLite
