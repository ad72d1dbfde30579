#pragma once

#include "Engine/Render/CanvasPicture.h"
#include "Engine/Scene/Behaviour.h"
#include "Engine/Ui/UiMesh.h"

namespace Engine {

// Base class of everything that canvases draw. The mesh is cached: it is rebuilt only after MarkDirty, or if
// the rectangle's size has changed.
class Graphic : public Behaviour {
public:
    static constexpr CanvasRole Role = CanvasRole::Graphic;

    const Color& GetColor() const { return color; }
    void SetColor(const Color& value);
    // Returns the assigned material, never a copy, or null for the default UI material.
    Material* GetMaterial() const { return material.Get(); }
    void SetMaterial(Material* value) { material = value; }
    // Returns the texture to draw, or null for that of the material. Without any texture, nothing is drawn.
    virtual Texture* MainTexture() const { return nullptr; }
    // Returns the natural size of its content, for layouts. Negative if it has none.
    virtual Vector2 PreferredSize() const { return {-1, -1}; }
    bool receivesTouches = true;

    // Fades the tint, by which the colour is multiplied, to this colour and alpha. Uses unscaled time; 0
    // seconds is immediate. Doesn't change GetColor.
    void CrossFadeColor(const Color& target, float seconds);
    Color Tint() const;

    void MarkDirty() { dirty = true; }
    // Returns the mesh with all MeshEffects applied. Rebuilds it if necessary.
    const UiMesh& Mesh();

    void Describe(Fields& fields) override;
    void OnRectChanged() override { MarkDirty(); }

protected:
    // Fills the empty mesh, in the object's local space. Graphics without a mesh still receive touches.
    virtual void BuildMesh(UiMesh&) {}
    // Returns another number each time that the mesh must be rebuilt for an external reason.
    virtual std::uint32_t SourceVersion() const { return 0; }
    // Returns true if the origin should be aligned to device pixels. This keeps texts sharp.
    virtual bool FitsPixels() const { return false; }

private:
    friend class CanvasPainter;

    struct Fade {
        Color from, to;
        float start = 0, seconds = 0;
    };
    // The last transformed mesh, and the versions and values from which it was computed.
    struct Placed {
        std::vector<CanvasVertex> vertices;
        Rect bounds;
        std::uint32_t mesh = 0, transform = 0, eye = 0;
        Color factor;
        float pixelScale = 0;
    };

    Color color;
    Fade fade;
    Handle<Material> material;
    UiMesh mesh;
    std::uint32_t meshVersion = 0, sourceVersion = 0;
    bool dirty = true;
    Placed placed;
};

// Modifies the meshes of its object's graphics after they were built, in the order of the behaviours.
class MeshEffect : public Behaviour {
public:
    virtual void Change(UiMesh& mesh) = 0;
    // Call it after changing a setting.
    void MarkDirty();
    void OnEnabled() override { MarkDirty(); }
    void OnDisabled() override { MarkDirty(); }
};

}  // namespace Engine
