/*
 * Keeps a graphic's mesh up to date on demand. Setters just set the dirty flag; Mesh compares it
 * and the source version, lets BuildMesh fill the mesh again and passes it through the running
 * MeshEffects of the object. The tint stays outside the mesh.
 */
#include "Engine/Ui/Graphic.h"

#include "Engine/Assets/AssetField.h"
#include "Engine/Core/Application.h"

namespace Engine {

void Graphic::SetColor(const Color& value) {
    if (color == value) return;
    color = value;
    MarkDirty();
}

void Graphic::CrossFadeColor(const Color& target, float seconds) {
    // Starts from the present tint, so that a fade that interrupts another one doesn't jump.
    fade = {Tint(), target, seconds > 0 ? Application::Current().clock.RealSeconds() : 0, seconds};
}

Color Graphic::Tint() const {
    if (fade.seconds <= 0) return fade.to;
    return Lerp(fade.from, fade.to, (Application::Current().clock.RealSeconds() - fade.start) / fade.seconds);
}

const UiMesh& Graphic::Mesh() {
    const std::uint32_t source = SourceVersion();
    if (dirty || source != sourceVersion) {
        // Cleared before building, so that a MarkDirty during the build causes another one next
        // time.
        dirty = false;
        sourceVersion = source;
        ++meshVersion;
        mesh.Clear();
        BuildMesh(mesh);
        Owner().EachBehaviour([this](Behaviour& behaviour) {
            if (!behaviour.IsRunning()) return;
            if (auto* effect = dynamic_cast<MeshEffect*>(&behaviour)) effect->Change(mesh);
        });
    }
    return mesh;
}

void Graphic::Describe(Fields& fields) {
    fields("color", color)("material", material)("receivesTouches", receivesTouches);
}

void MeshEffect::MarkDirty() {
    Owner().EachBehaviour([](Behaviour& behaviour) {
        if (auto* graphic = dynamic_cast<Graphic*>(&behaviour)) graphic->MarkDirty();
    });
}

}  // namespace Engine
