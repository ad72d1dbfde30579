/*
 * Renders heroes and bosses on a stage of their own into a texture that the window's image
 * displays. A request is stored before its model exists: a cached model is presented at once,
 * otherwise one background loop loads models until the latest request can be served. Hiding only
 * deactivates a model, and CleanAllModels disposes them. The texture and the background follow the
 * image's size while the window is shown. All instances share one counter, so that the scene's
 * light and antialiasing change only with the first window shown and the last one hidden.
 */
#include "Hotfix/Heroes/RoleModelShowComponent.h"

#include "Engine/Core/Log.h"
#include "Engine/Render/MeshRenderer.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Levels.h"
#include "Hotfix/Core/LogicStatic.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/Stage/CreatureFactory.h"
#include "Hotfix/Widgets/UIDragComponent.h"
#include "Model/Core/DeviceHelper.h"

namespace Hotfix {
namespace {

using Engine::SceneObject;

constexpr float RotationSpeed = 200;  // degrees per tenth of the standard screen height

// Tables store these vectors as whole thousandths: {0, -200, 1500} becomes (0, -0.2, 1.5). A list
// without exactly three values gives the fallback.
Engine::Vector3 Thousandths(const std::vector<int>& values, Engine::Vector3 fallback) {
    if (values.size() != 3) return fallback;
    return Engine::Vector3(static_cast<float>(values[0]), static_cast<float>(values[1]),
                           static_cast<float>(values[2])) /
           1000;
}

// The number of windows that show a model. The next one is shown before the previous one is hidden.
LogicStatic<int> shown;

// Keeps a hero and a boss with the same model id apart in one map: id 12 gives 12 for the hero and
// -12 for the boss.
int KeyOf(const Body::Look& look) { return look.Of == Body::Kind::Boss ? -look.ModelId : look.ModelId; }

}  // namespace

void RoleModelShowComponent::Awake() {
    stage = std::make_shared<ModelStage>(Vector3{135, -90, -90});
    // The background of bosses is the farthest object: it stands at z -30 and their camera at z
    // 50, a distance of 80 that must stay below this limit.
    stage->Camera().farPlane = 100;
    stage->Camera().nearPlane = 5;
    stage->SetActive(false);  // until the window is visible
}

void RoleModelShowComponent::Dispose() {
    if (IsDisposed()) return;
    // Gives up this window's share of the counter if it is still shown. This must come before the
    // stage is released, because OnHide uses it.
    OnHide();
    CleanAllModels();
    stage = nullptr;
    Component::Dispose();
}

void RoleModelShowComponent::ShowIn(Engine::RawImage& newImage) {
    image = &newImage;
    FitImage();
}

void RoleModelShowComponent::Update() {
    if (isShown) FitImage();
}

void RoleModelShowComponent::FitImage() {
    if (!image) return;
    const Engine::Vector2 size = image->Owner().transform.Size();
    // Stores the new size and compares the old one in a single step. Update calls this repeatedly,
    // so without the early return the texture would be created anew each time.
    if (std::exchange(imageSize, size) == size) return;
    InitRenderTexture(static_cast<int>(size.x), static_cast<int>(size.y));
    image->SetTexture(GetRenderTexture());
    if (quad) FitBackground();
}

void RoleModelShowComponent::InitRenderTexture(int width, int height) {
    // Comes first because the texture takes its sample count from the same helper.
    Model::DeviceHelper::SetAntiAliase(true);
    stage->CreateTexture(
        {.width = width, .height = height, .depthBits = 24, .samples = Model::DeviceHelper::GetAntiAliase()},
        "roleRender");
}

Engine::Texture* RoleModelShowComponent::GetRenderTexture() const { return stage->Texture(); }

void RoleModelShowComponent::FitBackground() {
    const Engine::Texture* const picture = stage->Texture();
    const float aspect =
        picture ? static_cast<float>(picture->Width()) / static_cast<float>(picture->Height()) : 1;
    // The background is as wide as the texture's shape demands: with 800 x 400 pixels and a height
    // of 6 it measures 12 x 6. Without a texture it is square until FitImage calls this again.
    quad->Owner().transform.SetLocalScale({aspect * backgroundHeight, backgroundHeight, 1});
}

void RoleModelShowComponent::RefreshCamera(Vector3 position, float fieldOfView) {
    stage->Camera().fieldOfView = fieldOfView;
    Engine::Transform& place = stage->Camera().Owner().transform;
    place.SetLocalPosition(position);
    // The half turn makes the camera look towards negative z. For heroes it stands at z 20, the
    // model at 0 and the background at -10.
    place.SetLocalEulerAngles({1, 180, 0});  // slightly from above
}

void RoleModelShowComponent::SetBackground(Engine::Texture* texture, Vector3 position, float height) {
    // The quad is created by the first call and reused by later ones, which change only its place,
    // height and texture. If the prefab or its renderer can't be had, there is no background, and
    // the next call tries again.
    if (!quad) {
        auto* const assets = static_cast<UI*>(Parent)->AssetComponent();
        SceneObject* const panel =
            assets ? assets->GetPrefabInstance("Model_Panel", stage->Group()) : nullptr;
        quad = panel ? panel->Get<Engine::MeshRenderer>() : nullptr;
        if (!quad) return;
        panel->SetName("quad");
        stage->AddToLayer(*panel);
        quad->OwnMaterial().SetShader(Engine::Shader::Find("UI/Default"));
    }
    Engine::Transform& place = quad->Owner().transform;
    place.SetLocalPosition(position);
    place.SetLocalEulerAngles({0, 180, 0});
    // Kept in a field because FitBackground needs it now and again whenever the image changes its
    // size.
    backgroundHeight = height;
    FitBackground();
    quad->OwnMaterial().SetMainTexture(texture);
}

void RoleModelShowComponent::ShowRoleWithFixCamera(const CreatureData& hero, int star) {
    const Body::Look look = CreatureFactory::Hero(hero.Tid(), star);
    const role_model_res* const row = RoleHelper::GetRoleRes(look.ModelId);
    // Without a table row the hero gets a yaw of 0. The empty scale leaves the model's own.
    Show({look, {0, -0.2f, 0}, row ? static_cast<float>(row->c_rotation_default) : 0, {}});
}

void RoleModelShowComponent::ShowBossWithFixCamera(int caseId) {
    const Body::Look look = CreatureFactory::Monster(caseId);
    const auto& row = ConfigComponent::GetOrEmpty<monster_model_proto>(look.ModelId);
    Show({look, Thousandths(row.c_model_pos, {}), static_cast<float>(row.c_rotation_default),
          Thousandths(row.c_model_scale, {})});
}

void RoleModelShowComponent::Show(const Request& request) {
    // Must precede the assignment, since HideModel also clears the request.
    HideModel();
    requested = request;
    if (models.contains(KeyOf(request.look))) return Present();
    // A running load checks the request again after each model, so it picks up this one without a
    // second load.
    if (!loading.IsLocked()) Load().Forget();
}

// Runs in the background: the player isn't blocked.
Engine::Task<> RoleModelShowComponent::Load() {
    const AsyncMutex::Guard guard(loading);
    // Another model may be requested in the meantime. One that arrives too late is kept for later.
    while (requested && !models.contains(KeyOf(requested->look))) {
        // Copied because the request can be replaced or cleared while the model loads. If B is
        // requested while A loads, A is stored under its own key, then the loop goes on to load B,
        // and only B is presented.
        const Body::Look look = requested->look;
        // Whatever Make returns is stored, even if it has no model. The loop therefore ends, and
        // that look isn't loaded again before CleanAllModels.
        models[KeyOf(look)] = co_await ModelStage::Make(stage, look);
    }
    Present();
}

void RoleModelShowComponent::Present() {
    // The request is empty if HideModel was called during the load. Otherwise both callers have
    // made sure that the key exists, so the lookup adds no entry.
    Body* const body = requested ? models[KeyOf(requested->look)].Get() : nullptr;
    if (!body || !body->HasModel()) return;
    current = body;
    Engine::Transform& place = body->Model().transform;
    place.SetLocalPosition(requested->position);
    place.SetLocalEulerAngles({0, requested->yaw, 0});
    if (!(requested->scale == Vector3())) place.SetLocalScale(requested->scale);
    body->Model().SetActive(true);
}

void RoleModelShowComponent::HideModel() {
    // Also keeps a load in progress from presenting its model when it finishes.
    requested.reset();
    if (Body* const body = current.Get(); body && body->HasModel()) body->Model().SetActive(false);
    current = nullptr;
}

void RoleModelShowComponent::CleanAllModels() {
    HideModel();
    // The map is emptied before the first body is disposed, so it never holds disposed ones.
    for (auto& [key, model] : std::exchange(models, {})) {
        if (Body* const body = model.Get()) body->Dispose();
    }
}

void RoleModelShowComponent::InitForBosses(Engine::RawImage& picture, UI& window) {
    ShowIn(picture);
    SetBgTextureForBoss(window.AssetComponent()->GetTexture("uitexture_bosschallenge", "boss_model_bg"));
    SetCameraParamForBoss();
    AddDragComponent(picture.Owner(), window);
}

void RoleModelShowComponent::AddDragComponent(SceneObject& rect, UI& parentUI) {
    UI& dragged = ComponentFactory::Create<UI>(&rect);
    parentUI.Add(dragged);
    const auto yaw = [this](const Engine::PointerEvent& event) { Rotate(event.position); };
    // The first callback records where the drag began, and the other two both turn the model
    // relative to that.
    dragged.AddUIComponent<UIDragComponent>().RegiserEvent(
        [this](const Engine::PointerEvent& event) {
            Body* const body = current.Get();
            startX = Engine::Camera::Interface().ScreenToWorld(event.position).x;
            startYaw = body ? body->Model().transform.LocalEulerAngles().y : 0;
        },
        yaw, yaw);
}

void RoleModelShowComponent::Rotate(Engine::Vector2 pointer) {
    Body* const body = current.Get();
    if (!body) return;
    const float distance = Engine::Camera::Interface().ScreenToWorld(pointer).x - startX;
    // Computed from the start of the drag, not added up per event, so errors don't accumulate.
    // From a yaw of 180, moving 0.1 units to the right gives 180 - 0.1 * 200 = 160.
    body->Model().transform.SetLocalEulerAngles({0, startYaw - distance * RotationSpeed, 0});
}

void RoleModelShowComponent::OnShow() {
    // Repeated calls are ignored, so that each component counts once at most.
    if (std::exchange(isShown, true)) return;
    stage->SetActive(true);
    if (shown.Value()++ > 0) return;
    Model::DeviceHelper::HideSceneLight();
    Model::DeviceHelper::SetAntiAliase(true);
}

void RoleModelShowComponent::OnHide() {
    if (!std::exchange(isShown, false)) return;
    stage->SetActive(false);
    // When one window replaces another, the counter goes from 1 to 2 and back to 1, and the light
    // stays hidden without flickering.
    if (--shown.Value() > 0) return;
    Model::DeviceHelper::ShowSceneLight();
    Model::DeviceHelper::SetAntiAliase(false);
}

}  // namespace Hotfix
