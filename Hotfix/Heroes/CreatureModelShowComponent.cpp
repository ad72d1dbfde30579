/*
 * Loads 3D models onto one stage and lines them up with elements of the interface. A Request
 * copies what is needed from a unit's record, Show loads the body unless modelDictionary already
 * has it, and the element's position is carried over from the interface camera's viewport to the
 * stage camera's. Bodies made by CreatModel go to freeModels, which keeps them just so that
 * Dispose can end them. Awake must run first, because it creates the stage.
 */
#include "Hotfix/Heroes/CreatureModelShowComponent.h"

#include "Engine/Render/MeshRenderer.h"
#include "Engine/Ui/Canvas.h"
#include "Hotfix/Stage/CreatureFactory.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/Core/LayerNames.h"

namespace Hotfix {
namespace {

// Far away from all other models that windows show.
constexpr float CAMERA_INIT_POS = 9999;
constexpr float MAX_PIXELS = 750;

// Blocks all touches while it exists.
struct InputBlock {
    InputBlock() {
        UIComponent::Instance().ShowLoadingTransfer("Loading_Block", [] {});
    }
    ~InputBlock() {
        // If the window system is already gone, there is nothing left to unblock.
        if (auto* const windows = UIComponent::InstanceOrNone())
            windows->HideLoadingTransfer(Vanish::Immediately);
    }
    // A copy would lift the block when it ends, while the original still needs it.
    InputBlock(const InputBlock&) = delete;
};

}  // namespace

void CreatureModelShowComponent::Awake() {
    stage = std::make_shared<ModelStage>(Vector3{45, -90, 0});
    stage->Camera().Owner().transform.SetPosition({CAMERA_INIT_POS, CAMERA_INIT_POS, 0});
    // Orthographic with half height 8, so 16 metres are visible from top to bottom.
    SetCameraSize(true, 8);

    // The background behind the models. Invisible until its layer is changed to theirs.
    Engine::SceneObject& quad = Engine::SceneObject::Create("quad", stage->Group());
    quad.transform.SetLocalPosition({CAMERA_INIT_POS, CAMERA_INIT_POS, -120});
    quad.transform.SetLocalEulerAngles({0, 180, 0});
    quad.transform.SetLocalScale({20, 20, 20});
    quad.SetLayer(Model::LayerNames::GetLayerInt(Model::LayerNames::INGORE_CAMERA));
    quad.Add<Engine::MeshRenderer>().SetMesh(&Engine::Quad());
}

void CreatureModelShowComponent::Dispose() {
    if (IsDisposed()) return;
    // The map is emptied before its bodies are disposed, so a lookup made meanwhile finds none of
    // them.
    for (const auto& [sid, model] : std::exchange(modelDictionary, {})) {
        if (model) model->Dispose();
    }
    for (const Ref<Body>& model : std::exchange(freeModels, {})) {
        if (model) model->Dispose();
    }
    stage = nullptr;
    Component::Dispose();
}

Engine::Texture* CreatureModelShowComponent::GetRenderTexture() {
    if (!stage->Texture()) {
        // The texture is square and made on the first call: a screen 1080 wide gives a side of
        // 750, one 640 wide gives 640. Later calls return the same texture, even if the screen
        // size has changed.
        const int side = Engine::ToInt(std::min(MAX_PIXELS, Engine::Screen::Size().x));
        stage->CreateTexture({.width = side, .height = side, .depthBits = 16}, "teamRender");
    }
    return stage->Texture();
}

void CreatureModelShowComponent::SetCameraSize(bool isOrthographic, float size) const {
    stage->Camera().orthographic = isOrthographic;
    (isOrthographic ? stage->Camera().orthographicSize : stage->Camera().fieldOfView) = size;
}

CreatureModelShowComponent::Request CreatureModelShowComponent::RequestFor(const ModelData& data) {
    const int star = static_cast<int>(data.Data->GetByKey(AttrKeyDefine::STAR));
    return {data.Data->Sid, CreatureFactory::Hero(data.Data->Tid(), star), data.Position};
}

Engine::Task<> CreatureModelShowComponent::ShowModelList(std::vector<ModelData> list) {
    std::vector<Request> requests;  // the records may change while models are loaded
    for (const ModelData& entry : list) requests.push_back(RequestFor(entry));
    // Lives in the coroutine's frame, so it lasts through the loads below and ends even if one of
    // them throws.
    const InputBlock block;
    for (const Request& request : requests) co_await Show(request);
}

Engine::Task<> CreatureModelShowComponent::ShowModel(const CreatureData& data, Vector3 position) {
    // Not a coroutine itself: the record is read before this returns, so `data` needn't outlive
    // the call.
    return Show(RequestFor({&data, position}));
}

Engine::Task<> CreatureModelShowComponent::Show(Request request) {
    // The lookup inserts an empty entry for a new sid, which is why HideModel and Find also test
    // the body and not just the key.
    if (!modelDictionary[request.sid]) {
        Body* const made = co_await ModelStage::Make(stage, request.look);
        // Looked up again, because another request for the same sid may have finished during the
        // wait. The body that arrived first stays and the later one is disposed.
        Ref<Body>& model = modelDictionary[request.sid];
        if (model && made) made->Dispose();  // requested twice
        if (!model) model = made;
    }
    const Ref<Body> model = modelDictionary[request.sid];
    // After a failed load the entry stays empty, so the next request for this sid tries again.
    if (!model) co_return;
    model->Model().SetActive(true);
    model->Host().SetPosition(UIWorldPositionToModelCameraPosition(request.position));
}

Engine::Task<Body*> CreatureModelShowComponent::CreatModel(const CreatureData& data) {
    return CreateUnnamed(RequestFor({&data, {}}).look);
}

Engine::Task<Body*> CreatureModelShowComponent::CreateUnnamed(Body::Look look) {
    Body* const made = co_await ModelStage::Make(stage, look);
    if (!made) co_return nullptr;
    freeModels.push_back(made);
    made->Model().SetActive(true);
    co_return made;
}

void CreatureModelShowComponent::HideModel(const std::string& sid) {
    const auto found = modelDictionary.find(sid);
    if (found != modelDictionary.end() && found->second) found->second->Model().SetActive(false);
}

Body& CreatureModelShowComponent::Find(const CreatureData& data) const {
    const auto found = modelDictionary.find(data.Sid);
    if (found == modelDictionary.end() || !found->second)
        throw std::invalid_argument("dictionary not have this sid:" + data.Sid);
    return *found->second;
}

Engine::Vector3 CreatureModelShowComponent::SetModelPosition(const CreatureData& data,
                                                             Vector3 position) const {
    const Vector3 place = UIWorldPositionToModelCameraPosition(position);
    Find(data).Host().SetPosition(place);
    return place;
}

Engine::Vector3 CreatureModelShowComponent::UIWorldPositionToModelCameraPosition(Vector3 position) const {
    // An element in the middle of the interface camera's view, at viewport (0.5, 0.5), lands in
    // the middle of the stage camera's view.
    return stage->Camera().ViewportToWorld(Engine::Camera::Interface().WorldToViewport(position));
}

}  // namespace Hotfix
