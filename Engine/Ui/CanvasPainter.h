#pragma once

#include "Engine/Render/CanvasPicture.h"
#include "Engine/Ui/Canvas.h"

namespace Engine {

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
    bool Place(Graphic& graphic, float alpha, const Matrix& toCanvas);
    void Assemble();

    std::vector<Entry> entries;
    CanvasPicture picture;
};

}  // namespace Engine
