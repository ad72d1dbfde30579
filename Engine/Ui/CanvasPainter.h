#pragma once

#include "Engine/Render/CanvasPicture.h"
#include "Engine/Ui/Canvas.h"

namespace Engine {

class Camera;
class Graphic;

// Turns what the canvases show into few pieces for the graphics device. Meshes are built and placed again
// only where something changed; when nothing did, the last picture stays.
class CanvasPainter {
public:
    static CanvasPainter& Instance();

    // Brings layouts, meshes and the picture up to date.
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
    // How a camera puts things on the picture.
    struct Eye {
        const Camera* camera;
        Matrix toCanvas;
        float nearPlane;  // what is farther away is smaller; 0: all is as large as it is
        std::uint32_t version;
        bool isUsed;
    };
    const Eye& EyeOf(const Camera& camera);
    bool Place(Graphic& graphic, float alpha, const Eye& eye);
    void Assemble();

    std::vector<Entry> entries;
    std::vector<Eye> eyes;
    std::uint32_t eyeVersion = 0;
    CanvasPicture picture;
};

}  // namespace Engine
