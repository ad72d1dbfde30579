#include "Engine/Assets/BundleFile.h"
#include "Tests/Fuzz/Screen.h"

// An XML file: a template, a style sheet or animation clips.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static Screen screen;
    screen.Show(Engine::PackBundle({{"input.xml", std::string(reinterpret_cast<const char*>(data), size)}}));
    return 0;
}
