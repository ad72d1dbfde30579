#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

class PveMapNode;

// The way from a place to one before it.
class UIPveMapLineComponent : public AUIBaseComponent {
public:
    void Show(const PveMapNode& node, const PveMapNode& previous, float nodeSize);
    void Hide();
    // Whether it belongs to the way that the player is shown.
    void PathVisible(bool isPath);
    bool LeadsTo(int nodeId) const { return previousId == nodeId; }

private:
    void ShowState();

    int previousId = 0;
    bool isPassed = false, pathMode = false;
};

// The ways from a place, one to each side. The template is "UIPveMapLine".
class UIPveMapLineGroupComponent : public AUIBaseComponent {
public:
    void Show(const PveMapNode& node, float nodeSize);
    void PathVisible(const PveMapNode* previous);  // none: no way here is shown

private:
    Part<UIPveMapLineComponent> left = Require("line_l"), right = Require("line_r");
    Part<UIPveMapLineComponent> top = Require("line_t"), bottom = Require("line_b");
};

}  // namespace Hotfix
