#pragma once

namespace Framework {

// Keeps the memory of destroyed components. A coroutine may wait for a component of the other layer, and read
// its own component once more while it is destroyed. So the layers close in three steps: the pools destroy
// their components, DeferredDestruction destroys the abandoned coroutines, and the memory is freed.
class RetainedMemory {
public:
    static void Keep(void* memory);
    static void Free();
};

}  // namespace Framework
