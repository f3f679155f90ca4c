// Parsers are built so that they call these at each of their steps (CMakeLists.txt). It means something only
// to fuzzing, which has functions of its own.
extern "C" {
__attribute__((weak)) void __sanitizer_cov_trace_pc() {}
__attribute__((weak)) void __sanitizer_cov_trace_cmpf(float, float) {}
__attribute__((weak)) void __sanitizer_cov_trace_cmpd(double, double) {}
}
