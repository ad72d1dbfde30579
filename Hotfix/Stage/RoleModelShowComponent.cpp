/*
 * Shows one hero or boss at a time, drawn by its own camera into a texture, and lets the player
 * turn it by dragging. Show records a wish, then presents a cached body or starts the loading
 * loop, which runs until the latest wish is in the cache. Loaded bodies stay in `models` until
 * CleanAllModels disposes them. OnShow and OnHide switch the set together with the scene light and
 * the anti-aliasing. InitRenderTexture has to run before a window can use the texture.
 */
#include "Hotfix/Stage/RoleModelShowComponent.h"

#include "Engine/Core/Application.h"
#include "Engine/Core/Log.h"
#include "Engine/Render/MeshRenderer.h"
#include "Hotfix/Config/ConfigComponent.h"
#include "Hotfix/Config/Rows/Levels.h"
#include "Hotfix/Heroes/RoleHelper.h"
#include "Hotfix/Res/UIAssetComponent.h"
#include "Hotfix/Stage/CreatureFactory.h"
#include "Hotfix/Widgets/UIDragComponent.h"
#include "Model/Core/DeviceHelper.h"
#include "Model/Core/LayerNames.h"

namespace Hotfix {
namespace {

using Engine::SceneObject;
using Model::LayerNames;

constexpr float TurnSpeed = 200;  // degrees for a tenth of the usual screen's height

int ShowLayer() { return LayerNames::GetLayerInt(LayerNames::UI_MODEL_SHOW); }

// Turns whole numbers from the tables into units: {0, -200, 1500} becomes {0, -0.2, 1.5}. A list
// without exactly three numbers gives `otherwise`.
Engine::Vector3 Thousandths(const std::vector<int>& values, Engine::Vector3 otherwise) {
    if (values.size() != 3) return otherwise;
    return Engine::Vector3(static_cast<float>(values[0]), static_cast<float>(values[1]),
                           static_cast<float>(values[2])) /
           1000;
}

// Heroes and bosses share one cache. The sign keeps equal ids apart: hero 12 has the key 12, boss
// 12 the key -12.
int KeyOf(const Body::Look& look) { return look.Of == Body::Kind::Boss ? -look.ModelId : look.ModelId; }

}  // namespace

void RoleModelShowComponent::Awake() {
    SceneObject* const root = Engine::Application::Current().scene.Find("/Global/ModelShow");
    if (!root) throw std::runtime_error("the scene has no place for models: /Global/ModelShow");
    parent = &SceneObject::Create("Group", root);

    SceneObject& eye = SceneObject::Create("ModelCamera", root);
    eye.SetActive(false);  // until the window is in sight
    camera = &eye.Add<Engine::Camera>();
    camera->background = {0, 0, 0, 0};
    camera->layers = 1u << ShowLayer();
    camera->order = -1;  // the window shows what it has drawn
    camera->farPlane = 100;
    // Models have to stand between 5 and 100 units from the camera to be drawn.
    camera->nearPlane = 5;

    SceneObject& sun = SceneObject::Create("light", root);
    sun.transform.SetRotation(Engine::Quaternion::FromEuler({135, -90, -90}));
    sun.SetLayer(ShowLayer());
    sun.SetActive(false);
    light = &sun.Add<Engine::Light>();
    parent->SetActive(false);
}

void RoleModelShowComponent::Dispose() {
    if (IsDisposed()) return;
    // Comes first because it switches off the objects destroyed below and brings back the scene
    // light. It does nothing if the set is already hidden.
    OnHide();
    CleanAllModels();
    Engine::RenderTexture::Release(renderTexture);
    if (light) light->Owner().Destroy();
    if (camera) camera->Owner().Destroy();
    if (parent) parent->Destroy();
    Component::Dispose();
}

void RoleModelShowComponent::InitRenderTexture(int width, int height) {
    // The first size counts: later calls keep the texture as it is.
    if (renderTexture) return;
    // Set before the texture is taken, as the number of samples is read from the same helper.
    Model::DeviceHelper::SetAntiAliase(true);
    renderTexture = Engine::RenderTexture::Take(
        {.width = width, .height = height, .depthBits = 24, .samples = Model::DeviceHelper::GetAntiAliase()},
        "roleRender");
    camera->target = renderTexture;
}

Engine::Texture* RoleModelShowComponent::GetRenderTexture() const {
    if (!camera) throw std::runtime_error("Camera is not init!");
    return renderTexture.Get();
}

void RoleModelShowComponent::RefreshCamera(Vector3 position, float fieldOfView) {
    camera->fieldOfView = fieldOfView;
    Engine::Transform& place = camera->Owner().transform;
    place.SetLocalPosition(position);
    place.SetLocalEulerAngles({1, 180, 0});  // a little from above
}

void RoleModelShowComponent::SetBackground(Engine::Texture* texture, Vector3 position, float height) {
    // The panel is made on first use. Later calls only place it again and change its texture.
    if (!quad) {
        auto* const assets = static_cast<UI*>(Parent)->AssetComponent();
        SceneObject* const panel = assets ? assets->GetPrefabInstance("Model_Panel", parent.Get()) : nullptr;
        quad = panel ? panel->Get<Engine::MeshRenderer>() : nullptr;
        if (!quad) return;
        panel->SetName("quad");
        panel->SetLayer(ShowLayer());
        quad->OwnMaterial().SetShader(Engine::Shader::Find("UI/Default"));
    }
    Engine::Transform& place = quad->Owner().transform;
    place.SetLocalPosition(position);
    place.SetLocalEulerAngles({0, 180, 0});
    // The quad takes the proportions of the render texture: 1000 x 500 with a height of 4 gives a
    // width of 8. Before InitRenderTexture it is square.
    const float aspect = renderTexture ? static_cast<float>(renderTexture->Width()) /
                                             static_cast<float>(renderTexture->Height())
                                       : 1;
    place.SetLocalScale({aspect * height, height, 1});
    quad->OwnMaterial().SetMainTexture(texture);
}

void RoleModelShowComponent::ShowRoleWithFixCamera(const CreatureData& hero, int star) {
    const Body::Look look = CreatureFactory::Hero(hero.Tid(), star);
    const role_model_res* const row = RoleHelper::GetRoleRes(look.ModelId);
    // The empty scale tells Present to leave the model's scale alone.
    Show({look, {0, -0.2f, 0}, row ? static_cast<float>(row->c_rotation_default) : 0, {}});
}

void RoleModelShowComponent::ShowBossWithFixCamera(int caseId) {
    const Body::Look look = CreatureFactory::Monster(caseId);
    const auto& row = ConfigComponent::GetOrEmpty<monster_model_proto>(look.ModelId);
    Show({look, Thousandths(row.c_model_pos, {}), static_cast<float>(row.c_rotation_default),
          Thousandths(row.c_model_scale, {})});
}

void RoleModelShowComponent::Show(const Wish& wish) {
    // Has to come before the new wish is stored, since it clears `wanted`.
    HideModel();
    wanted = wish;
    if (models.contains(KeyOf(wish.look))) return Present();
    // A running load needs no second one: its loop looks at `wanted` again after each body.
    if (!isLoading) Load(this).Forget();
}

// It outlives the window, so that a model that comes too late is given back. The player goes on meanwhile.
Engine::Task<> RoleModelShowComponent::Load(Ref<RoleModelShowComponent> self) {
    self->isLoading = true;
    // Others may be asked for meanwhile; who comes too late only stays for later.
    while (self->wanted && !self->models.contains(KeyOf(self->wanted->look))) {
        // A copy, because `wanted` can change or be cleared during the await.
        const Body::Look look = self->wanted->look;
        Body* const body = co_await CreatureFactory::CreateAsync(look, self->parent.Get());
        if (!self) {
            if (body) body->Dispose();
            co_return;
        }
        // A failed load is stored as null too. Otherwise the loop would ask for the same look
        // again and again. It isn't retried until CleanAllModels empties the cache.
        self->models[KeyOf(look)] = body;
        if (!body) continue;
        body->Model().SetParent(self->parent.Get());
        // Hidden for now, as the player may have moved on to another model. Present shows it if it
        // is still wanted.
        body->Model().SetActive(false);
        LayerNames::SetObjectLayer(LayerNames::UI_MODEL_SHOW, &body->Model());
    }
    self->isLoading = false;
    self->Present();
}

void RoleModelShowComponent::Present() {
    // Both callers make sure that the key is in the cache if there is a wish. Otherwise the lookup
    // would add an empty entry, which would count as loaded.
    Body* const body = wanted ? models[KeyOf(wanted->look)].Get() : nullptr;
    if (!body || !body->HasModel()) return;
    current = body;
    Engine::Transform& place = body->Model().transform;
    place.SetLocalPosition(wanted->position);
    place.SetLocalEulerAngles({0, wanted->turn, 0});
    if (!(wanted->scale == Vector3())) place.SetLocalScale(wanted->scale);
    body->Model().SetActive(true);
}

void RoleModelShowComponent::HideModel() {
    // Also withdraws a wish that is still loading: its body then goes into the cache without being
    // shown.
    wanted.reset();
    if (Body* const body = current.Get(); body && body->HasModel()) body->Model().SetActive(false);
    current = nullptr;
}

void RoleModelShowComponent::CleanAllModels() {
    HideModel();
    // The cache is emptied before the first body is disposed, so that nothing finds a disposed
    // body in it.
    for (auto& [key, model] : std::exchange(models, {})) {
        if (Body* const body = model.Get()) body->Dispose();
    }
}

void RoleModelShowComponent::StandBossesIn(Engine::RawImage& picture, UI& window) {
    const Engine::Vector2 size = picture.Owner().transform.Size();
    // The texture gets the picture's size and has to exist before the picture receives it at the
    // end.
    InitRenderTexture(static_cast<int>(size.x), static_cast<int>(size.y));
    SetBgTextureForBoss(window.AssetComponent()->GetTexture("uitexture_bosschallenge", "boss_model_bg"));
    SetCameraParamForBoss();
    AddDragComponent(picture.Owner(), window);
    picture.SetTexture(GetRenderTexture());
}

void RoleModelShowComponent::AddDragComponent(SceneObject& rect, UI& parentUI) {
    UI& dragged = ComponentFactory::Create<UI>(&rect);
    parentUI.Add(dragged);
    const auto turn = [this](const Engine::PointerEvent& event) { Turn(event.position); };
    // The first callback notes the pointer and the model's angle, and the other two turn the model
    // from there. Measuring from the start of the drag keeps rounding errors from adding up.
    dragged.AddUIComponent<UIDragComponent>().RegiserEvent(
        [this](const Engine::PointerEvent& event) {
            Body* const body = current.Get();
            startX = Engine::Camera::Interface().ScreenToWorld(event.position).x;
            startTurn = body ? body->Model().transform.LocalEulerAngles().y : 0;
        },
        turn, turn);
}

void RoleModelShowComponent::Turn(Engine::Vector2 pointer) {
    Body* const body = current.Get();
    if (!body) return;
    const float way = Engine::Camera::Interface().ScreenToWorld(pointer).x - startX;
    // From 30 degrees, moving 0.1 units to the right gives 30 - 0.1 * 200 = 10 degrees.
    body->Model().transform.SetLocalEulerAngles({0, startTurn - way * TurnSpeed, 0});
}

void RoleModelShowComponent::OnShow() {
    // Repeated calls do nothing, so each hiding of the scene light is matched by one
    // ShowSceneLight in OnHide.
    if (std::exchange(isShown, true)) return;
    Model::DeviceHelper::HideSceneLight();
    Model::DeviceHelper::SetAntiAliase(true);
    for (SceneObject* object : {parent.Get(), &camera->Owner(), &light->Owner()}) object->SetActive(true);
}

void RoleModelShowComponent::OnHide() {
    if (!std::exchange(isShown, false)) return;
    // Dispose comes here too, when the objects may already be gone, hence the checks for null.
    for (SceneObject* object :
         {parent.Get(), camera ? &camera->Owner() : nullptr, light ? &light->Owner() : nullptr}) {
        if (object) object->SetActive(false);
    }
    Model::DeviceHelper::ShowSceneLight();
    Model::DeviceHelper::SetAntiAliase(false);
}

}  // namespace Hotfix
