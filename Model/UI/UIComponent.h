#pragma once

#include "Model/Core/Framework/Registry.h"
#include "Model/UI/UI.h"

namespace Model {

// The names of the host's windows and of their bundles.
struct UIType {
    static constexpr std::string_view UILoadingRes = "UILoadingRes";
    static constexpr std::string_view UIConnecting = "UIConnecting";
    static constexpr std::string_view UIReconnect = "UIReconnect";
    static constexpr std::string_view UIConfirmPackage = "UIConfirmPackage";
    static constexpr std::string_view CheatMenu = "CheatMenu";
};

// Creates the windows of one type. To register a type:
//
//     registry.Put(UIFactory::Of<UIConfirmComponent>(UIType::UIConfirmPackage));
struct UIFactory {
    std::string type;
    UI& (*create)(std::string_view type);

    template <class K>
    static UIFactory Of(std::string_view type) {
        return {std::string(type), &Create<K>};
    }
    // Creates an instance of the window's template, with this component. Its bundle stays loaded when the
    // window closes.
    template <class K>
    static UI& Create(std::string_view type) {
        UI& window = CreateWindow(type);
        window.AddComponent<K>();
        return window;
    }

private:
    static UI& CreateWindow(std::string_view type);
};

// The host's window manager. For the few windows that are needed before the game logic runs, or independently
// of it.
class UIComponent : public Component, public Singleton<UIComponent> {
public:
    void Awake();

    // Opens a window on the canvas that its template names. If it is open already, shows it again. Throws
    // std::runtime_error if that fails, and leaves nothing behind.
    UI& Create(std::string_view type);
    UI* Get(std::string_view type) const;  // null if it isn't open
    bool IsShowing(std::string_view type) const;
    // Closes the window. The spinner is only hidden, because it is shown often.
    void Remove(std::string_view type);
    void RemoveAll();
    std::vector<std::string> GetUITypeList() const;

    // Puts a window's object on the canvas that its template names, and returns the canvas.
    Engine::SceneObject& PutOnCanvas(Engine::SceneObject& window) const;

    void Dispose() override;

private:
    UI& Open(std::string_view type);

    Engine::Handle<Engine::SceneObject> root;
    std::map<std::string, const UIFactory*, std::less<>> UiTypes;
    std::map<std::string, Ref<UI>, std::less<>> uis;
};

}  // namespace Model
