// Options of the sanitizers, linked into every program that is built with them. The font and graphics libraries
// keep memory until the process ends: that isn't our leak.
extern "C" {
const char* __asan_default_options();
const char* __lsan_default_suppressions();
const char* __lsan_default_options();
const char* __tsan_default_suppressions();
int dlclose(void*) noexcept;

const char* __lsan_default_suppressions() { return "leak:libfontconfig\nleak:_dri.so\n"; }
// These libraries use locks that the thread sanitizer doesn't recognize.
const char* __tsan_default_suppressions() {
    return "race:librsvg\nrace:libfontconfig\nrace:libpango\nrace:libglib\nrace:tzset_internal\nrace:_dri."
           "so\n";
}
const char* __lsan_default_options() { return "print_suppressions=0"; }
// By default, the address sanitizer guesses where a library's thread-local memory begins. With one heap layout in
// 256 the guess is wrong and the leak check crashes. Leaks are found without it, too.
const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }
// Keep libraries loaded: the suppressions need their names.
int dlclose(void*) noexcept { return 0; }
}
