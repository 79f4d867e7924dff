#include "base/xml/CXMLDefaultFile.h"
#include "base/xml/CXMLFile.h"

#include <QFile>
#include <QTemporaryFile>
#include <QXmlStreamReader>

#include <benchmark/benchmark.h>

#include <sys/resource.h>

namespace {

constexpr qint64 replySize = 50'000'000;

// Returns the path of a large reply of the web service with rows of homework, which is written on first use.
QString ReplyPath()
{
    static QTemporaryFile file;
    if (file.isOpen())
        return file.fileName();
    file.open();
    file.write("<Data>\r\n  <ReadDate>2024-09-02 08:15:00</ReadDate>\r\n  <Infos>\r\n");
    for (int row = 0; file.pos() < replySize; ++row) {
        file.write(QStringLiteral(
            "    <Info>\r\n      <GlobalID>%1000000005c3a4e7f9b2d6081</GlobalID>\r\n"
            "      <CourseSchedule>%2</CourseSchedule>\r\n      <ScheduleID>%2417</ScheduleID>\r\n"
            "      <Opdracht>0</Opdracht>\r\n      <Start>2024-09-02 08:30:00</Start>\r\n"
            "      <End>2024-09-02 09:20:00</End>\r\n      <Category>3</Category>\r\n"
            "      <Text>Lees hoofdstuk 4 &amp; maak de oefeningen 12 tot en met 18 op bladzijde 96.</Text>\r\n"
            "      <CreatorType>2</CreatorType>\r\n      <Creator>1207</Creator>\r\n"
            "      <TargetType>1</TargetType>\r\n      <Target>88</Target>\r\n"
            "      <Resource></Resource>\r\n      <Deleted></Deleted>\r\n    </Info>\r\n")
                       .arg(row, 7, 10, QLatin1Char('0'))
                       .arg(100000 + row)
                       .toUtf8());
    }
    file.write("  </Infos>\r\n</Data>\r\n");
    file.flush();
    return file.fileName();
}

// Returns the peak memory of the whole program so far, so earlier benchmarks count too.
double PeakMebibytes()
{
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    return static_cast<double>(usage.ru_maxrss) / 1024;
}

template<class Read> void ReadReply(benchmark::State& state, Read read)
{
    const QString path = ReplyPath();
    for (auto _ : state)
        benchmark::DoNotOptimize(read(path));
    state.SetBytesProcessed(state.iterations() * QFile(path).size());
    state.counters["peak_MiB"] = PeakMebibytes();
}

void XmlPullReader(benchmark::State& state)
{
    ReadReply(state, [](const QString& path) {
        CXMLDefaultFile source(CTextEncodingFormat::TextCodec::Utf8);
        source.Open(path);
        CXMLFile reader;
        reader.JoinLines = reader.KeepLineBreaks = true;
        reader.Attach(&source);
        CXmlValue value;
        int kind = 0;
        qint64 characters = 0;
        while (reader.ReadNext(value, kind))
            characters += value.GetLength();
        return characters;
    });
}
BENCHMARK(XmlPullReader)->Unit(benchmark::kMillisecond);

void XmlQXmlStreamReader(benchmark::State& state)
{
    ReadReply(state, [](const QString& path) {
        QFile file(path);
        file.open(QIODevice::ReadOnly);
        QXmlStreamReader reader(&file);
        qint64 characters = 0;
        while (!reader.atEnd()) {
            reader.readNext();
            characters += reader.isCharacters() ? reader.text().size() : reader.name().size();
        }
        return characters;
    });
}
BENCHMARK(XmlQXmlStreamReader)->Unit(benchmark::kMillisecond);

} // namespace
