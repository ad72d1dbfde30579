#pragma once

#include "Engine/Render/MeshRenderer.h"
#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

class Body;

// The surface of a body: it flashes when it is hit, shows which parts of a boss are broken, and wears the
// effects that its table gives the model.
class CreatureModelComponent : public Component {
public:
    void Awake();

    void SetPartDead(int part, bool dead);
    // For 0.15 s. Of a boss only the part; 0 is the whole body.
    void Flash(int part = 0);

    void Update(int frameTime);
    void Dispose() override;

private:
    void SetFlash(int part, float strength);

    Engine::Handle<Engine::MeshRenderer> skin;
    Engine::Color flashColor;  // as its material has it
    std::vector<std::int64_t> modelEffects;
    int flashing = 0;                // the part
    int flashLeft = 0, flashed = 0;  // in ms
};

}  // namespace Hotfix
