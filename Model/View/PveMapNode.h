#pragma once

#include "Engine/Assets/SpriteAtlases.h"

namespace Model {

// A cell of a map of choices that is being laid out: where the player can step, what waits there, and from
// which cells he comes. It draws the ways to these, and says in the log which of them can't be. For those who
// make maps: the game shows the game logic's class of this name, with what the player has done there.
class PveMapNode : public Engine::Behaviour {
public:
    enum class EventType { Null, Boss, Buff_Role, Buff_Boss, Box, Hide };
    static constexpr std::size_t MostPreNodes = 4;  // one on each side

    int Id() const { return id; }
    void SetId(int value);
    int PointIndex() const { return pointIndex; }  // in its layer, from 1
    void SetPointIndex(int value);

    EventType eventType = EventType::Null;  // Hide: the cell stays empty
    int eventId = 0;
    int eventArg = 0;  // whom or what the event brings: a level, a buff, a chest
    std::vector<Engine::Handle<PveMapNode>> cPreNodes;
    // The nearest ones before it where something waits (`PveMapManager::FillPreEvents`).
    std::vector<Engine::Handle<PveMapNode>> pveEvents;
    bool isStartNode = false, isEndNode = false;
    int layer = 1;
    std::vector<Engine::SpriteSetting> eventIcons;  // from Boss to Box

    bool IsHideNode() const { return !Owner().IsActive() || eventType == EventType::Hide; }
    bool HasEvent() const { return !IsHideNode() && eventType != EventType::Null; }
    bool IsNullNode() const { return eventType == EventType::Null; }
    bool IsBuffNode() const { return eventType == EventType::Buff_Role || eventType == EventType::Buff_Boss; }
    bool IsBoxNode() const { return eventType == EventType::Box; }

    // With four lines, "line_l", "line_r", "line_b" and "line_t", which start in the middle of the cell.
    void SetLines(Engine::SceneObject& lines) { linesObject = &lines; }
    void InitValues(int row, int col, int size);
    // Where its cell is, a row further up for each row.
    void UpdatePosition();
    void Refresh();
    void HideAllLine() const;

    void Describe(Engine::Fields& fields) override;
    void OnDestroyed() override;

private:
    void ShowName();
    void RefreshLines() const;
    void RefreshNodeStyle() const;

    int id = 0, pointIndex = 0;
    int row = 0, col = 0, size = 0;
    Engine::Handle<Engine::SceneObject> linesObject;
};

}  // namespace Model

template <>
struct Engine::EnumNames<Model::PveMapNode::EventType> {
    static constexpr std::string_view names[] = {"Null", "Boss", "Buff_Role", "Buff_Boss", "Box", "Hide"};
};
