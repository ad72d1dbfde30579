// Checks and completes the layout of a PvE map:
//
//     layout TABLES_FOLDER MAP [PICTURE.png] > pve_map_node_proto.tsv
//
// Reads the map's nodes from the tables in the folder, reports invalid connections, finds the events that
// come before each node, and prints the complete rows. PICTURE.png shows the first layer, PICTURE.2.png the
// second one, and so on.

#include <iostream>

#include "Engine/Assets/Bundle.h"
#include "Engine/Assets/BundleFile.h"
#include "Engine/Core/Application.h"
#include "Engine/Core/Log.h"
#include "Engine/Render/Display.h"
#include "Engine/Scene/SceneGraph.h"
#include "Hotfix/Config/Rows/Levels.h"
#include "Model/Config/ConfigTables.h"
#include "Model/View/PveMapManager.h"
#include "Model/View/ViewClasses.h"
#include "Practice/Pack/Content.h"
#include "Practice/Pack/Tables.h"

namespace {

// PveMapManager refers to the objects "node" and "lines" by name, in nodeTemplate and
// linesTemplate, so renaming one of them means changing the attribute too.
constexpr const char* layoutXml = R"(<object size="100%">
  <style name="line" is="image" sprite="common/plain" color="#96783C" size="8, 0" pivot="0.5, 0"/>
  <PveMapManager nodeTemplate="node" linesTemplate="lines"/>
  <object name="node" active="false" size="90">
    <PveMapNode eventIcons="common/power | map_pve/buff | map_pve/buff | map_pve/box"/>
    <image name="nodeIcon" sprite="map_pve/node_unlock" size="64"/>
    <image name="eventIcon" size="44"/>
    <text name="text" pos="0, -48" size="130, 30" fontSize="20" align="center"/>
  </object>
  <object name="lines" active="false" size="0">
    <line name="line_l" rotation="90"/> <line name="line_r" rotation="-90"/>
    <line name="line_b" rotation="180"/> <line name="line_t"/>
  </object>
  <object name="Canvas" size="100%"> <Canvas/>
    <object name="content" size="100%">
      <image sprite="common/plain" color="#29335C" size="100%"/>
      <object name="node_content" size="600, 1100">
        <object name="node_lines" size="100%"/>
        <object name="nodes" size="100%"/>
      </object>
    </object>
  </object>
</object>)";

using Rows = Model::PveMapManager::Rows;
using std::to_string;

// Puts the separator only before numbers that follow another one: {3, 5} gives "3, 5", and an
// empty list gives an empty cell.
std::string Join(const std::vector<int>& numbers) {
    std::string text;
    for (const int number : numbers) text += (text.empty() ? "" : ", ") + to_string(number);
    return text;
}

// Needs map.mapId to be set, because it selects the row of the map. A map without a row ends the
// program through the handler in main.
void Import(Model::PveMapManager& map, Model::ConfigTables& tables) {
    const auto* const row = tables.Get<Hotfix::pve_map_proto>(map.mapId);
    if (!row) throw std::runtime_error("there is no PvE map " + to_string(map.mapId));
    map.rowPerCount = row->c_events_maximum;
    // The first row holds the names of the columns, so the cells added below must keep its order.
    // The nodes of the whole table are passed, not only those of this map.
    Rows nodes{{"Id", "c_point_index", "c_pre_nodes", "event_id", "node_type", "c_events_layer"}};
    for (const auto* node : tables.GetAll<Hotfix::pve_map_node_proto>())
        nodes.push_back({to_string(node->Id), to_string(node->c_point_index), Join(node->c_pre_nodes),
                         to_string(node->event_id), to_string(node->node_type),
                         to_string(node->c_events_layer)});
    Rows events{{"Id", "event_type", "event_arg"}};
    for (const auto* event : tables.GetAll<Hotfix::event_proto>())
        events.push_back({to_string(event->Id), to_string(event->event_type), to_string(event->event_arg)});
    map.Import(nodes, events);
}

// Prints the rows in the format of tables (Practice/Pack/Tables.h).
void Print(const Rows& rows) {
    for (const auto& row : rows) {
        std::string line;
        // Takes a copy of the cell, so that erasing characters leaves the exported rows as they
        // are. "[3, 5]" is printed as "3, 5".
        for (std::string cell : row) {
            std::erase_if(cell, [](char c) { return c == '[' || c == ']'; });
            line += (line.empty() ? "" : "\t") + cell;
        }
        std::cout << line << '\n';
    }
}

// Answers a request for an atlas at once from the loaded bundles. That is why main loads them
// before it subscribes this function.
void AskBundles(const std::string& tag, const Engine::SpriteAtlases::Deliver& deliver) {
    deliver(Engine::Bundle::Find<Engine::SpriteAtlas>(tag));
}

}  // namespace

// Returns 0 after printing the rows, 2 for wrong arguments and 1 for a std::exception from
// anywhere in the body, constructors included.
int main(int count, char** arguments) try {
    // std::atoi gives 0 for text that isn't a number, so a missing map and an unreadable one both
    // lead to the usage message.
    const int mapId = count > 2 ? std::atoi(arguments[2]) : 0;
    if (mapId < 1 || count > 4) {
        std::cerr << "usage: layout TABLES_FOLDER MAP [PICTURE.png]\n";
        return 2;
    }
    using Engine::Display;
    Engine::SetLogLevel(Engine::LogLevel::Warning);
    Engine::Application application({.time = Engine::Clock::Mode::Stepped});
    // Pictures need something to draw on, but the check alone runs without a display.
    Display display(application, count > 3 ? Display::Kind::Offscreen : Display::Kind::None);
    Model::RegisterViewClasses();
    // Owns the bundles until main ends, so the atlases that AskBundles finds in them stay loaded.
    std::vector<std::unique_ptr<Engine::Bundle>> pictures;
    for (const char* name : {"common.bundle", "map_pve.bundle"})
        pictures.push_back(Engine::Bundle::Load(Practice::PackFolder() / "StreamingAssets" / name));
    Engine::SpriteAtlases::Subscribe(AskBundles);

    // The template is packed in memory and read back as a bundle, which lets Get find layout.xml
    // by its name without the extension. The view classes must be registered by now, since the
    // template uses them.
    const auto tool = Engine::Bundle::FromBytes("layout", Engine::PackBundle({{"layout.xml", layoutXml}}));
    auto& map = *Engine::Instantiate(*tool->Get<Engine::SceneObject>("layout")).Get<Model::PveMapManager>();
    map.mapId = mapId;
    const auto assets = Practice::BuildTables(arguments[1]);
    // The function refers to `assets`, which therefore has to live as long as `tables`. An unknown
    // table makes at() throw.
    Model::ConfigTables tables([&](const std::string& name) { return assets.at(name); });
    Import(map, tables);
    // Without a picture argument the condition fails at once and no layer is drawn.
    for (int layer = 1; count > 3 && layer <= map.layerCount; ++layer) {
        std::filesystem::path file = arguments[3];
        // `file` starts from the argument again for each layer, so the numbers don't pile up:
        // map.png is followed by map.2.png and map.3.png.
        if (layer > 1) file.replace_extension(to_string(layer) + ".png");
        // The step comes before the picture, so that the frame shows the layer chosen by the
        // import or by the last ShowNextLayer.
        application.Step();
        display.SavePicture(file);
        map.ShowNextLayer();
    }
    Print(map.Export().nodeRows);
    return 0;
} catch (const std::exception& error) {
    // Messages go to std::cerr because std::cout carries the table, which is meant to be
    // redirected to a file.
    std::cerr << "layout: " << error.what() << '\n';
    return 1;
}
