#pragma once

#include "Engine/Assets/AssetField.h"
#include "Engine/Render/Mesh.h"
#include "Engine/Render/StaticMesh.h"
#include "Engine/Render/WorldPicture.h"

namespace Engine {

// Returns a unit square that faces -z.
Mesh& Quad();
// Reads the name of a bundle's mesh, or "quad".
bool ReadField(Handle<Mesh>& value, std::string_view text, FieldReader& reader);

// Draws a mesh at the position of its object, for each camera that draws the object's layer.
class MeshRenderer : public Behaviour {
public:
    // Levels of detail. The optional Far and Tiny have fewer triangles, for objects that appear small.
    enum Detail { Whole, Far, Tiny };
    Mesh* GetMesh(Detail detail = Whole) const { return meshes[detail].Get(); }
    void SetMesh(Mesh* value, Detail detail = Whole);
    // Other renderers may use it, too. If it is null, nothing is drawn.
    Material* SharedMaterial() const { return own ? own.get() : material.Get(); }
    void SetMaterial(Material* value);
    // Returns a copy of the material for this renderer only, which the first call creates.
    Material& OwnMaterial();

    // Appends the vertices of one of its meshes, in world space.
    virtual void AddVertices(const Mesh& mesh, std::vector<WorldVertex>& vertices) const;
    // Returns null if the object has moved recently. Small meshes and those with sections are never static.
    const StaticMesh* GetStaticMesh() const;
    // The position by which renderers are sorted.
    virtual Vector3 Middle() const { return Owner().transform.Position(); }

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    virtual bool CanBeStatic() const { return true; }

private:
    Handle<Mesh> meshes[3];
    Handle<Material> material;
    std::unique_ptr<Material> own;
    mutable std::unique_ptr<StaticMesh> staticMesh;
    mutable Matrix lastMatrix;
    mutable int unmovedFrames = 0;
};

// Draws a mesh that is moved by bones: they determine its position, not its object.
class SkinnedMeshRenderer : public MeshRenderer {
public:
    // In the order of the mesh's bones.
    std::vector<Handle<SceneObject>> bones;

    void AddVertices(const Mesh& mesh, std::vector<WorldVertex>& vertices) const override;
    Vector3 Middle() const override;
    void Describe(Fields& fields) override;

protected:
    bool CanBeStatic() const override { return false; }
};

}  // namespace Engine
