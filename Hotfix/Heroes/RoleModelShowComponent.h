#pragma once

#include "Engine/Async/Task.h"
#include "Engine/Render/MeshRenderer.h"
#include "Engine/Ui/Image.h"
#include "Hotfix/Heroes/CreatureData.h"
#include "Hotfix/Net/AsyncMutex.h"
#include "Hotfix/Stage/ModelStage.h"
#include "Hotfix/UI/UI.h"

namespace Hotfix {

// Shows one hero or boss at a time as a 3D model on an image of a window. Dragging rotates the model. Add the
// component to the window's own entity, which disposes it:
//
//     auto& models = mUI().AddComponent<RoleModelShowComponent>();                  // in Awake
//     models.ShowIn(*modelTex);
//     models.SetQuadBgTexture(mUI().AssetComponent()->GetTexture("uitexture_rolestage", "hero_top_bg"));
//     models.SetCameraParamForRole();
//     models.AddDragComponent(modelTex->Owner(), mUI());
//
//     models.OnShow();  models.ShowRoleWithFixCamera(role, star);                   // in OnShow, OnHide2Show
//     models.OnHide();                                                              // in OnHide
//
// Models are kept until the window is destroyed: those that were shown before appear immediately.
class RoleModelShowComponent : public Component {
public:
    void Awake();
    void Dispose() override;
    void Update();

    // Renders the models in the size of this image, also after it has changed with that of the screen.
    void ShowIn(Engine::RawImage& image);
    Engine::Texture* GetRenderTexture() const;
    // Lets the player rotate the model by dragging.
    void AddDragComponent(Engine::SceneObject& rect, UI& parentUI);
    // The backgrounds of heroes and of bosses.
    void SetQuadBgTexture(Engine::Texture* texture) { SetBackground(texture, {0, 1, -10}, 6); }
    void SetBgTextureForBoss(Engine::Texture* texture) { SetBackground(texture, {0, 2, -30}, 20); }
    void SetCameraParamForRole() { RefreshCamera({0, 1.53f, 20}, 11.4f); }
    void SetCameraParamForBoss() { RefreshCamera({0, 3.3f, 50}, 14); }
    // Does all of the above for an image that shows bosses.
    void InitForBosses(Engine::RawImage& picture, UI& window);

    // The model that was requested last is shown, in whatever order they are loaded.
    void ShowRoleWithFixCamera(const CreatureData& hero, int star);
    void ShowBossWithFixCamera(int caseId);
    void ShowBossWithFixCamera(const CreatureData& boss) { ShowBossWithFixCamera(boss.Tid()); }
    void HideModel();
    void CleanAllModels();

    // Call these when the window is shown and hidden.
    void OnShow();
    void OnHide();

private:
    using Vector3 = Engine::Vector3;
    struct Request {
        Body::Look look;
        Vector3 position;
        float yaw = 0;  // in degrees
        Vector3 scale;  // zero: the model's own scale
    };
    void Show(const Request& request);
    void Present();
    Engine::Task<> Load();
    void FitImage();
    void InitRenderTexture(int width, int height);
    void SetBackground(Engine::Texture* texture, Vector3 position, float height);
    void FitBackground();
    void RefreshCamera(Vector3 position, float fieldOfView);
    void Rotate(Engine::Vector2 pointer);

    std::shared_ptr<ModelStage> stage;
    Engine::Handle<Engine::RawImage> image;
    Engine::Vector2 imageSize;
    Engine::Handle<Engine::MeshRenderer> quad;  // the background
    float backgroundHeight = 0;
    std::map<int, Ref<Body>> models;  // heroes by their model's id, bosses by its negative
    std::optional<Request> requested;
    Ref<Body> current;
    AsyncMutex loading;
    bool isShown = false;
    float startX = 0, startYaw = 0;  // when the drag began
};

}  // namespace Hotfix
