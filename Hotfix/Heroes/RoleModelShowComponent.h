#pragma once

#include "Engine/Async/Task.h"
#include "Engine/Render/MeshRenderer.h"
#include "Engine/Ui/Image.h"
#include "Hotfix/Heroes/CreatureData.h"
#include "Hotfix/Net/AsyncMutex.h"
#include "Hotfix/Stage/ModelStage.h"
#include "Hotfix/UI/UI.h"

namespace Hotfix {

// One hero or boss at a time, in the round, on a picture of a window; the finger turns it. It stands on the
// window's own entity and goes with it:
//
//     auto& models = mUI().AddComponent<RoleModelShowComponent>();                  // in Awake
//     const auto size = modelTex->Owner().transform.Size();
//     models.InitRenderTexture(static_cast<int>(size.x), static_cast<int>(size.y));
//     models.SetQuadBgTexture(mUI().AssetComponent()->GetTexture("uitexture_rolestage", "hero_top_bg"));
//     models.SetCameraParamForRole();
//     models.AddDragComponent(modelTex->Owner(), mUI());
//     modelTex->SetTexture(models.GetRenderTexture());
//
//     models.OnShow();  models.ShowRoleWithFixCamera(role, star);                   // in OnShow, OnHide2Show
//     models.OnHide();                                                              // in OnHide
//
// Models stay until the window is closed for good, so that one that was seen before is there at once.
class RoleModelShowComponent : public Component {
public:
    void Awake();
    void Dispose() override;

    // As large as the picture that shows it. Later calls do nothing.
    void InitRenderTexture(int width, int height);
    Engine::Texture* GetRenderTexture() const;
    // Without it the model can't be turned.
    void AddDragComponent(Engine::SceneObject& rect, UI& parentUI);
    // What is behind a hero, or a boss.
    void SetQuadBgTexture(Engine::Texture* texture) { SetBackground(texture, {0, 1, -10}, 6); }
    void SetBgTextureForBoss(Engine::Texture* texture) { SetBackground(texture, {0, 2, -30}, 20); }
    void SetCameraParamForRole() { RefreshCamera({0, 1.53f, 20}, 11.4f); }
    void SetCameraParamForBoss() { RefreshCamera({0, 3.3f, 50}, 14); }
    // All of that for a picture of a window that shows bosses.
    void InitForBosses(Engine::RawImage& picture, UI& window);

    // The last one that was asked for stays, whichever arrives when.
    void ShowRoleWithFixCamera(const CreatureData& hero, int star);
    void ShowBossWithFixCamera(int caseId);
    void ShowBossWithFixCamera(const CreatureData& boss) { ShowBossWithFixCamera(boss.Tid()); }
    void HideModel();
    void CleanAllModels();

    // While its window is in sight.
    void OnShow();
    void OnHide();

private:
    using Vector3 = Engine::Vector3;
    struct Request {
        Body::Look look;
        Vector3 position;
        float yaw = 0;  // in degrees
        Vector3 scale;  // zero: as the model's table has it
    };
    void Show(const Request& request);
    void Present();
    Engine::Task<> Load();
    void SetBackground(Engine::Texture* texture, Vector3 position, float height);
    void RefreshCamera(Vector3 position, float fieldOfView);
    void Rotate(Engine::Vector2 pointer);

    std::shared_ptr<ModelStage> stage;
    Engine::Handle<Engine::MeshRenderer> quad;
    std::map<int, Ref<Body>> models;  // heroes by their model, bosses by the negative of theirs
    std::optional<Request> requested;
    Ref<Body> current;
    AsyncMutex loading;
    bool isShown = false;
    float startX = 0, startYaw = 0;  // of a drag
};

}  // namespace Hotfix
