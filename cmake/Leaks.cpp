// Part of every program that is built with the sanitizers, which look for these names. What the font and the
// graphics libraries keep until the process ends is no leak of ours.
extern "C" {
const char* __asan_default_options();
const char* __lsan_default_suppressions();
const char* __lsan_default_options();
const char* __tsan_default_suppressions();
int dlclose(void*) noexcept;

const char* __lsan_default_suppressions() { return "leak:libfontconfig\nleak:_dri.so\n"; }
// Libraries that lock in ways it doesn't see.
const char* __tsan_default_suppressions() {
    return "race:librsvg\nrace:libfontconfig\nrace:libpango\nrace:libglib\nrace:tzset_internal\nrace:_dri."
           "so\n";
}
const char* __lsan_default_options() { return "print_suppressions=0"; }
// The sanitizer guesses where a library's thread-local memory begins, from what stands before it. One heap in
// 256 misleads it, and it crashes while it looks for leaks. It finds that memory without the guess, too.
const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }
// Once a library is gone, nobody can tell whose memory it was.
int dlclose(void*) noexcept { return 0; }
}
