#pragma once

#include "Engine/Render/Material.h"
#include "Engine/Ui/Graphic.h"
#include "Hotfix/UI/UIBlackPanelComponent.h"

namespace Hotfix {

template <class T>
class UIObjectPoolComponent;

// Helpers for UI objects and for small windows that many features use.
class UIHelper {
public:
    using SceneObject = Engine::SceneObject;

    // Makes the object a part of `parent`, which disposes it.
    static UI& CreateUI(UI& parent, SceneObject& go);
    // The same with a widget on the object. If T is UI, there is no widget.
    template <class T, class... A>
    static T& CreateComponent(UI& parent, SceneObject& go, A... arguments) {
        if constexpr (std::is_same_v<T, UI>) {
            return CreateUI(parent, go);
        } else {
            return CreateUI(parent, go).AddUIComponent<T, A...>(std::move(arguments)...);
        }
    }

    // Defined in UIObjectPoolComponent.h.
    template <class T>
    static UIObjectPoolComponent<T>& CreateObjectPool(UI& parent, SceneObject& poolObject,
                                                      const std::string& templateName);

    // Creates a copy below `parent`, at its origin.
    static SceneObject& AddChild(const SceneObject& original, SceneObject& parent,
                                 const std::string& objName = {});
    enum class Fit { AtOrigin, FillParent };
    // Moves `child` below `parent`, onto its layer, and activates it. `source` gives rotation and scale, if
    // any.
    static void SetParent(SceneObject& child, SceneObject& parent, const SceneObject* source = nullptr,
                          Fit fit = Fit::AtOrigin);
    // The same, but keeps rotation and scale.
    static void SetParentWithPos(SceneObject& child, SceneObject& parent);
    // Limits the number of cells in a short row, and reports a higher one: a wrong number in a table must not
    // freeze the client.
    static int CellCount(const SceneObject& row, int wanted);
    // Activates the first `count` children, deactivates the others, and creates missing ones from `original`.
    static void CloneChilds(SceneObject& parent, const SceneObject& original, int count);

    // Returns where an element must be placed in the window to cover a point of the world.
    static Engine::Vector3 WorldToUILocal(Engine::Vector3 pos, const SceneObject& canvas, const UI& ui);
    // Copies the material for this image, with the settings of its ImageFlashEffect.
    static std::unique_ptr<Engine::Material> CloneFlowLightMaterial(const Engine::Graphic& image,
                                                                    const Engine::Material& material);

    static void ShowBlackPanel(Fade fade, std::function<void()> callback = nullptr,
                               UIBlackPanelComponent::AtEnd atEnd = UIBlackPanelComponent::AtEnd::Closes,
                               float fSpeed = 1);
    inline static LogicStatic<bool> MayShowLoading{true};  // false while the login shows its own
    // Shows the loading window, unless the login shows its own. Calls `callback` when the bar is full.
    static void ShowLoadingUI(std::function<void()> callback = nullptr);
    static void HideLoadingUI();
};

}  // namespace Hotfix
