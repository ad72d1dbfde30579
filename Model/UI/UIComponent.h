#pragma once

#include "Model/Core/Framework/Registry.h"
#include "Model/UI/UI.h"

namespace Model {

// The host's windows by name; each lies in the bundle of its name.
struct UIType {
    static constexpr std::string_view UILoadingRes = "UILoadingRes";
    static constexpr std::string_view UIConnecting = "UIConnecting";
    static constexpr std::string_view UIReconnect = "UIReconnect";
    static constexpr std::string_view UIConfirmPackage = "UIConfirmPackage";
    static constexpr std::string_view CheatMenu = "CheatMenu";
};

// How a window of the host is made. Feature folders enter theirs:
//
//     registry.Put(UIFactory::Of<UIConfirmComponent>(UIType::UIConfirmPackage));
struct UIFactory {
    std::string type;
    UI& (*create)(std::string_view type);

    template <class K>
    static UIFactory Of(std::string_view type) {
        return {std::string(type), &Create<K>};
    }
    // An instance of the window's template with this component. Its bundle stays loaded when the window
    // closes.
    template <class K>
    static UI& Create(std::string_view type) {
        UI& window = CreateWindow(type);
        window.AddComponent<K>();
        return window;
    }

private:
    static UI& CreateWindow(std::string_view type);
};

// The window manager of the host: for the few windows that are needed before the game logic runs and apart
// from it.
class UIComponent : public Component, public Singleton<UIComponent> {
public:
    void Awake();

    // Opens the window on the canvas that its template names, or shows it again when it is open. Throws where
    // that fails, and leaves nothing behind.
    UI& Create(std::string_view type);
    UI* Get(std::string_view type) const;  // none when it isn't open
    bool IsShowing(std::string_view type) const;
    // Closes the window. The connecting sign is only hidden, as it comes and goes.
    void Remove(std::string_view type);
    void RemoveAll();
    std::vector<std::string> GetUITypeList() const;

    // Puts the object of any window where its template wants it, and returns that canvas.
    Engine::SceneObject& PutOnCanvas(Engine::SceneObject& window) const;

    void Dispose() override;

private:
    UI& Open(std::string_view type);

    Engine::Handle<Engine::SceneObject> root;
    std::map<std::string, const UIFactory*, std::less<>> UiTypes;
    std::map<std::string, Ref<UI>, std::less<>> uis;
};

}  // namespace Model
