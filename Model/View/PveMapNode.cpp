/*
 * Shows one cell of the map grid: its name, position, icon and the lines to its predecessors.
 * InitValues only stores the cell; UpdatePosition then moves the node and redraws it. The lines
 * belong to a separate object outside the node, so moving and destroying the node has to include
 * that object.
 */
#include "Model/View/PveMapNode.h"

#include "Engine/Ui/Image.h"
#include "Engine/Ui/Text.h"
#include "Model/Core/Log.h"

namespace Model {

void PveMapNode::Describe(Engine::Fields& fields) {
    fields("id", id)("pointIndex", pointIndex)("eventType", eventType)("eventId", eventId);
    fields("eventArg", eventArg)("cPreNodes", cPreNodes)("pveEvents", pveEvents)("isStartNode", isStartNode);
    fields("isEndNode", isEndNode)("layer", layer)("linesObject", linesObject)("eventIcons", eventIcons);
}

void PveMapNode::OnDestroyed() {
    if (linesObject) linesObject->Destroy();
}

void PveMapNode::SetId(int value) {
    id = value;
    ShowName();
}

void PveMapNode::SetPointIndex(int value) {
    pointIndex = value;
    ShowName();
}

void PveMapNode::ShowName() {
    const std::string name = std::to_string(pointIndex) + "_" + std::to_string(id);
    Owner().SetName("node_" + name);
    const Engine::SceneObject* const text = Owner().Find("text");
    // The label is optional; the object's name is set in any case.
    if (auto* const label = text ? text->Get<Engine::Text>() : nullptr) label->SetText(name);
}

void PveMapNode::InitValues(int newRow, int newCol, int newSize) {
    row = newRow;
    col = newCol;
    size = newSize;
}

void PveMapNode::UpdatePosition() {
    const auto cell = static_cast<float>(size);
    const Engine::Vector3 place{static_cast<float>(col) * cell, static_cast<float>(row) * cell, 0};
    Owner().transform.SetLocalPosition(place);
    if (linesObject) linesObject->transform.SetLocalPosition(place);
    Refresh();
}

void PveMapNode::Refresh() {
    RefreshLines();
    RefreshNodeStyle();
}

void PveMapNode::HideAllLine() const {
    if (linesObject) linesObject->EachChild([](Engine::SceneObject& line) { line.SetActive(false); });
}

void PveMapNode::RefreshLines() const {
    if (cPreNodes.size() > MostPreNodes) return Log::Error("前置节点不能超过4个");
    // All lines must be off first: one that is already active further down means that another
    // predecessor uses the same side.
    HideAllLine();
    const auto refuse = [&](const char* why) { Log::Error(why + (" id:" + std::to_string(pointIndex))); };
    for (const auto& pre : cPreNodes) {
        if (!pre) continue;
        if (pre == this) return refuse("前置节点不能设置自身!");
        if (!pre->Owner().IsActive()) return refuse("前置节点不能是一个隐藏节点!");
        // Only predecessors in the same layer get a line, and one in the same cell would give a
        // length of 0.
        if (pre->layer != layer || (pre->col == col && pre->row == row)) continue;
        const bool isBeside = pre->col != col;
        // From column 1 to a predecessor in column 3 this is 2, so "line_r" is shown, with a
        // length of 400 at a size of 200.
        const int cells = isBeside ? pre->col - col : pre->row - row;
        const char* const side = isBeside    ? (cells > 0 ? "line_r" : "line_l")
                                 : cells > 0 ? "line_t"
                                             : "line_b";
        Engine::SceneObject* const line = linesObject ? linesObject->Find(side) : nullptr;
        if (!line) continue;
        if (line->IsActive()) return refuse("前置节点连线错误!");
        line->SetActive(true);
        line->transform.SetSize(1, static_cast<float>(size) * static_cast<float>(std::abs(cells)));
    }
}

void PveMapNode::RefreshNodeStyle() const {
    // Only switches the node off. PveMapManager switches nodes on.
    if (eventType == EventType::Hide) return Owner().SetActive(false);
    const Engine::SceneObject* const icon = Owner().Find("eventIcon");
    auto* const image = icon ? icon->Get<Engine::Image>() : nullptr;
    if (!image) return;
    image->SetEnabled(!IsNullNode());
    // Boss gives 0 and Box 3. Null wraps around to the largest size_t, so the check below rejects
    // it like an icon that is not set.
    const auto kind = static_cast<std::size_t>(eventType) - static_cast<std::size_t>(EventType::Boss);
    if (kind < eventIcons.size()) image->SetSprite(eventIcons[kind].Get());
}

}  // namespace Model
