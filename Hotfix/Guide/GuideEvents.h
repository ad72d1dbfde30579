#pragma once

#include "Hotfix/Core/LogicLayer.h"

namespace Hotfix {

// Events that nodes can wait for, by the first string of "GuidePassEvent". For windows this is their name
// with "ShowComplete", "HideComplete", "AsyncloadComplete" or "ShowAnimComplete".
class GuideEvent : public AEvent<std::vector<std::string>> {
    void Run(std::vector<std::string> event) override;
};
class GuideEvent_UIShow : public AEvent<std::string> {
    void Run(std::string window) override;
};
class GuideEvent_UIHide : public AEvent<std::string> {
    void Run(std::string window) override;
};
class GuideEvent_UIAsyncLoad : public AEvent<std::string> {
    void Run(std::string window) override;
};
class GuideEvent_UIShowAnimOver : public AEvent<std::string> {
    void Run(std::string window) override;
};

// Actions that nodes can begin with. The arguments are the strings of `begin_trriger_value`.
//
// [window, arguments…]: numbers are passed as int
class GuideShowUI : public AEvent<std::vector<std::string>> {
    void Run(std::vector<std::string> values) override;
};
// Paths of buttons
class GuideInteractable : public AEvent<std::vector<std::string>> {
    void Run(std::vector<std::string> values) override;
};
class GuideUnteractable : public AEvent<std::vector<std::string>> {
    void Run(std::vector<std::string> values) override;
};
// [from position, to position] of the formation that is open
class GuideChangeTeamPosition : public AEvent<std::vector<std::string>> {
    void Run(std::vector<std::string> values) override;
};
// [key, asset, path]
class GuideCreateUIEffectTypeDefault : public AEvent<std::vector<std::string>> {
    void Run(std::vector<std::string> values) override;
};
// [key, asset, from path, to path, seconds]
class GuideCreateUIEffectTypeS2E : public AEvent<std::vector<std::string>> {
    void Run(std::vector<std::string> values) override;
};
// [key, asset, path, text key]
class GuideCreatureUIEffectTypeBubble : public AEvent<std::vector<std::string>> {
    void Run(std::vector<std::string> values) override;
};
// [key]
class GuideDeleteUIEffect : public AEvent<std::vector<std::string>> {
    void Run(std::vector<std::string> values) override;
};

}  // namespace Hotfix
