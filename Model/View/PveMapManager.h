#pragma once

#include "Model/View/PveMapNode.h"

namespace Model {

// The editor for PvE maps: a grid of nodes in each layer, of which one is visible. Exports and imports the
// rows of the map's tables. Its object needs the descendants "Canvas/content/node_content/nodes" and, beside
// that, "node_lines".
//
// Nodes are copies of `nodeTemplate`, which may have a "text" and an "eventIcon". The lines to them are
// copies of `linesTemplate` (PveMapNode::SetLines).
class PveMapManager : public Engine::Behaviour {
public:
    // The first row has the names of the columns.
    using Rows = std::vector<std::vector<std::string>>;
    struct Layout {
        Rows nodeRows, eventRows;  // of pve_map_node_proto and event_proto
        bool operator==(const Layout&) const = default;
    };

    int rowPerCount = 5;  // columns, at least 2
    int nodeCount = 0;    // per layer
    int layerCount = 1;
    int mapId = 0;
    int startNodeId = 101001;  // first id of new nodes; with a mapId, their ids start with that
    Engine::Handle<Engine::SceneObject> nodeTemplate, linesTemplate;

    // Finds its parts and the stored nodes.
    void Init();
    // Creates missing nodes, removes surplus ones and shows the current layer.
    void Refresh();
    void ShowPrevLayer();
    void ShowNextLayer();
    int CurrentLayer() const { return currentLayer; }
    void Clear();

    const std::vector<Engine::Handle<PveMapNode>>& AllNodes() const { return allNodes; }
    PveMapNode* GetNode(int layer, int pointIndex) const;
    static std::int64_t GetPosId(int layer, int pointIndex) {
        return std::int64_t{1000} * layer + pointIndex;
    }

    // Skips hidden nodes. Updates `pveEvents`.
    Layout Export() const;
    // Reads the rows of this map, or all rows if mapId is 0. Logs and skips invalid ones. Nodes without a row
    // are hidden.
    void Import(const Rows& nodeRows, const Rows& eventRows);

    static void FillPreEvents(const std::vector<Engine::Handle<PveMapNode>>& nodes);
    // Returns "[101101,101102]".
    static std::string ParseNodeIds(const std::vector<Engine::Handle<PveMapNode>>& nodes);
    // Skips everything but positive numbers.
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
    std::map<std::int64_t, Engine::Handle<PveMapNode>> posNodes;
    Engine::Handle<Engine::SceneObject> nodeRoot, lineRoot;
};

}  // namespace Model
