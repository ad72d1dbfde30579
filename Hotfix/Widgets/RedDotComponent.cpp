/*
 * Keeps the dots of one window in step with RedDotDataManager. Regist links objects to types and
 * tells the manager that the type is on view; change events then reach the listener, which updates
 * the linked objects. Dispose and RemoveUIRedDot undo that count.
 */
#include "Hotfix/Widgets/RedDotComponent.h"

#include "Hotfix/Res/UIAssetComponent.h"

namespace Hotfix {

RedDotComponent& RedDotComponent::On(UI& ui) {
    auto* const found = ui.GetComponent<RedDotComponent>();
    return found ? *found : ui.AddComponent<RedDotComponent>();
}

void RedDotComponent::Awake() {
    listener = Model::UIEventComponent::Instance().AddListener(
        EventIdType::RED_DOT_CACHE_DATA_CHANGE, [this](int type, bool active) {
            const auto found = uiRedDots.find(type);
            if (found == uiRedDots.end()) return;
            for (const auto& object : Objects(found->second)) {
                // The event is about one type only. If an object has types 1 and 100, and 1 turns
                // off while 100 is active, IsOn keeps its dot visible.
                if (object) SetRedDotActive(*object, active || IsOn(*object));
            }
        });
}

void RedDotComponent::Dispose() {
    if (IsDisposed()) return;
    if (auto* bus = Model::UIEventComponent::InstanceOrNone()) bus->RemoveListener(listener);
    for (const auto& [type, objects] : std::exchange(uiRedDots, {})) {
        if (auto* manager = RedDotDataManager::InstanceOrNone()) manager->ReduceRedDotNum(type);
    }
    markers.clear();
    Component::Dispose();
}

void RedDotComponent::Regist(int type, SceneObject& object) {
    auto& manager = RedDotDataManager::Instance();
    const auto [objects, isNew] = uiRedDots.try_emplace(type);
    // Counted once per type, however many objects share it, because removal gives back one count
    // per type.
    if (isNew) manager.AddRedDotShowNum(type);
    objects->second.push_back(&object);
    SetRedDotActive(object, manager.GetRedDotActive(type) || IsOn(object));
}

bool RedDotComponent::IsOn(const SceneObject& object) const {
    return std::ranges::any_of(uiRedDots, [&](const auto& entry) {
        const auto isIt = [&](const auto& other) { return other.Get() == &object; };
        return std::ranges::any_of(entry.second, isIt) &&
               RedDotDataManager::Instance().GetRedDotActive(entry.first);
    });
}

void RedDotComponent::RemoveUIRedDot(int type) {
    const auto removed = uiRedDots.extract(type);
    if (removed.empty()) return;
    for (const auto& object : removed.mapped()) {
        // The type has already been extracted from the map, so IsOn looks only at the object's
        // remaining types.
        if (object) SetRedDotActive(*object, IsOn(*object));
    }
    RedDotDataManager::Instance().ReduceRedDotNum(type);
}

void RedDotComponent::SetRedDotActive(SceneObject& object, bool active) {
    auto marker = std::ranges::find(markers, Engine::Handle(&object), &Marker::object);
    if (marker == markers.end() || !marker->dot) {
        // The dot is created on first activation; hiding one that doesn't exist needs no work.
        if (!active) return;
        SceneObject* const place = object.Find("RedPoint");
        SceneObject* const dot =
            GetParent<UI>()->AssetComponent()->GetUIPrefabInstance("UIRedDot", place ? place : &object);
        if (!dot) return;
        // If the marker exists but its dot has been destroyed, the marker is reused, so an object
        // has no second entry.
        if (marker == markers.end()) marker = markers.insert(marker, Marker{});
        *marker = {&object, dot};
    }
    marker->dot->SetActive(active);
}

}  // namespace Hotfix
