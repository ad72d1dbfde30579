// Part of every program that is built with the sanitizers, which look for these names. What the font and the
// graphics libraries keep until the process ends is no leak of ours.
extern "C" {
const char* __lsan_default_suppressions();
const char* __lsan_default_options();
int dlclose(void*) noexcept;

const char* __lsan_default_suppressions() { return "leak:libfontconfig\nleak:_dri.so\n"; }
const char* __lsan_default_options() { return "print_suppressions=0"; }
// Once a library is gone, nobody can tell whose memory it was.
int dlclose(void*) noexcept { return 0; }
}
