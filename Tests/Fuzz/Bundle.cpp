#include "Engine/Assets/Bundle.h"

#include "Engine/Core/Application.h"
#include "Tests/Fuzz/Screen.h"

// A downloaded file, from its bytes to the objects that its templates put on the screen.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static Screen screen;
    screen.Show(std::string(reinterpret_cast<const char*>(data), size));
    return 0;
}
