#pragma once

#include "Engine/Render/CanvasPicture.h"
#include "Engine/Ui/Canvas.h"

namespace Engine {

class Camera;
class Graphic;

// Batches the visible graphics into few draw calls. Rebuilds and transforms only meshes that have changed; if
// none has, the last picture is reused.
class CanvasPainter {
public:
    static CanvasPainter& Instance();

    // Updates layouts, meshes and the picture.
    const CanvasPicture& Update();
    const CanvasPicture& Last() const { return picture; }

private:
    struct Entry {
        const Graphic* graphic;
        Material* material;
        Texture* texture;
        Rect clip;
        bool operator==(const Entry&) const = default;
    };
    // A camera's projection onto the canvas.
    struct Projection {
        const Camera* camera;
        Matrix toCanvas;
        float nearPlane;  // for the perspective division; 0 for orthographic cameras
        std::uint32_t version;
        bool isUsed;
    };
    const Projection& ProjectionOf(const Camera& camera);
    bool Place(Graphic& graphic, float alpha, const Projection& eye);
    void Assemble();

    std::vector<Entry> entries;
    std::vector<Projection> eyes;
    std::uint32_t eyeVersion = 0;
    CanvasPicture picture;
};

}  // namespace Engine
