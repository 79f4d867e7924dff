#include "expression/nodes/CExpressionBasicPtr.h"
#include "expression/parser/CExpressionBasicParse.h"

#include <benchmark/benchmark.h>
#include <sqlite3.h>

#include <memory>

// Evaluates one condition with two bound variables over a million rows, and the same in SQLite for comparison.

namespace {

thread_local std::size_t allocations = 0;

constexpr int rowCount = 1000000;
constexpr const char* names[] = {"Jan", "Zo", "Marie-Claire van den Berg", ""};
constexpr std::size_t nameCount = std::size(names);

double ValueOf(int row)
{
    return row % 16;
}

class CRowParse : public CExpressionBasicParse
{
public:
    double value = 0;
    QCString name;

private:
    CExpressionHolder ParseIdentifier(const ZnChar** position, const CExpressionParseEnvironment* environment) override
    {
        QCString word;
        const ZnChar* end = nullptr;
        const bool isWord = ReadStringLiteral(*position, word, &end, true);
        const bool isName = isWord && word == u"Name";
        if (!isName && !(isWord && word == u"Value"))
            return CExpressionBasicParse::ParseIdentifier(position, environment);
        *position = end;
        return new CExpressionBasicPtr(isName ? CTypedValuePtr(&name) : CTypedValuePtr(&value));
    }
};

void EvaluateExpression(benchmark::State& state)
{
    CRowParse row;
    const auto expression = row.ParseSource("Value * 1.21 + 3 > 10 && Len(Name) > 2", true);
    const QCString texts[nameCount] = {names[0], names[1], names[2], names[3]};
    int found = 0;
    allocations = 0;
    for (auto _ : state) {
        for (int i = 0; i < rowCount; ++i) {
            int isFound = 0;
            row.value = ValueOf(i);
            row.name = texts[i % nameCount];
            found += expression->EvaluateAs({ExpressionType::Bool, &isFound}) && isFound;
        }
    }
    state.counters["found"] = found / static_cast<double>(state.iterations());
    state.counters["allocations"] = static_cast<double>(allocations);
}
BENCHMARK(EvaluateExpression)->Unit(benchmark::kMillisecond);

void EvaluateSqlite(benchmark::State& state)
{
    sqlite3* database = nullptr;
    sqlite3_open(":memory:", &database);
    const std::unique_ptr<sqlite3, decltype(&sqlite3_close)> closer(database, sqlite3_close);
    sqlite3_stmt* prepared = nullptr;
    sqlite3_prepare_v2(database, "SELECT ?1 * 1.21 + 3 > 10 AND length(?2) > 2", -1, &prepared, nullptr);
    const std::unique_ptr<sqlite3_stmt, decltype(&sqlite3_finalize)> statement(prepared, sqlite3_finalize);
    int found = 0;
    for (auto _ : state) {
        for (int i = 0; i < rowCount; ++i) {
            sqlite3_bind_double(prepared, 1, ValueOf(i));
            sqlite3_bind_text(prepared, 2, names[i % nameCount], -1, SQLITE_STATIC);
            sqlite3_step(prepared);
            found += sqlite3_column_int(prepared, 0);
            sqlite3_reset(prepared);
        }
    }
    state.counters["found"] = found / static_cast<double>(state.iterations());
}
BENCHMARK(EvaluateSqlite)->Unit(benchmark::kMillisecond);

} // namespace

// This replacement of malloc counts the allocations of each thread.
extern "C" void* __libc_malloc(std::size_t size);
extern "C" void* malloc(std::size_t size)
{
    ++allocations;
    return __libc_malloc(size);
}
