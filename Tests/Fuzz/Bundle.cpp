#include "Engine/Assets/Bundle.h"

#include "Engine/Assets/BundleFile.h"
#include "Tests/Fuzz/Screen.h"

// A downloaded file, from its bytes to visible objects. The first byte selects the kind of file. The input
// isn't a ZIP archive itself: hardly any mutation would have valid checksums.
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
