#include "platform/processes/ProcessTimeZone.h"

#include <benchmark/benchmark.h>

int main(int argc, char** argv)
{
    // Like the planner itself; otherwise the look-ups of the time zone would be what is measured.
    KeepTimeZone();
    benchmark::Initialize(&argc, argv);
    if (benchmark::ReportUnrecognizedArguments(argc, argv))
        return 1;
    benchmark::RunSpecifiedBenchmarks();
    benchmark::Shutdown();
    return 0;
}
