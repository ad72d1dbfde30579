/*
 * Draws the connections between a node and its predecessors on the same layer. The group picks one
 * of four lines by the side on which a predecessor lies and hides the rest. A line remembers the
 * id of its predecessor, by which PathVisible later finds the one that belongs to the suggested
 * path.
 */
#include "Hotfix/PveMap/Windows/UIPveMapLineComponent.h"

#include "Hotfix/PveMap/PveMapNode.h"
#include "Hotfix/Res/AssetNames.h"
#include "Hotfix/Res/UIAssetComponent.h"

namespace Hotfix {

void UIPveMapLineComponent::Show(const PveMapNode& node, const PveMapNode& previous, float nodeSize) {
    constexpr float padding = 18;  // free at both ends
    // The differences point from the node to the previous one, so a positive column difference
    // means that it lies to the right. If both differ, the columns decide the length.
    const int columns = previous.Col() - node.Col(), rows = previous.Row() - node.Row();
    const auto side = [](int way) { return static_cast<float>((way > 0) - (way < 0)); };
    Engine::Transform& place = mUI().RootObject->transform;
    const float length = nodeSize * static_cast<float>(std::abs(columns != 0 ? columns : rows));
    // The length goes into the height, and the width keeps the line's thickness. Two columns at a
    // node size of 100 give 200, less 18 at both ends: 164.
    place.SetSize({place.Size().x, length - 2 * padding});
    place.SetAnchoredPosition({padding * side(columns), padding * side(rows)});
    previousId = previous.NodeId();
    // One passed end is enough. pathMode is left as it was, so a refresh doesn't take a line off
    // the path.
    isPassed = node.IsPassed() || previous.IsPassed();
    mUI().SetActive(true);
    ShowState();
}

void UIPveMapLineComponent::Hide() {
    // With 0 as the id, a hidden line matches no real node in LeadsTo.
    previousId = 0;
    pathMode = false;
    mUI().SetActive(false);
}

void UIPveMapLineComponent::PathVisible(bool isPath) {
    if (std::exchange(pathMode, isPath) != isPath) ShowState();
}

void UIPveMapLineComponent::ShowState() {
    // The path takes precedence over the passed state, which shows again once the line leaves the
    // path.
    const std::string_view name = pathMode   ? MaterialNameDefine::PVE_LINE_PATH_MAT
                                  : isPassed ? MaterialNameDefine::PVE_LINE_PASSED_MAT
                                             : MaterialNameDefine::PVE_LINE_LOCK_MAT;
    mUI().RootObject->Get<Image>()->SetMaterial(
        mUI().AssetComponent()->GetAsset<Engine::Material>("uimaterials", name));
}

void UIPveMapLineGroupComponent::Show(const PveMapNode& node, float nodeSize) {
    // If two are on the same side, the later one wins.
    std::map<UIPveMapLineComponent*, const PveMapNode*> ways;
    for (const PveMapNode* const previous : node.PrevNodes) {
        if (previous->Layer() != node.Layer()) continue;
        // A node in another column goes left or right even if its row differs too. Top and bottom
        // are for the same column.
        if (previous->Col() != node.Col()) {
            ways[previous->Col() > node.Col() ? right.Get() : left.Get()] = previous;
        } else if (previous->Row() != node.Row()) {
            ways[previous->Row() > node.Row() ? top.Get() : bottom.Get()] = previous;
        }
    }
    for (UIPveMapLineComponent* const line : {left.Get(), right.Get(), top.Get(), bottom.Get()}) {
        const auto way = ways.find(line);
        if (way == ways.end()) {
            line->Hide();
        } else {
            line->Show(node, *way->second, nodeSize);
        }
    }
}

void UIPveMapLineGroupComponent::PathVisible(const PveMapNode* previous) {
    for (UIPveMapLineComponent* const line : {left.Get(), right.Get(), top.Get(), bottom.Get()})
        line->PathVisible(previous && line->LeadsTo(previous->NodeId()));
}

}  // namespace Hotfix
