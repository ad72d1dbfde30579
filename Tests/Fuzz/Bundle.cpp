#include "Engine/Assets/Bundle.h"

#include "Engine/Assets/BundleFile.h"
#include "Tests/Fuzz/Screen.h"

// A downloaded file, from its bytes to the objects on the screen. The first byte says what kind of file it is:
// in a ZIP of the fuzzer's own, hardly anything would get past the checksums.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static Screen screen;
    if (size == 0) return 0;
    static constexpr const char* kinds[] = {".glb", ".png", ".wav", ".ogg", ".ttf", ".shader"};
    const std::size_t kind = data[0] % (std::size(kinds) + 1);
    std::string bytes(reinterpret_cast<const char*>(data) + 1, size - 1);
    if (kind < std::size(kinds)) bytes = Engine::PackBundle({{"input" + std::string(kinds[kind]), bytes}});
    screen.Show(bytes);
    return 0;
}
