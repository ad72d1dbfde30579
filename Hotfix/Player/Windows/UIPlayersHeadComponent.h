#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

// A player's portrait with his level, and his name where the template has a place for it. The template is
// "UIPlayersHead".
//
//     Part<UIPlayersHeadComponent> head = Require("head");
//
//     head->SetInfo(icon, level, [this] { … });
class UIPlayersHeadComponent : public AUIBaseComponent {
public:
    using Action = std::function<void()>;

    void Awake();

    // Who has none is a face under a hood. The atlas goes with the window.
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
