#pragma once

#include "Engine/Core/Maths.h"
#include "Engine/Scene/Behaviour.h"

namespace Engine {

class Material;
class Texture;
struct UiMesh;

// Something that a canvas draws in its object's rectangle. The mesh is built again only after MarkDirty, or when the
// rectangle's size changed.
class Graphic : public Behaviour {
public:
    const Color& GetColor() const { return color; }
    void SetColor(const Color& value);
    // None: the default interface material. Reading gives the assigned one, never a copy.
    Material* GetMaterial() const { return material.Get(); }
    void SetMaterial(Material* value);
    virtual Texture* MainTexture() const { return nullptr; }
    bool receivesTouches = true;

    // Fades what is drawn to this colour, in unscaled time; 0 seconds is at once. GetColor stays what it was.
    void CrossFadeColor(const Color& target, float seconds);

    void MarkDirty();

    void Describe(Fields& fields) override;
    void OnRectChanged() override;

protected:
    // Fills the mesh in the space of the object. An empty mesh still takes touches.
    virtual void BuildMesh(UiMesh& mesh);

private:
    friend class CanvasPainter;
    Color color;
    Handle<Material> material;
    bool dirty = true;
};

}  // namespace Engine
