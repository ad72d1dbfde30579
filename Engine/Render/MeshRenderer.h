#pragma once

#include "Engine/Assets/AssetField.h"
#include "Engine/Render/Mesh.h"
#include "Engine/Render/StaticMesh.h"
#include "Engine/Render/WorldPicture.h"

namespace Engine {

// A square of one by one that looks along -z.
Mesh& Quad();
// Templates name the mesh of a bundle, or "quad".
bool ReadField(Handle<Mesh>& value, std::string_view text, FieldReader& reader);

// Draws a mesh where its object stands, for each camera that draws the object's layer.
class MeshRenderer : public Behaviour {
public:
    // The same body may have others of fewer triangles, for where it is seen small.
    enum Detail { Whole, Far, Tiny };
    Mesh* GetMesh(Detail detail = Whole) const { return meshes[detail].Get(); }
    void SetMesh(Mesh* value, Detail detail = Whole);
    // What it is drawn with; others may share it. None draws nothing.
    Material* SharedMaterial() const { return own ? own.get() : material.Get(); }
    void SetMaterial(Material* value);
    // A copy for this one alone, made by the first call: for what changes a single body.
    Material& OwnMaterial();

    // The vertices of one of its meshes as they stand in the world, behind those that are there already.
    virtual void AddVertices(const Mesh& body, std::vector<WorldVertex>& vertices) const;
    // When it has stood at the same place for a while. Bodies with parts that break off have none.
    const StaticMesh* GetStaticMesh() const;
    // Where it stands for the order from far to near.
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
    mutable int unmovedFrames = 0;  // pictures
};

// The same for a body that its bones carry: it stands where they are, not where its object is.
class SkinnedMeshRenderer : public MeshRenderer {
public:
    // In the order of the mesh's bones.
    std::vector<Handle<SceneObject>> bones;

    void AddVertices(const Mesh& body, std::vector<WorldVertex>& vertices) const override;
    Vector3 Middle() const override;
    void Describe(Fields& fields) override;

protected:
    bool CanBeStatic() const override { return false; }
};

}  // namespace Engine
