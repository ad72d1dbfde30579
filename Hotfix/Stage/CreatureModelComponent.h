#pragma once

#include "Engine/Render/MeshRenderer.h"
#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

class Body;

// The material of a body: it flashes when hit and shows which parts of a boss are broken. Also plays the
// permanent effects that the tables define for the model.
class CreatureModelComponent : public Component {
public:
    void Awake();

    void SetPartDead(int part, bool dead);
    // Flashes for 0.15 seconds. `part` is that of a boss; 0 is the whole body.
    void Flash(int part = 0);

    void Update(int frameTime);
    void Dispose() override;

private:
    void SetFlash(int part, float strength);

    Engine::Handle<Engine::MeshRenderer> skin;
    Engine::Color flashColor;  // the original colour of the material
    std::vector<std::int64_t> modelEffects;
    int flashing = 0;                // the part
    int flashLeft = 0, flashed = 0;  // in ms
};

}  // namespace Hotfix
