/*
 * Creates, attaches and clones scene objects for windows, converts world points to window
 * coordinates, and opens the black panel and the loading window. The two windows are opened
 * through UIComponent and then fetched by name, because showing one doesn't guarantee that it
 * exists afterwards. Their progress and callbacks are handled by their own components.
 */
#include "Hotfix/UI/UIHelper.h"

#include "Engine/Core/Format.h"
#include "Engine/Scene/SceneGraph.h"
#include "Hotfix/Core/Log.h"
#include "Hotfix/UI/UIComponent.h"
#include "Hotfix/UI/UILoadingComponent.h"
#include "Model/UI/ImageFlashEffect.h"
#include "Model/View/CameraComponent.h"

namespace Hotfix {

using Engine::Vector3;

UI& UIHelper::CreateUI(UI& parent, SceneObject& go) {
    UI& part = ComponentFactory::Create<UI, SceneObject*>(&go);
    parent.Add(part);
    return part;
}

Engine::SceneObject& UIHelper::AddChild(const SceneObject& original, SceneObject& parent,
                                        const std::string& objName) {
    SceneObject& child = Engine::Instantiate(original, &parent);
    if (!objName.empty()) child.SetName(objName);
    // Scale and position of the original are dropped; its rotation isn't touched here.
    child.transform.SetLocalScale({1, 1, 1});
    child.transform.SetLocalPosition({});
    return child;
}

void UIHelper::SetParent(SceneObject& child, SceneObject& parent, const SceneObject* source, Fit fit) {
    child.SetParent(&parent, Engine::Placement::KeepLocal);
    Engine::Transform& place = child.transform;
    if (fit == Fit::AtOrigin) place.SetLocalPosition({});
    if (fit == Fit::FillParent && place.HasRect()) {
        // Anchors in opposite corners with zero offsets stretch the child to the parent's edges. A
        // child without a rect keeps its local position.
        place.SetAnchors({0, 0}, {1, 1});
        place.SetOffsets({}, {});
    }
    place.SetLocalRotation(source ? source->transform.LocalRotation() : Engine::Quaternion());
    place.SetLocalScale(source ? source->transform.LocalScale() : Vector3{1, 1, 1});
    child.SetLayer(parent.Layer());
    // Comes last, so that an inactive child starts with its final place and layer.
    child.SetActive(true);
}

void UIHelper::SetParentWithPos(SceneObject& child, SceneObject& parent) {
    child.SetParent(&parent, Engine::Placement::KeepLocal);
    child.transform.SetLocalPosition({});
    child.SetLayer(parent.Layer());
    child.SetActive(true);
}

// A count of 1001 is logged and becomes 1000. Lower counts, even negative ones, pass unchanged.
int UIHelper::CellCount(const SceneObject& row, int wanted) {
    constexpr int most = 1000;
    if (wanted <= most) return wanted;
    std::string path = row.Name();
    // Walks up to the root, so that the log shows the full path of the row.
    for (const SceneObject* parent = row.Parent(); parent; parent = parent->Parent())
        path = parent->Name() + "/" + path;
    Log::Error(Engine::Format("{0} can't have {1} cells: a number in the tables is wrong", path, wanted));
    return most;
}

void UIHelper::CloneChilds(SceneObject& parent, const SceneObject& original, int count) {
    count = CellCount(parent, count);
    // Surplus children are kept for later calls: with 5 children and a count of 3, the last two
    // are only switched off. With 3 children and a count of 5, two copies are added.
    for (int i = 0; i < parent.ChildCount(); ++i) parent.Child(i)->SetActive(i < count);
    while (parent.ChildCount() < count) Engine::Instantiate(original, &parent);
}

Vector3 UIHelper::WorldToUILocal(Vector3 pos, const SceneObject& canvas, const UI& ui) {
    // The result is relative to the window's root object, so it suits elements placed directly
    // below that.
    return ui.RootObject->transform.ToLocal(
        Model::CameraComponent::Instance().WorldToUIWorld(canvas, pos, 0, 0));
}

std::unique_ptr<Engine::Material> UIHelper::CloneFlowLightMaterial(const Engine::Graphic& image,
                                                                   const Engine::Material& material) {
    // Works on a copy, so that texture and flash settings of one image don't show on others with
    // the same material.
    auto copy = material.Copy();
    copy->SetMainTexture(image.MainTexture());
    if (const auto* settings = image.Owner().Get<ImageFlashEffect>()) settings->WriteTo(*copy);
    return copy;
}

void UIHelper::ShowBlackPanel(Fade fade, std::function<void()> callback, UIBlackPanelComponent::AtEnd atEnd,
                              float fSpeed) {
    auto& manager = UIComponent::Instance();
    manager.Show("UIBlackPanel");
    // If the panel isn't there, the callback is dropped without being called.
    if (auto* panel = manager.Get<UIBlackPanelComponent>("UIBlackPanel")) {
        panel->Play(fade, std::move(callback), atEnd, fSpeed);
    }
}

void UIHelper::ShowLoadingUI(std::function<void()> callback) {
    if (!MayShowLoading) return;
    // Must be reset before the bar starts: the bar keeps its highest progress, so the count of an
    // earlier battle would push it ahead for good.
    UILoadingHelper::LoadedUnitCount = 0;
    auto& manager = UIComponent::Instance();
    manager.Show("UILoading");
    // Follows Show, because the window's OnShow calls Begin without a callback and would discard
    // this one.
    if (auto* window = manager.Get<UILoadingComponent>("UILoading")) window->Begin(std::move(callback));
}

void UIHelper::HideLoadingUI() {
    // Only marks the load as finished. The window closes itself once its bar is full.
    if (auto* window = UIComponent::Instance().Get<UILoadingComponent>("UILoading")) window->Finish();
}

}  // namespace Hotfix
