#pragma once

#include "Engine/Render/CanvasPicture.h"
#include "Engine/Scene/Behaviour.h"
#include "Engine/Ui/UiMesh.h"

namespace Engine {

// Something that a canvas draws in its object's rectangle. The mesh is built again only after MarkDirty, or
// when the rectangle's size changed.
class Graphic : public Behaviour {
public:
    static constexpr CanvasRole Role = CanvasRole::Graphic;

    const Color& GetColor() const { return color; }
    void SetColor(const Color& value);
    // None: the default interface material. Reading gives the assigned one, never a copy.
    Material* GetMaterial() const { return material.Get(); }
    void SetMaterial(Material* value) { material = value; }
    // What it draws from, else the main texture of its material. With neither it draws nothing.
    virtual Texture* MainTexture() const { return nullptr; }
    // The size that its content would have by itself, for layouts; negative where it has none.
    virtual Vector2 PreferredSize() const { return {-1, -1}; }
    bool receivesTouches = true;

    // Fades the tint that multiplies what is drawn to this colour, alpha included, in unscaled time; 0
    // seconds is at once. GetColor stays what it was.
    void CrossFadeColor(const Color& target, float seconds);
    Color Tint() const;

    void MarkDirty() { dirty = true; }
    // Up to date, with the effects of the object.
    const UiMesh& Mesh();

    void Describe(Fields& fields) override;
    void OnRectChanged() override { MarkDirty(); }

protected:
    // Fills the empty mesh in the space of the object. An empty one still takes touches.
    virtual void BuildMesh(UiMesh&) {}
    // Another number when the mesh has to be built again for a reason outside of the graphic.
    virtual std::uint32_t SourceVersion() const { return 0; }
    // Drawn with its origin on a whole pixel of the device, so that what fits the pixels stays crisp.
    virtual bool FitsPixels() const { return false; }

private:
    friend class CanvasPainter;

    struct Fade {
        Color from, to;
        float start = 0, seconds = 0;
    };
    // The mesh as it was placed on the canvas last, and of what.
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

// Changes the mesh of the graphics on its object after they have built it, in the order of the behaviours.
class MeshEffect : public Behaviour {
public:
    virtual void Change(UiMesh& mesh) = 0;
    // Call it when a setting changed.
    void MarkDirty();
    void OnEnabled() override { MarkDirty(); }
    void OnDisabled() override { MarkDirty(); }
};

}  // namespace Engine
