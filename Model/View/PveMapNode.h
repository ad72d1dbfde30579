#pragma once

#include "Engine/Assets/SpriteAtlases.h"

namespace Model {

// A node in the editor for PvE maps: its event, and the nodes from which players can come. Draws lines to
// these, and logs invalid ones. The game itself uses the game logic's class of this name.
class PveMapNode : public Engine::Behaviour {
public:
    enum class EventType { Null, Boss, Buff_Role, Buff_Boss, Box, Hide };
    static constexpr std::size_t MostPreNodes = 4;  // one on each side

    int Id() const { return id; }
    void SetId(int value);
    int PointIndex() const { return pointIndex; }  // in its layer, from 1
    void SetPointIndex(int value);

    EventType eventType = EventType::Null;  // Hide: an empty cell
    int eventId = 0;
    int eventArg = 0;  // a level, buff or chest, depending on the type
    std::vector<Engine::Handle<PveMapNode>> cPreNodes;
    // The nearest predecessors that have an event (`PveMapManager::FillPreEvents`).
    std::vector<Engine::Handle<PveMapNode>> pveEvents;
    bool isStartNode = false, isEndNode = false;
    int layer = 1;
    std::vector<Engine::SpriteSetting> eventIcons;  // from Boss to Box

    bool IsHideNode() const { return !Owner().IsActive() || eventType == EventType::Hide; }
    bool HasEvent() const { return !IsHideNode() && eventType != EventType::Null; }
    bool IsNullNode() const { return eventType == EventType::Null; }
    bool IsBuffNode() const { return eventType == EventType::Buff_Role || eventType == EventType::Buff_Boss; }
    bool IsBoxNode() const { return eventType == EventType::Box; }

    // The object needs the children "line_l", "line_r", "line_b" and "line_t", which start at its centre.
    void SetLines(Engine::SceneObject& lines) { linesObject = &lines; }
    void InitValues(int row, int col, int size);
    // Moves it to its cell. The first row is at the bottom.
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
