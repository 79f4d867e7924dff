#pragma once

#include <QString>

#include <cstdint>
#include <string>
#include <vector>

struct sqlite3_stmt;

namespace ZnSqLite {

// The values of one statement, in the order of its parameters. A plain value that moves
// to another thread; texts are kept as UTF-8, one behind the other.
class CSqlValues
{
public:
    CSqlValues& AddNull();
    CSqlValues& AddInt(std::int64_t value);
    CSqlValues& AddDouble(double value);
    // An empty text stays one.
    CSqlValues& AddText(const QString& text);

    int GetCount() const { return static_cast<int>(m_values.size()); }
    bool IsEmpty() const { return m_values.empty(); }
    void Clear();

    // Binds them from parameter 1 on. SQLite keeps pointers into this object until the
    // statement is reset or bound anew.
    int BindTo(sqlite3_stmt* statement) const;

private:
    enum class Kind : std::uint8_t { Null, Int, Double, Text };

    struct CValue
    {
        Kind kind;
        // Of a text: where it begins and how long it is.
        std::uint32_t offset;
        std::uint32_t length;
        std::int64_t integer;
        double real;
    };

    std::vector<CValue> m_values;
    std::string m_texts;
};

} // namespace ZnSqLite
