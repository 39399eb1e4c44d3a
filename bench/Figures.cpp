// Runs each of a program's benchmarks five times, and prints the median in one line: name, value,
// unit. The value is CPU time, unless the benchmark sets the counter "value". The benchmark's label
// is then the unit.
#include <benchmark/benchmark.h>

#include <cstdio>
#include <filesystem>

namespace
{
class FigureReporter : public benchmark::BenchmarkReporter
{
public:
    bool ReportContext(const Context&) override { return true; }

    void ReportRuns(const std::vector<Run>& runs) override
    {
        for (const Run& run : runs)
        {
            const std::string& name = run.run_name.function_name;
            if (run.error_occurred)
                std::printf("%-28s failed: %s\n", name.c_str(), run.error_message.c_str());
            else if (run.run_type == Run::RT_Aggregate && run.aggregate_name == "median")
            {
                const auto value = run.counters.find("value");
                const bool isTime = value == run.counters.end();
                std::printf("%-28s %12.4g %s\n", name.c_str(),
                            isTime ? run.GetAdjustedCPUTime() : double(value->second),
                            isTime ? benchmark::GetTimeUnitString(run.time_unit)
                                   : run.report_label.c_str());
            }
            std::fflush(stdout);
        }
    }
};
}    // namespace

int main(int count, char** arguments)
{
    std::vector<char*> all(arguments, arguments + count);
    std::string repetitions = "--benchmark_repetitions=5";
    all.insert(all.begin() + 1, repetitions.data());
    int argumentCount = static_cast<int>(all.size());
    benchmark::Initialize(&argumentCount, all.data());
    FigureReporter reporter;
    std::filesystem::current_path(SOURCE_FOLDER);
    benchmark::RunSpecifiedBenchmarks(&reporter);
}
