/*
 * Builds a map editor's object tree by hand, lets the manager fill it with nodes and lines, and
 * checks layout, visibility and the exchange with table rows. Links and events are written
 * straight into the nodes and take effect with the next Refresh(). Export() turns the visible
 * nodes into rows, and Import() rebuilds a map from them, so comparing two exports compares two
 * maps. Mistakes in the data show up as expected log messages.
 */
#include <gtest/gtest.h>

#include "Engine/Core/Application.h"
#include "Model/View/PveMapManager.h"
#include "Tests/Support/ExpectedLog.h"

using namespace Model;
using Engine::SceneObject;

namespace {

// Two layers of ten nodes in five columns, 200 apart.
struct PveMapLayout : testing::Test {
    Engine::Application app{{.time = Engine::Clock::Mode::Stepped}};
    // MakeMap() creates scene objects, so the application has to be declared first.
    PveMapManager& map = MakeMap();

    PveMapManager& MakeMap() {
        auto& object = SceneObject::Create("layout", nullptr, true);
        // The first loop nests each object in the one before it. The second leaves the parent
        // alone, so both of its objects lie side by side in node_content.
        SceneObject* parent = &object;
        for (const char* name : {"Canvas", "content", "node_content"})
            parent = &SceneObject::Create(name, parent, true);
        for (const char* name : {"node_lines", "nodes"})
            SceneObject::Create(name, parent, true).transform.SetSize({800, 400});
        auto& manager = object.Add<PveMapManager>();
        manager.linesTemplate = &SceneObject::Create("lines", &object, true);
        // The last letter names the side of a node on which the line lies. Lines() relies on it.
        for (const char* line : {"line_l", "line_r", "line_b", "line_t"})
            SceneObject::Create(line, manager.linesTemplate.Get(), true);
        manager.nodeCount = 10;
        manager.layerCount = 2;
        manager.Refresh();
        return manager;
    }
    // The node must exist. Tests for absent nodes ask map.GetNode() instead.
    PveMapNode& Node(int layer, int pointIndex) const { return *map.GetNode(layer, pointIndex); }
    // A link is stored at its end: the later node lists the ones before it.
    void Link(int from, int to) const { Node(1, to).cPreNodes.emplace_back(&Node(1, from)); }
    // Returns the lines that start at a node: their sides and lengths.
    std::string Lines(int pointIndex) const {
        // Nodes count from 1, children from 0. Only the first layer is looked at.
        const SceneObject& lines =
            *map.Owner().Find("Canvas/content/node_content/node_lines/layer_1")->Child(pointIndex - 1);
        std::string sides;
        lines.EachChild([&](const SceneObject& line) {
            // Lines that aren't needed stay as inactive objects. Each of the others adds its side
            // and length, such as "l200".
            if (line.IsActive()) sides += line.Name().back() + std::to_string(int(line.transform.Size().y));
        });
        return sides;
    }
    void Place(int pointIndex, PveMapNode::EventType type, int eventId, int arg = 0) const {
        PveMapNode& node = Node(1, pointIndex);
        node.eventType = type;
        node.eventId = eventId;
        node.eventArg = arg;
    }
};

using Type = PveMapNode::EventType;

TEST_F(PveMapLayout, NodesAreInAGridAndConnectedByLines) {
    // An id consists of the map, the layer and two digits for the node: 101, 2, 08.
    EXPECT_EQ(Node(2, 8).Id(), 101208);
    EXPECT_EQ(Node(1, 8).Owner().Name(), "node_8_101108");
    // Node 8 has index 7: column 7 % 5 = 2 gives x = 400, row 7 / 5 = 1 gives y = 200.
    EXPECT_EQ(Node(1, 8).Owner().transform.LocalPosition(), Engine::Vector3(400, 200, 0));
    Link(7, 8), Link(10, 8), Link(3, 8);
    Node(1, 8).cPreNodes.emplace_back(&Node(2, 8));  // another layer: no line, and no error
    map.Refresh();
    // Node 7 is the left neighbour, node 10 is two columns to the right, and node 3 lies one row
    // below.
    EXPECT_EQ(Lines(8), "l200r400b200");

    // Nodes 9 and 10 are both on the right, where there is just one line. Removing the node of the
    // other layer keeps the number at four, so that the limit isn't what is reported.
    Link(9, 8);
    Node(1, 8).cPreNodes.erase(Node(1, 8).cPreNodes.begin() + 3);
    {
        ExpectedLog expected{"前置节点连线错误! id:8"};
        map.Refresh();
    }
    Link(1, 8);
    {
        ExpectedLog expected{"前置节点不能超过4个"};
        map.Refresh();
    }
    Link(1, 1);
    ExpectedLog expected{"前置节点不能设置自身! id:1"};
    // Refreshes just this node, because node 8 would log its own error again.
    Node(1, 1).Refresh();
}

TEST_F(PveMapLayout, OnlyOneLayerIsVisible) {
    // Paging stops at the first and the last layer instead of going round.
    map.ShowPrevLayer();
    EXPECT_TRUE(Node(1, 1).Owner().IsActiveInHierarchy());
    map.ShowNextLayer();
    map.ShowNextLayer();
    EXPECT_EQ(map.CurrentLayer(), 2);
    EXPECT_FALSE(Node(1, 1).Owner().IsActiveInHierarchy());
    map.nodeCount = 4;
    map.Refresh();
    EXPECT_EQ(map.AllNodes().size(), 8u);
    EXPECT_EQ(map.GetNode(2, 5), nullptr);
    Node(2, 2).Owner().DestroyImmediately();
    map.Refresh();
    EXPECT_EQ(Node(2, 2).Id(), 101202) << "created again";
}

TEST_F(PveMapLayout, ExportedRowsCanBeImported) {
    Node(1, 1).isStartNode = true;
    Node(1, 5).isEndNode = true;
    for (int to = 2; to <= 5; ++to) Link(to - 1, to);
    // Nodes 3 and 4 now precede each other, so a walk back along the links must not go on forever.
    Link(4, 3);  // a cycle
    Place(2, Type::Boss, 10, 7001);
    Place(5, Type::Box, 11, 300);
    for (int hidden = 6; hidden <= 10; ++hidden) Node(1, hidden).eventType = Type::Hide;
    map.Refresh();
    const PveMapManager::Layout layout = map.Export();
    // The header, the five visible nodes of the first layer and all ten of the second. Hidden
    // nodes get no rows.
    ASSERT_EQ(layout.nodeRows.size(), 1u + 5 + 10);
    // The third cell lists the node whose event lies on the way, here the boss at node 2. The
    // fourth lists the nodes directly before this one.
    EXPECT_EQ(layout.nodeRows[5],
              (std::vector<std::string>{"101105", "5", "[101102]", "[101104]", "11", "1", "1"}));
    EXPECT_EQ(layout.eventRows[1], (std::vector<std::string>{"10", "1", "7001"}));

    PveMapManager& other = MakeMap();
    other.Import(layout.nodeRows, layout.eventRows);
    EXPECT_EQ(other.Export(), layout);
    EXPECT_EQ(other.GetNode(1, 5)->pveEvents.at(0)->eventArg, 7001);
    // Node 6 had no row, so the import has to create it hidden.
    EXPECT_FALSE(other.GetNode(1, 6)->Owner().IsActive());
}

TEST_F(PveMapLayout, MapsCanHaveManyLayers) {
    map.mapId = 101;
    map.layerCount = 12;
    map.Refresh();
    const PveMapManager::Layout layout = map.Export();
    ASSERT_EQ(layout.nodeRows.size(), 1u + 12 * 10);
    // Row 0 is the header. Twelve layers of a hundred ids each would run into 102, which belongs
    // to the next map.
    for (std::size_t row = 1; row < layout.nodeRows.size(); ++row)
        EXPECT_TRUE(layout.nodeRows[row][0].starts_with("101")) << "the game finds nodes by this prefix";
    PveMapManager& other = MakeMap();
    other.mapId = 101;
    other.Import(layout.nodeRows, layout.eventRows);
    EXPECT_EQ(other.Export(), layout);
    other.mapId = 102;
    other.Import(layout.nodeRows, layout.eventRows);
    EXPECT_EQ(other.Export().nodeRows.size(), 1u) << "all rows are for another map";
    // Columns are found by their names, and other columns may be absent. The position comes from
    // these cells, not from the id.
    other.Import({{"Id", "c_point_index", "c_events_layer"}, {"102007", "100", "10"}}, {});
    EXPECT_EQ(other.Export().nodeRows.size(), 2u) << "the order of ids doesn't matter";
    {
        const ExpectedLog expected{"mapId or startNodeId is too large"};
        other.mapId = INT_MAX;
        other.Refresh();
    }
    map.nodeCount = 84;  // 1008 nodes
    map.Refresh();
    const ExpectedLog expected{"the id belongs to another map"};
    map.Export();
    // There are 999 ids from 101001 to 101999, so 1008 - 999 = 9 nodes are left without one.
    EXPECT_EQ(expected.Count(), 9);
}

TEST_F(PveMapLayout, InvalidRowsAreLoggedAndSkipped) {
    // Event 1 has an unknown type and is skipped in every import, which is also why a node that
    // refers to it is wrong below.
    const PveMapManager::Rows events{{"Id", "event_type"}, {"1", "9"}};
    const std::pair<std::vector<std::string>, const char*> wrong[] = {
        {{"101101", "x"}, "node 101101: c_point_index: \"x\" is not an integer"},
        {{"101101", "1000000"}, "node 101101: c_point_index: not 1 to 999"},
        {{"101102", "1"}, "node 101102: duplicate id or position"},
        {{"101101", "2", "5"}, "node 101101: c_pre_nodes: unknown node 5"},
        {{"101101", "2", "", "1"}, "node 101101: event_id: unknown event 1"},
    };
    // Each row is a copy that is filled up to four cells, followed by the layer.
    for (auto [row, complaint] : wrong) {
        row.resize(4);
        row.push_back("1");
        ExpectedLog bad{"event 1: event_type: unknown type 9"}, expected{complaint};
        map.Import({{"Id", "c_point_index", "c_pre_nodes", "event_id", "c_events_layer"},
                    {"101100", "1", "", "", "1"},
                    row},
                   events);
        // The valid row before the wrong one is still imported.
        EXPECT_NE(map.GetNode(1, 1), nullptr);
    }
    // Only positive integers are kept. A plus sign and spaces are accepted.
    EXPECT_EQ(PveMapManager::StringToIntList("[3, -1,x,0, +7]"), (std::vector<int>{3, 7}));
}

}  // namespace
