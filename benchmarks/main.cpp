#include <benchmark/benchmark.h>

#include <cstdio>

namespace {

// One line a figure: its name, then the time of one turn in microseconds, then whatever the benchmark counts itself.
class Figures : public benchmark::BenchmarkReporter {
  bool ReportContext(const Context&) override { return true; }

  void ReportRuns(const std::vector<Run>& runs) override {
    for (const auto& run : runs) {
      const auto name = run.benchmark_name();
      if (run.error_occurred) {
        std::fprintf(stderr, "%s: %s\n", name.c_str(), run.error_message.c_str());
        continue;
      }
      std::printf("%s_us %.4g\n", name.c_str(), run.real_accumulated_time / static_cast<double>(run.iterations) * 1e6);
      for (const auto& [counter, value] : run.counters) {
        std::printf("%s_%s %.4g\n", name.c_str(), counter.c_str(), value.value);
      }
    }
    std::fflush(stdout);
  }
};

}

int main(int count, char** arguments) {
  benchmark::Initialize(&count, arguments);
  Figures figures;
  benchmark::RunSpecifiedBenchmarks(&figures);
}
