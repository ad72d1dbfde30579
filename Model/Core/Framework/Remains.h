#pragma once

namespace Framework {

// The memory of destroyed components. A routine of one layer may wait for a component of the other and look
// at its own once more while it is freed, so the layers close in three steps: every pool destroys what it
// has made, the frame's bin is emptied, and the memory is given back.
class Remains {
public:
    static void Keep(void* memory);
    static void GiveBack();
};

}  // namespace Framework
