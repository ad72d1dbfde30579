#pragma once

#include "Hotfix/Heroes/CreatureData.h"
#include "Hotfix/Stage/ModelStage.h"

namespace Hotfix {

// Shows several 3D models at once, each at the position of an element of a window. The window displays their
// camera's texture. Models are kept until the component is disposed: hidden ones reappear immediately.
// Not used yet: today's windows show one model each, or flat pictures.
class CreatureModelShowComponent : public Component {
public:
    using Vector3 = Engine::Vector3;
    struct ModelData {
        const CreatureData* Data;
        Vector3 Position;  // of an element, in world space of the interface
    };

    void Awake();
    void Dispose() override;

    Engine::Texture* GetRenderTexture();
    Engine::Camera& GetMyCamera() const { return stage->Camera(); }
    // `size` is half the visible height in metres if orthographic, else the field of view in degrees.
    void SetCameraSize(bool isOrthographic, float size) const;

    // Shows models one after the other. Touches are blocked until all are loaded.
    Engine::Task<> ShowModelList(std::vector<ModelData> list);
    Engine::Task<> ShowModel(const CreatureData& data, Vector3 position);
    void HideModel(const std::string& sid);
    // Creates another model of the unit, which can't be found by its sid: the caller moves it. It is kept as
    // long as the others. Returns null if it can't be loaded.
    Engine::Task<Body*> CreatModel(const CreatureData& data);
    // These throw std::invalid_argument if the unit has no model yet.
    Engine::SceneObject& GetModel(const CreatureData& data) const { return Find(data).Model(); }
    // Returns the new position in front of the camera.
    Vector3 SetModelPosition(const CreatureData& data, Vector3 position) const;
    Vector3 UIWorldPositionToModelCameraPosition(Vector3 position) const;

private:
    struct Request {
        std::string sid;
        Body::Look look;
        Vector3 position;
    };
    static Request RequestFor(const ModelData& data);
    Engine::Task<> Show(Request request);
    Engine::Task<Body*> CreateUnnamed(Body::Look look);
    Body& Find(const CreatureData& data) const;

    std::shared_ptr<ModelStage> stage;
    std::map<std::string, Ref<Body>> modelDictionary;  // by the sid of the unit
    std::vector<Ref<Body>> freeModels;
};

}  // namespace Hotfix
