/*
 * Builds a grid of nodes for each layer and converts it to and from table rows. The nodes are held
 * three times: `allNodes` is the full list, `layerNodesDict` has them by layer and `posNodes` by
 * layer and index; code that creates or removes nodes has to keep the three in step. Import first
 * reduces the rows to valid cells, rebuilds the grid to fit them, and only then reads predecessors
 * and events, because these refer to nodes by id. Export walks `allNodes` and turns each shown
 * node into a row.
 */
#include "Model/View/PveMapManager.h"

#include <charconv>

#include "Engine/Scene/SceneGraph.h"
#include "Model/Core/Log.h"

namespace Model {
namespace {

using Engine::SceneObject;
using Nodes = std::vector<Engine::Handle<PveMapNode>>;

// GetPosId gives 2001 for layer 2, index 1, and would give the same for layer 1, index 1001.
constexpr int MostLayers = 99, MostCells = 999;  // more cells would have the positions of the next layer

// Keeps 99000 ids free above the first one. 99 layers of 999 cells need 98901, so counting up from
// it stays within int.
constexpr int LargestFirstId = std::numeric_limits<int>::max() - 1000 * MostLayers;

constexpr int END_NODE = 1, START_NODE = 2;  // node_type

std::string LayerName(int layer) { return "layer_" + std::to_string(layer); }

// Finds the layer's object by its name or creates it, so later calls for the layer return the same
// object. RefreshLayerVisible recognises layers by the same name.
SceneObject& GetLayerParent(SceneObject& parent, int layer) {
    if (SceneObject* const found = parent.Find(LayerName(layer))) return *found;
    auto& made = SceneObject::Create(LayerName(layer), &parent, true);
    // At the corner of the first cell, regardless of the parent's size.
    made.transform.SetAnchors({}, {});
    made.transform.SetPivot({});
    made.transform.SetSize({});
    made.transform.SetAnchoredPosition({});
    return made;
}

// The whole trimmed text must be a number that fits into an int: " +12 " gives 12, while "12a",
// "1.5" and an empty text give nothing.
std::optional<int> ToInt(std::string_view text) {
    text = Engine::Trim(text);
    // from_chars does not accept a leading plus.
    if (text.starts_with('+')) text.remove_prefix(1);
    int value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc{} || end != text.data() + text.size()) return std::nullopt;
    return value;
}

// Rows with named columns.
class Sheet {
public:
    explicit Sheet(const PveMapManager::Rows& rows) : rows(rows) {}

    // The row of names is not counted. Text needs that row, so it may only be called for rows
    // below this count; Each keeps to that.
    std::size_t Count() const { return rows.empty() ? 0 : rows.size() - 1; }
    std::string_view Text(std::size_t row, std::string_view column) const {
        const auto& names = rows.front();
        const auto place = static_cast<std::size_t>(std::ranges::find(names, column) - names.begin());
        const auto& cells = rows[row + 1];
        // An unknown column makes `place` equal to names.size(), and a row can be shorter than the
        // row of names. Both read as an empty cell, so Number gives 0.
        return place < names.size() && place < cells.size() ? std::string_view(cells[place]) : "";
    }
    // An empty cell is 0.
    int Number(std::size_t row, std::string_view column) const {
        const std::string_view text = Text(row, column);
        if (text.empty()) return 0;
        if (const auto value = ToInt(text)) return *value;
        throw std::runtime_error(std::string(column) + ": \"" + std::string(text) + "\" is not an integer");
    }
    // Calls visit(row). Logs exceptions with the row's id.
    template <class F>
    void Each(const char* what, const F& visit) const {
        for (std::size_t row = 0; row < Count(); ++row) {
            try {
                // An exception ends only its own row, and the loop goes on with the next. What
                // visit stored before throwing remains.
                visit(row);
            } catch (const std::runtime_error& error) {
                Log::Error(std::string(what) + " " + std::string(Text(row, "Id")) + ": " + error.what());
            }
        }
    }

private:
    // Not a copy: the rows must outlive the sheet.
    const PveMapManager::Rows& rows;
};

struct Event {
    int type, arg;
};

std::map<int, Event> ReadEvents(const Sheet& sheet) {
    std::map<int, Event> events;
    sheet.Each("event", [&](std::size_t row) {
        const int type = sheet.Number(row, "event_type");
        // Accepts Boss to Box, which are 1 to 4. Null and Hide are states of a node in the editor,
        // not events.
        if (type < 1 || type >= static_cast<int>(PveMapNode::EventType::Hide))
            throw std::runtime_error("event_type: unknown type " + std::to_string(type));
        // If an id occurs twice, the later row replaces the earlier one.
        events[sheet.Number(row, "Id")] = {type, sheet.Number(row, "event_arg")};
    });
    return events;
}

// The node and the place in the grid that a row describes.
struct Cell {
    int id, layer, pointIndex;
};

// Returns the valid cells of the map, or of all maps if mapId is 0.
std::vector<Cell> ReadCells(const Sheet& sheet, int mapId) {
    std::vector<Cell> cells;
    sheet.Each("node", [&](std::size_t row) {
        const Cell cell{sheet.Number(row, "Id"), sheet.Number(row, "c_events_layer"),
                        sheet.Number(row, "c_point_index")};
        // The map is the id without its last three digits: 101205 belongs to map 101. Rows of
        // other maps are passed over without a log entry.
        if (mapId > 0 && cell.id / 1000 != mapId) return;
        if (cell.layer < 1 || cell.layer > MostLayers)
            throw std::runtime_error("c_events_layer: not 1 to 99");
        if (cell.pointIndex < 1 || cell.pointIndex > MostCells)
            throw std::runtime_error("c_point_index: not 1 to 999");
        // The first row with an id or a position keeps it; a later one with the same is logged and
        // left out.
        const auto isTaken = [&](const Cell& other) {
            return other.id == cell.id || (other.layer == cell.layer && other.pointIndex == cell.pointIndex);
        };
        if (std::ranges::any_of(cells, isTaken)) throw std::runtime_error("duplicate id or position");
        cells.push_back(cell);
    });
    return cells;
}

// Gives these cells' nodes their ids and hides all others. Returns the nodes by id.
std::map<int, PveMapNode*> ShowCells(const PveMapManager& map, const std::vector<Cell>& cells) {
    // The grid is a full rectangle, so it usually has more nodes than there are cells. All start
    // hidden, and those with a cell become visible below.
    for (const auto& node : map.AllNodes()) node->eventType = PveMapNode::EventType::Hide;
    std::map<int, PveMapNode*> nodes;
    for (const Cell& cell : cells) {
        PveMapNode* const node = map.GetNode(cell.layer, cell.pointIndex);
        // CreateAllNodes may have given up, for instance because there is no nodeRoot.
        if (!node) continue;
        node->SetId(cell.id);
        node->eventType = PveMapNode::EventType::Null;
        nodes[cell.id] = node;
    }
    return nodes;
}

// Reads the rest of a node's row.
void ReadNode(const Sheet& sheet, std::size_t row, const std::map<int, PveMapNode*>& nodes,
              const std::map<int, Event>& events, PveMapNode& node) {
    const int type = sheet.Number(row, "node_type");
    node.isEndNode = type == END_NODE;
    node.isStartNode = type == START_NODE;
    // Needs the ids that ShowCells gave to the nodes, also those of later rows. An unknown id ends
    // the row here: the predecessors before it are kept, and the event is not read.
    for (const int id : PveMapManager::StringToIntList(sheet.Text(row, "c_pre_nodes"))) {
        const auto pre = nodes.find(id);
        if (pre == nodes.end()) throw std::runtime_error("c_pre_nodes: unknown node " + std::to_string(id));
        node.cPreNodes.emplace_back(pre->second);
    }
    node.eventId = sheet.Number(row, "event_id");
    // No event: the type stays Null, as ShowCells set it.
    if (node.eventId < 1) return;
    const auto event = events.find(node.eventId);
    if (event == events.end())
        throw std::runtime_error("event_id: unknown event " + std::to_string(node.eventId));
    node.eventType = static_cast<PveMapNode::EventType>(event->second.type);
    node.eventArg = event->second.arg;
}

// Chooses ids for new nodes: a hundred per layer. The game finds a map's nodes by id / 1000, so layers from
// the tenth on use what is free in that range.
class NewIds {
public:
    NewIds(const Nodes& nodes, int begin) : begin(begin), free(begin) {
        for (const auto& node : nodes) {
            if (node) taken.insert(node->Id());
        }
    }
    int Take(int layer, int index) {
        // With begin 101001, layer 2 and index 3 give 101204. Layer 10 would give 102001 and up,
        // which belongs to map 102, so it takes ids from `free`. So does a node whose usual id is
        // taken, such as index 100 in layer 1, if layer 2 already has 101201.
        const int usual = begin + layer * 100 + index;
        if (usual / 1000 == begin / 1000 && taken.insert(usual).second) return usual;
        while (!taken.insert(free).second) ++free;
        return free;
    }

private:
    const int begin;
    // All ids from `begin` up to this one are taken, so each search continues where the last one
    // ended. After 101999 it goes on with 102000.
    int free;
    std::set<int> taken;
};

// Finds the nearest predecessors that have an event. Visits each node once, because there may be cycles.
void CollectPreEvents(const PveMapNode& node, const PveMapNode& of, Nodes& found,
                      std::set<const PveMapNode*>& seen) {
    for (const auto& pre : node.cPreNodes) {
        // Hidden nodes are not passed through. Leaving out `of` keeps a node in a cycle from
        // becoming its own predecessor, and `seen` also keeps a node that is reached on two paths
        // from being listed twice.
        if (!pre || pre->IsHideNode() || pre == &of || !seen.insert(pre.Get()).second) continue;
        // The search stops at an event. If A and B have events and C has none, then in the chain
        // A, B, C, D only B is found for D.
        if (pre->HasEvent()) {
            found.push_back(pre);
        } else {
            CollectPreEvents(*pre, of, found, seen);
        }
    }
}

}  // namespace

void PveMapManager::Describe(Engine::Fields& fields) {
    fields("rowPerCount", rowPerCount)("nodeCount", nodeCount)("layerCount", layerCount)("mapId", mapId);
    // Of the containers with nodes only `allNodes` is listed here. Init derives the other two from
    // it.
    fields("startNodeId", startNodeId)("currentLayer", currentLayer)("allNodes", allNodes);
    fields("nodeTemplate", nodeTemplate)("linesTemplate", linesTemplate);
}

void PveMapManager::Init() {
    nodeRoot = Owner().Find("Canvas/content/node_content/nodes");
    lineRoot = Owner().Find("Canvas/content/node_content/node_lines");
    if (!nodeRoot || !lineRoot)
        Log::Error("PveMapManager: '" + Owner().Name() + "' has no nodes or node_lines");
    // A second call must not append the same nodes to their layers again.
    if (!posNodes.empty()) return;
    for (const auto& node : allNodes) {
        if (!node) continue;
        posNodes[GetPosId(node->layer, node->PointIndex())] = node;
        // A node's place in this list later stands for its index minus 1, so `allNodes` must have
        // the nodes of a layer in the order of their indexes.
        layerNodesDict[node->layer].push_back(node);
    }
}

void PveMapManager::Refresh() {
    // Creation comes first: it may add layer objects, whose visibility is set next, and it fills
    // each entry of the current layer, which RepositionNodes uses without a check.
    CreateAllNodes();
    RefreshLayerVisible();
    RepositionNodes();
}

void PveMapManager::ShowPrevLayer() {
    if (currentLayer <= 1) return;
    --currentLayer;
    Refresh();
}

void PveMapManager::ShowNextLayer() {
    if (currentLayer >= layerCount) return;
    ++currentLayer;
    Refresh();
}

void PveMapManager::Clear() {
    allNodes.clear();
    layerNodesDict.clear();
    posNodes.clear();
    for (const auto& root : {nodeRoot, lineRoot}) {
        if (!root) continue;
        // Import builds a new grid right after this, and GetLayerParent looks for layers by name,
        // so the old ones have to be gone by then.
        for (SceneObject* const child : root->Children()) child->DestroyImmediately();
    }
}

PveMapNode* PveMapManager::GetNode(int layer, int pointIndex) const {
    const auto found = posNodes.find(GetPosId(layer, pointIndex));
    return found == posNodes.end() ? nullptr : found->second.Get();
}

// Takes an index from 0 and stores it from 1. Both roots must exist, which CreateAllNodes checks.
// The node and its lines go below different roots, into layer objects of the same name, so that
// they are shown and hidden together.
PveMapNode& PveMapManager::CreateNode(int layer, int index, int id) {
    const auto make = [&](const Engine::Handle<SceneObject>& model, SceneObject& root) -> SceneObject& {
        SceneObject& parent = GetLayerParent(root, layer);
        SceneObject& made =
            model ? Engine::Instantiate(*model, &parent) : SceneObject::Create("node", &parent, true);
        made.SetActive(true);
        return made;
    };
    auto& node = make(nodeTemplate, *nodeRoot).GetOrAdd<PveMapNode>();
    SceneObject& lines = make(linesTemplate, *lineRoot);
    // Must precede HideAllLine, which works on this object.
    node.SetLines(lines);
    node.HideAllLine();
    node.layer = layer;
    node.SetId(id);
    node.SetPointIndex(index + 1);
    return node;
}

void PveMapManager::CreateAllNodes() {
    if (!nodeRoot || !lineRoot) return;
    const auto wanted = static_cast<std::size_t>(std::clamp(nodeCount, 0, MostCells));
    // In 64 bits, because 1000 * mapId may exceed an int. The check below makes the later cast
    // lossless. Map 101 starts at 101001.
    const std::int64_t firstId = mapId > 0 ? std::int64_t{1000} * mapId + 1 : startNodeId;
    if (firstId > LargestFirstId) return Log::Error("PveMapManager: mapId or startNodeId is too large");
    // Knows the ids of all layers, so that a new node in one cannot get an id used in another.
    NewIds ids(allNodes, static_cast<int>(firstId));
    for (int layer = 1; layer <= std::min(layerCount, MostLayers); ++layer) {
        auto& nodes = layerNodesDict[layer];
        while (nodes.size() > wanted) {
            // Indexes start at 1, so the last node's index equals the size. It has to be read
            // before pop_back.
            posNodes.erase(GetPosId(layer, static_cast<int>(nodes.size())));
            if (nodes.back()) nodes.back()->Owner().DestroyImmediately();
            nodes.pop_back();
        }
        // Adds empty entries when the layer is too short; the loop fills these and leaves existing
        // nodes as they are.
        nodes.resize(wanted);
        for (std::size_t i = 0; i < wanted; ++i) {
            if (nodes[i]) continue;
            const int index = static_cast<int>(i);
            PveMapNode& node = CreateNode(layer, index, ids.Take(layer, index));
            posNodes[GetPosId(layer, node.PointIndex())] = &node;
            allNodes.emplace_back(&node);
            nodes[i] = &node;
        }
    }
    // The surplus nodes destroyed above still have handles in this list, which are now empty.
    std::erase_if(allNodes, [](const auto& node) { return !node; });
}

void PveMapManager::RefreshLayerVisible() {
    for (const auto& root : {lineRoot, nodeRoot}) {
        if (!root) continue;
        root->EachChild(
            [&](SceneObject& layer) { layer.SetActive(layer.Name() == LayerName(currentLayer)); });
    }
}

void PveMapManager::RepositionNodes() {
    if (!nodeRoot) return;
    const int columns = std::max(rowPerCount, 2);
    // The first and the last column lie on the edges, so five columns have four gaps: a width of
    // 800 gives a spacing of 200. At least two columns keep the divisor above 0.
    const int size = Engine::ToInt(nodeRoot->transform.Size().x) / (columns - 1);
    const Nodes& nodes = layerNodesDict[currentLayer];
    for (int i = 0; i < static_cast<int>(nodes.size()); ++i) {
        // With five columns, the seventh node (i = 6) gets row 1, column 1, both counted from 0.
        nodes[static_cast<std::size_t>(i)]->InitValues(i / columns, i % columns, size);
    }
    // A separate loop, because drawing a node's lines compares its row and column with those of
    // its predecessors, which may come later in the list.
    for (const auto& node : nodes) node->UpdatePosition();
}

PveMapManager::Layout PveMapManager::Export() const {
    // The rows contain `pveEvents`, which may be out of date after edits.
    FillPreEvents(allNodes);
    Layout layout{
        {{"Id", "c_point_index", "pre_events", "c_pre_nodes", "event_id", "node_type", "c_events_layer"}},
        {{"Id", "event_type", "event_arg"}}};
    std::map<int, std::vector<std::string>> events;  // several nodes may have the same event
    for (const auto& node : allNodes) {
        if (!node || node->IsHideNode()) continue;
        if (mapId > 0 && node->Id() / 1000 != mapId)  // a map has 999 ids, also for its hidden nodes
            Log::Error("node " + std::to_string(node->Id()) + ": the id belongs to another map");
        const int eventId = node->HasEvent() ? node->eventId : 0;
        // A node with both flags is exported as an end node.
        const int kind = node->isEndNode ? END_NODE : node->isStartNode ? START_NODE : 0;
        layout.nodeRows.push_back({std::to_string(node->Id()), std::to_string(node->PointIndex()),
                                   ParseNodeIds(node->pveEvents), ParseNodeIds(node->cPreNodes),
                                   std::to_string(eventId), std::to_string(kind),
                                   std::to_string(node->layer)});
        if (eventId < 1) continue;
        // Nodes that share an event produce one row, with the type and argument of the last of
        // them. The map also sorts the rows by id.
        events[eventId] = {std::to_string(eventId), std::to_string(static_cast<int>(node->eventType)),
                           std::to_string(node->eventArg)};
    }
    for (auto& [id, cells] : events) layout.eventRows.push_back(std::move(cells));
    return layout;
}

void PveMapManager::Import(const Rows& nodeRows, const Rows& eventRows) {
    const std::map<int, Event> events = ReadEvents(Sheet(eventRows));
    const Sheet sheet(nodeRows);
    const std::vector<Cell> cells = ReadCells(sheet, mapId);
    // The size of the grid follows from the cells: with cells at layer 1, index 3 and layer 2,
    // index 7, there are two layers of seven nodes.
    layerCount = currentLayer = 1;
    nodeCount = 0;
    for (const Cell& cell : cells) {
        layerCount = std::max(layerCount, cell.layer);
        nodeCount = std::max(nodeCount, cell.pointIndex);
    }
    Clear();
    // Not Refresh yet, since that draws lines, and the predecessors are only read below.
    CreateAllNodes();
    const std::map<int, PveMapNode*> nodes = ShowCells(*this, cells);
    sheet.Each("node", [&](std::size_t row) {
        const auto node = nodes.find(ToInt(sheet.Text(row, "Id")).value_or(0));
        if (node != nodes.end()) ReadNode(sheet, row, nodes, events, *node->second);
    });
    // Covers all layers, while Refresh only updates the nodes of the current one. It has to come
    // before that, because RefreshLines refuses inactive predecessors.
    for (const auto& node : allNodes) node->Owner().SetActive(node->eventType != PveMapNode::EventType::Hide);
    FillPreEvents(allNodes);
    Refresh();
}

void PveMapManager::FillPreEvents(const Nodes& nodes) {
    for (const auto& node : nodes) {
        if (!node) continue;
        node->pveEvents.clear();
        // New for each node: a shared set would leave out predecessors that were already reached
        // from another node.
        std::set<const PveMapNode*> seen;
        if (node->HasEvent()) CollectPreEvents(*node, *node, node->pveEvents, seen);
    }
}

// Skips empty handles. Without nodes the result is "[]", which StringToIntList reads as an empty
// list.
std::string PveMapManager::ParseNodeIds(const Nodes& nodes) {
    std::string text;
    for (const auto& node : nodes) {
        if (node) text += (text.empty() ? "" : ",") + std::to_string(node->Id());
    }
    return "[" + text + "]";
}

// Brackets are dropped wherever they are: "[101101,,x,0,101102]" gives 101101 and 101102.
std::vector<int> PveMapManager::StringToIntList(std::string_view text) {
    std::string plain(text);
    std::erase_if(plain, [](char c) { return c == '[' || c == ']'; });
    std::vector<int> list;
    for (std::string_view rest = plain; !rest.empty();) {
        // Without another comma, find returns npos, and the rest of the text is the last part.
        const auto end = std::min(rest.find(','), rest.size());
        if (const auto value = ToInt(rest.substr(0, end)); value && *value > 0) list.push_back(*value);
        rest.remove_prefix(std::min(end + 1, rest.size()));
    }
    return list;
}

}  // namespace Model
