#pragma once

#include "Engine/Render/Material.h"
#include "Engine/Ui/Graphic.h"
#include "Hotfix/UI/UIBlackPanelComponent.h"

namespace Hotfix {

template <class T>
class UIObjectPoolComponent;

// What windows do with objects of the interface, and the small windows that much of the game opens.
class UIHelper {
public:
    using SceneObject = Engine::SceneObject;

    // The object becomes a part of the parent, and goes with it.
    static UI& CreateUI(UI& parent, SceneObject& go);
    // The same, with a widget on it; UI stands for none.
    template <class T, class... A>
    static T& CreateComponent(UI& parent, SceneObject& go, A... arguments) {
        if constexpr (std::is_same_v<T, UI>) {
            return CreateUI(parent, go);
        } else {
            return CreateUI(parent, go).AddUIComponent<T, A...>(std::move(arguments)...);
        }
    }

    // Include UIObjectPoolComponent.h for it.
    template <class T>
    static UIObjectPoolComponent<T>& CreateObjectPool(UI& parent, SceneObject& poolObject,
                                                      const std::string& templateName);

    // A copy below the parent, at its origin.
    static SceneObject& AddChild(const SceneObject& original, SceneObject& parent,
                                 const std::string& objName = {});
    enum class Fit { AtOrigin, FillParent };
    // Active below the parent, on its layer, turned and sized like the source, if there is one.
    static void SetParent(SceneObject& child, SceneObject& parent, const SceneObject* source = nullptr,
                          Fit fit = Fit::AtOrigin);
    // The same with the turn and the size that it has.
    static void SetParentWithPos(SceneObject& child, SceneObject& parent);
    // Leaves so many active children, and copies the template for those that are missing.
    static void CloneChilds(SceneObject& parent, const SceneObject& original, int count);

    // Where in the window, on this canvas, an element must stand to cover a point of the world.
    static Engine::Vector3 WorldToUILocal(Engine::Vector3 pos, const SceneObject& canvas, const UI& ui);
    // A copy for this picture, which has an ImageFlashEffect with the settings.
    static std::unique_ptr<Engine::Material> CloneFlowLightMaterial(const Engine::Graphic& image,
                                                                    const Engine::Material& material);

    static void ShowBlackPanel(Fade fade, std::function<void()> callback = nullptr,
                               UIBlackPanelComponent::AtEnd atEnd = UIBlackPanelComponent::AtEnd::Closes,
                               float fSpeed = 1);
    inline static LogicStatic<bool> MayShowLoading{true};  // false while the login has its own window up
    // The loading window, but not while the login has its own. The callback runs when it is full.
    static void ShowLoadingUI(std::function<void()> callback = nullptr);
    static void HideLoadingUI();
};

}  // namespace Hotfix
