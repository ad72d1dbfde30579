#pragma once

#include "Hotfix/Heroes/CreatureData.h"
#include "Hotfix/Stage/ModelStage.h"

namespace Hotfix {

// Several units at once in the round, each where an element of a window is. The window shows what their
// camera films, and they stay until it goes: who was hidden is there again at once.
// For windows to come: today's show one unit each, or flat pictures.
class CreatureModelShowComponent : public Component {
public:
    using Vector3 = Engine::Vector3;
    struct ModelData {
        const CreatureData* Data;
        Vector3 Position;  // of an element, in the world of the windows
    };

    void Awake();
    void Dispose() override;

    Engine::Texture* GetRenderTexture();
    Engine::Camera& GetMyCamera() const { return stage->Eye(); }
    // Half the height that it sees, in metres, or its field of view in degrees.
    void SetCameraSize(bool isOrthographic, float size) const;

    // One after the other; the player can't touch anything meanwhile.
    Engine::Task<> ShowModelList(std::vector<ModelData> list);
    Engine::Task<> ShowModel(const CreatureData& data, Vector3 position);
    void HideModel(const std::string& sid);
    // One more, which no id leads to: whoever makes it moves it. It stays as long as the others. None when it
    // can't be loaded.
    Engine::Task<Body*> CreatModel(const CreatureData& data);
    // These throw when that unit was not shown yet.
    Engine::SceneObject& GetModel(const CreatureData& data) const { return Find(data).Model(); }
    // Where it stands before the camera from now on.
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
    std::map<std::string, Ref<Body>> modelDictionary;  // by the sid of their units
    std::vector<Ref<Body>> freeModels;
};

}  // namespace Hotfix
