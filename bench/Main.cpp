// The benchmarks: bench [--benchmark_filter=...]
#include <benchmark/benchmark.h>

#include "engine/device/Paths.h"

// Settles on a fresh home before any benchmark runs; an unknown argument ends the program with 1
// and nothing measured.
int main(int count, char** arguments) {
  Paths::UseFreshHome();
  benchmark::Initialize(&count, arguments);
  if (benchmark::ReportUnrecognizedArguments(count, arguments)) return 1;
  benchmark::RunSpecifiedBenchmarks();
}
