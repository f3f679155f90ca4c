// What tests ask of the sanitizers, for the build that has none.
#ifndef __SANITIZE_ADDRESS__
#include <malloc.h>
#include <sanitizer/common_interface_defs.h>
#include <sanitizer/lsan_interface.h>

void __sanitizer_set_report_fd(void*) {}
void __sanitizer_print_stack_trace() {}
int __lsan_do_recoverable_leak_check() {
  return 0;
}
extern "C" std::size_t __sanitizer_get_current_allocated_bytes() {
  auto taken = mallinfo2();
  return taken.uordblks + taken.hblkhd;
}
#endif
