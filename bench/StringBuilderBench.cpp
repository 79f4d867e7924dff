#include "base/strings/CSafeStringBuilder.h"

#include <QString>

#include <benchmark/benchmark.h>

// Builds the same text from many small pieces, once with CSafeStringBuilder and once with QString.
namespace {

const QString columns[] = {"GlobalID", "CourseSchedule", "ScheduleID", "Start", "End", "Category", "Text"};

// Builds state.range(0) statements like those of the local store.
void BuilderStatement(benchmark::State& state)
{
    for (auto _ : state) {
        CSafeStringBuilder text;
        for (int row = 0; row < state.range(0); ++row) {
            text.Append(u"INSERT OR REPLACE INTO Info (");
            for (const QString& column : columns) {
                text.AppendQString(column);
                text.AppendChar(',');
            }
            text.Append(u") VALUES (");
            for (int value = 0; value < 7; ++value) {
                text.AppendInt(row + value);
                text.AppendChar(',');
            }
            text.Append(u");");
        }
        benchmark::DoNotOptimize(text.GetText());
    }
}
BENCHMARK(BuilderStatement)->Arg(1)->Arg(1000);

void BuilderQStringStatement(benchmark::State& state)
{
    for (auto _ : state) {
        QString text;
        for (int row = 0; row < state.range(0); ++row) {
            text += QStringView(u"INSERT OR REPLACE INTO Info (");
            for (const QString& column : columns) {
                text += column;
                text += QChar(',');
            }
            text += QStringView(u") VALUES (");
            for (int value = 0; value < 7; ++value) {
                text += QString::number(row + value);
                text += QChar(',');
            }
            text += QStringView(u");");
        }
        benchmark::DoNotOptimize(text.constData());
    }
}
BENCHMARK(BuilderQStringStatement)->Arg(1)->Arg(1000);

void BuilderCharacters(benchmark::State& state)
{
    for (auto _ : state) {
        CSafeStringBuilder text;
        for (int i = 0; i < state.range(0); ++i)
            text.AppendChar(static_cast<ZnChar>('a' + i % 26));
        benchmark::DoNotOptimize(text.GetText());
    }
}
BENCHMARK(BuilderCharacters)->Arg(100)->Arg(100000);

void BuilderQStringCharacters(benchmark::State& state)
{
    for (auto _ : state) {
        QString text;
        for (int i = 0; i < state.range(0); ++i)
            text += QChar('a' + i % 26);
        benchmark::DoNotOptimize(text.constData());
    }
}
BENCHMARK(BuilderQStringCharacters)->Arg(100)->Arg(100000);

} // namespace
