#pragma once

#include "Model/View/PveMapNode.h"

namespace Model {

// Lays out a map of choices: a grid of cells in each layer, of which one is on show. It stands on an object
// that has "Canvas/content/node_content/nodes" and, beside that, "node_lines" below it. Out of it come the
// rows of the map's tables, and it reads such rows.
//
// A cell is a copy of `nodeTemplate`, an object that may have a "text" and an "eventIcon"; the ways to it are
// copies of `linesTemplate` (PveMapNode::SetLines).
class PveMapManager : public Engine::Behaviour {
public:
    // The first row has the names of the columns.
    using Rows = std::vector<std::vector<std::string>>;
    struct Layout {
        Rows nodeRows, eventRows;  // of pve_map_node_proto and event_proto
        bool operator==(const Layout&) const = default;
    };

    int rowPerCount = 5;  // cells beside each other, at least 2
    int nodeCount = 0;    // cells of a layer
    int layerCount = 1;
    int mapId = 0;
    int startNodeId = 101001;  // where the ids of new nodes begin; those of a map with an id begin with that
    Engine::Handle<Engine::SceneObject> nodeTemplate, linesTemplate;

    // Finds its parts, and the nodes that were stored with it.
    void Init();
    // Gives each layer its cells, also in the place of those that were destroyed, and shows the current one.
    void Refresh();
    void ShowPrevLayer();
    void ShowNextLayer();
    int CurrentLayer() const { return currentLayer; }
    void Clear();

    const std::vector<Engine::Handle<PveMapNode>>& AllNodes() const { return allNodes; }
    PveMapNode* GetNode(int layer, int pointIndex) const;
    static int GetPosId(int layer, int pointIndex) { return layer * 1000 + pointIndex; }

    // Hidden cells have no row. Fills `pveEvents` first.
    Layout Export() const;
    // Takes the rows of this map, or all without a map id. What is wrong in them costs a line in the log, and
    // that row. Cells without a row are hidden.
    void Import(const Rows& nodeRows, const Rows& eventRows);

    static void FillPreEvents(const std::vector<Engine::Handle<PveMapNode>>& nodes);
    // "[101101,101102]"
    static std::string ParseNodeIds(const std::vector<Engine::Handle<PveMapNode>>& nodes);
    // What isn't a number above 0 is left out.
    static std::vector<int> StringToIntList(std::string_view text);

    void Describe(Engine::Fields& fields) override;
    void OnCreated() override { Init(); }

private:
    void CreateAllNodes();
    PveMapNode& CreateNode(int layer, int index, int id);
    void RefreshLayerVisible();
    void RepositionNodes();

    int currentLayer = 1;
    std::vector<Engine::Handle<PveMapNode>> allNodes;
    std::map<int, std::vector<Engine::Handle<PveMapNode>>> layerNodesDict;
    std::map<int, Engine::Handle<PveMapNode>> posNodes;
    Engine::Handle<Engine::SceneObject> nodeRoot, lineRoot;
};

}  // namespace Model
