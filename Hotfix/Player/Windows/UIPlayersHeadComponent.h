#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// A player's portrait with the level and, if the template has a text for it, the name. The template is
// "UIPlayersHead".
//
//     Part<UIPlayersHeadComponent> head = Require("head");
//
//     head->SetInfo(icon, level, [this] { … });
class UIPlayersHeadComponent : public AUIBaseComponent {
public:
    using Action = std::function<void()>;

    void Awake();

    // Players without a portrait get a hooded face. The sprite is released with the window.
    static Engine::Sprite* PortraitOf(UI& ui, const std::string& icon);
    void SetInfo(const std::string& icon, int level, Action onClickAction = nullptr,
                 const std::string& name = {});
    void SetInfo(Engine::Sprite* icon, int level, Action onClickAction = nullptr,
                 const std::string& name = {});
    void SetHead(const std::string& icon);
    void SetLevel(int level);
    void SetName(const std::string& name);

private:
    Part<Image> iconImg = Require("iconImg");
    Part<Text> levelTxt = Require("levelTxt"), nameTxt = Find("nameTxt");
    Action onHeadAction;
};

}  // namespace Hotfix
