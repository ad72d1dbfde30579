#pragma once

#include "Hotfix/UI/AUIBaseComponent.h"

namespace Hotfix {

class PveMapNode;

// The line from a node to a previous one.
class UIPveMapLineComponent : public AUIBaseComponent {
public:
    void Show(const PveMapNode& node, const PveMapNode& previous, float nodeSize);
    void Hide();
    // Sets whether the line is part of the suggested path.
    void PathVisible(bool isPath);
    bool LeadsTo(int nodeId) const { return previousId == nodeId; }

private:
    void ShowState();

    int previousId = 0;
    bool isPassed = false, pathMode = false;
};

// The lines from a node, one to each side. The template is "UIPveMapLine".
class UIPveMapLineGroupComponent : public AUIBaseComponent {
public:
    void Show(const PveMapNode& node, float nodeSize);
    void PathVisible(const PveMapNode* previous);  // null: none is on the path

private:
    Part<UIPveMapLineComponent> left = Require("line_l"), right = Require("line_r");
    Part<UIPveMapLineComponent> top = Require("line_t"), bottom = Require("line_b");
};

}  // namespace Hotfix
