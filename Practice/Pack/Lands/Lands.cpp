/*
 * Builds the files of each land: models of the ground and the props, a navigation mesh, and a
 * template that includes them. BuildLands reads the kit of props first, then gives each land a
 * Builder of its own. The Builder's constructor decides where props stand and keeps them in
 * `placed`; Build() then writes models, lights and the walkable area from that list. Positions
 * stay in the land's units until they are written, where ToText or Write converts them.
 */
#include "Practice/Pack/Lands/Lands.h"

#include <random>

#include "Practice/Pack/Content.h"
#include "Practice/Pack/Figures/ModelWriter.h"
#include "Practice/Pack/Figures/Numbers.h"
#include "Practice/Pack/Figures/Recipes.h"
#include "Practice/Pack/Lands/Ground.h"
#include "Practice/Pack/Xml.h"

namespace Practice {
namespace {

// Scales a land to the game, where heroes are two metres tall. In a land's units they are 1.1.
constexpr float Size = 1.8f;
constexpr float ChunkDepth = 6;  // chunks outside of the view aren't drawn

// Converts to glTF's axes, which are rotated by 180 degrees.
Vector3 ToModel(Vector3 position) { return {-position.x, position.y, -position.z}; }
// Converts to the engine's axes and scale.
std::string ToText(Vector3 position) {
    // The land's z points towards the viewer and the engine's away, hence the sign: {1, 0, 2}
    // becomes "1.8, 0, -3.6".
    std::ostringstream text;
    text << position.x * Size << ", " << position.y * Size << ", " << -position.z * Size;
    return text.str();
}

// A figure of the kit, and how it is placed in a land.
struct Prop {
    Figure figure;
    // In the land's units, for size 1: the height that may hide a path, the radius kept free of
    // others and of walkers, and the radius of the shadow. 0 for `shade` means no shadow.
    float tall, solid, shade;
    float lamp;  // height of its light, or 0
};

struct Placed {
    // Points into the kit, which must outlive this. Nodes of a std::map don't move.
    const Prop* prop;
    Vector2 at;
    float rotation, size;
};

// Makes the files of one land. The constructor does all the placing, and Build() relies on its
// finished list.
class Builder {
public:
    Builder(const pugi::xml_node& source, const std::map<std::string, Prop, std::less<>>& kit,
            const Look& look, Cache& cache)
        : source(source),
          name(source.attribute("name").value()),
          tones(std::string(source.attribute("tones").value()) + "_"),
          land(source),
          kit(kit),
          look(look),
          cache(cache),
          random(static_cast<unsigned>(Number(source, "seed", 1))) {
        // The order matters: borders are scattered last, so that they leave room for the bridges
        // and for what was put by hand. A land with a bridge needs a "bridge" in the kit.
        for (const Land::Bridge& bridge : land.bridges)
            placed.push_back({&Find("bridge"), bridge.at, bridge.rotation, 1});
        for (const pugi::xml_node& node : source.children("put")) Put(node);
        for (const pugi::xml_node& node : source.children("border")) Scatter(node);
    }

    std::vector<Engine::BundleFile> Build() {
        std::vector<Engine::BundleFile> files;
        pugi::xml_document document;
        // `root` points into this local document, so the Add methods can be called only from here.
        root = document.append_child("object");
        root.append_attribute("rect").set_value("false");
        AddBornPlaces();
        AddRooms();
        AddFoes();
        AddLamplight();
        const float near = land.box.far + land.box.depth;
        // A land 20 deep has chunks from 0, 6, 12 and 18, the last one only 2 deep.
        for (int chunk = 0; land.box.far + static_cast<float>(chunk) * ChunkDepth < near; ++chunk) {
            const float from = land.box.far + static_cast<float>(chunk) * ChunkDepth;
            const std::string part = name + "_" + std::to_string(chunk);
            // For a short last chunk this isn't its true middle. That does no harm: Write
            // subtracts the same point that is used as the position of the include.
            const Vector3 middle{0, 0, from + ChunkDepth / 2};
            // Two models per chunk, since the ground is unlit and the props aren't.
            for (const bool isGround : {true, false}) {
                const std::string model = part + (isGround ? "_ground" : "_props");
                files.push_back({model + ".glb",
                                 Write(model, from, std::min(from + ChunkDepth, near), middle, isGround)});
                pugi::xml_node include = root.append_child("include");
                include.append_attribute("template").set_value(model.c_str());
                include.append_attribute("pos").set_value(ToText(middle).c_str());
            }
        }
        files.push_back({name + "_walk.xml", WriteWalk()});
        root.append_child("object")
            .append_child("NavSurface")
            .append_attribute("mesh")
            .set_value((name + "_walk").c_str());
        // Qualified, because the ToText for positions in the inner namespace hides the one for
        // documents.
        files.push_back({name + ".xml", Practice::ToText(document)});
        return files;
    }

private:
    // Returns a reference into the kit, whose address identifies the prop in `placed`.
    const Prop& Find(std::string_view what) const {
        const auto found = kit.find(what);
        if (found == kit.end()) throw ContentError("the kit has no '" + std::string(what) + "'");
        return found->second;
    }

    // One node can place many props of a kind, as pairs of x and z. Unlike in Scatter, nothing is
    // tested, so they may stand on paths, in water or close together.
    void Put(const pugi::xml_node& node) {
        const auto positions = Numbers(node.attribute("at").value());
        for (std::size_t i = 0; i + 1 < positions.size(); i += 2) {
            placed.push_back({&Find(node.attribute("what").value()),
                              {positions[i], positions[i + 1]},
                              Number(node, "turn", 0),
                              Number(node, "size", 1)});
        }
    }

    // Places one prop in each cell of a grid, near its middle, where it is neither on a path nor in water.
    void Scatter(const pugi::xml_node& node) {
        std::vector<const Prop*> kinds;
        std::istringstream words(node.attribute("what").value());
        for (std::string word; words >> word;) kinds.push_back(&Find(word));
        // Stands in where a tall prop would hide a path. Without it, such a cell stays empty.
        const Prop* const low = node.attribute("low") ? &Find(node.attribute("low").value()) : nullptr;
        // `from` and `to` limit the distance to the nearest path. A negative `wet` asks for plants
        // in the water, at least that far from the shore; other values all mean dry land.
        const float gap = Number(node, "gap", 1), from = Number(node, "from", 0), to = Number(node, "to", 1),
                    wet = Number(node, "wet", 1);
        const auto any = [&](float least, float most) {
            return std::uniform_real_distribution<float>(least, most)(random);
        };
        for (float z = land.box.far; z < land.box.far + land.box.depth; z += gap) {
            for (float x = land.box.left; x < land.box.left + land.box.width; x += gap) {
                // Stays within 0.12 and 0.88 of the cell, so props of neighbouring cells are at
                // least 0.24 * gap apart. The braces guarantee that x is drawn before z.
                const Vector2 at{x + gap * (0.5f + any(-0.38f, 0.38f)),
                                 z + gap * (0.5f + any(-0.38f, 0.38f))};
                const Prop* prop =
                    kinds[std::uniform_int_distribution<std::size_t>(0, kinds.size() - 1)(random)];
                // All numbers of a cell are drawn before its first test. A changed path or pond
                // thus decides which props stand, but doesn't shift the places and sizes drawn for
                // later cells.
                const float size = any(0.8f, 1.25f), rotation = any(0, 360), way = land.Way(at),
                            water = land.Water(at);
                // With `wet` at -0.3, a point needs a water distance of -0.3 or less. On land it
                // keeps 0.35 from the shore.
                if (way < from || way > to || (wet < 0 ? water > wet : water < 0.35f)) continue;
                if (prop->tall > 0.7f && HidesWay(at, prop->tall * size)) prop = low;
                // Tested after the swap, since the low prop may need less room than the tall one.
                if (!prop || IsCrowded(at, *prop)) continue;
                placed.push_back({prop, at, rotation, size});
            }
        }
    }

    // Returns true if a prop of that height would hide a path behind it.
    bool HidesWay(Vector2 at, float tall) const {
        // Goes away from the viewer in steps of 0.4, on two lines half a metre to each side. For a
        // height of 1 it looks at 0.4 to 2.0 behind the prop.
        for (float behind = 0.4f; behind < 2.2f * tall; behind += 0.4f) {
            for (const float side : {-0.5f, 0.5f}) {
                if (land.Way({at.x + side, at.y - behind}) < -0.1f) return true;
            }
        }
        return false;
    }
    bool IsCrowded(Vector2 at, const Prop& prop) const {
        // Two props with `solid` 0 never crowd each other, as no length is below 0, but they keep
        // out of the radius of solid ones.
        return std::ranges::any_of(placed, [&](const Placed& other) {
            return (other.at - at).Length() < other.prop->solid * other.size + prop.solid;
        });
    }

    // Collects everything between two depths as one figure with a single bone, then moves it
    // around `middle`, which becomes the model's origin.
    std::string Write(const std::string& model, float from, float to, Vector3 middle, bool isGround) {
        Figure figure{model, "", false, {}, {}};
        figure.bones.all.push_back({"root", -1, {}, {}});
        if (isGround) {
            figure.isUnlit = true;
            figure.pieces = MakeGround(land, tones, from, to);
            AddMarks(land, tones, from, to, figure.pieces);
        }
        for (const Placed& each : placed) {
            // The range is half open, so a prop on the border of two chunks isn't drawn twice.
            // Scattered cells may reach over the edge of the box; props out there get into no
            // model.
            if (each.at.y < from || each.at.y >= to) continue;
            // Props without outlines, like grass, are drawn with the ground: that takes half the time.
            if (isGround == IsPlain(*each.prop)) AddProp(each, figure.pieces);
            // Shadows belong to the ground, even those of props that are drawn in the other model.
            if (!isGround) continue;
            if (each.prop->shade > 0) {
                AddShadow(land, tones, each.at, each.prop->shade * each.size, figure.pieces);
            }
        }
        for (Piece& piece : figure.pieces) {
            // Turning by 180 degrees, unlike mirroring, keeps the triangles facing outwards.
            // Normals are only turned, as moving and even scaling don't change directions.
            for (Vector3& position : piece.positions) position = ToModel(position - middle) * Size;
            for (Vector3& normal : piece.normals) normal = ToModel(normal);
        }
        return WriteModel(figure, {}, {}, {}, look, cache);
    }

    // A single piece with a line is enough to send the whole prop to the lit model.
    static bool IsPlain(const Prop& prop) {
        return std::ranges::all_of(prop.figure.pieces, [](const Piece& piece) { return piece.line == 0; });
    }

    // Adds a turned, scaled and moved copy of a prop, and merges its pieces with those that look
    // the same.
    void AddProp(const Placed& each, std::vector<Piece>& pieces) const {
        const Quaternion rotation = Quaternion::FromEuler({0, each.rotation, 0});
        // A bridge lies at 0, the level of the paths. The land's height there would be that of the
        // bed below it.
        const Vector3 at{each.at.x, each.prop == &Find("bridge") ? 0 : land.Height(each.at), each.at.y};
        // A copy, because the kit is shared by all places and all lands.
        for (Piece piece : each.prop->figure.pieces) {
            for (Vector3& position : piece.positions) position = at + rotation * position * each.size;
            for (Vector3& normal : piece.normals) normal = rotation * normal;
            // Use the land's own version of a tone if there is one.
            if (!look.HasTone(piece.tone) || look.HasTone(tones + piece.tone))
                piece.tone = tones + piece.tone;
            // The search below doesn't compare shine, so it is first made the same for all props.
            piece.shine = 0;
            // Comes after the change of tone, since the final tones must match. A meadow of one
            // grass thus ends up in a few pieces instead of a few for each tuft.
            const auto same = std::ranges::find_if(pieces, [&](const Piece& other) {
                return other.tone == piece.tone && other.glow == piece.glow && other.line == piece.line;
            });
            same == pieces.end() ? pieces.push_back(std::move(piece)) : same->Append(piece);
        }
    }

    // Teams arrive in the first room and fight in the others.
    void AddBornPlaces() {
        pugi::xml_node positions = root.append_child("object");
        positions.append_attribute("name").set_value("TeamBornPos");
        pugi::xml_node follow = positions.append_child("CameraFollowConfig");
        follow.append_attribute("maxDis").set_value("6");
        follow.append_attribute("maxSpeed").set_value("11");
        // Look less far ahead than usual: the last hero would be behind the buttons.
        follow.append_attribute("Offset").set_value("0, 0.5, 0.18");
        const Vector2 middle = land.rooms.front().middle;
        // Three places, 0.72 apart in the game. Each camera is moved back by the same amount, so
        // that all three look from one point.
        for (const float side : {-0.4f, 0.4f, 0.0f}) {
            pugi::xml_node position = positions.append_child("object");
            position.append_attribute("name").set_value("born");
            position.append_attribute("pos").set_value(ToText({middle.x + side, 0, middle.y}).c_str());
            pugi::xml_node camera = position.append_child("object");
            camera.append_attribute("name").set_value("InitCamera");
            camera.append_attribute("pos").set_value(ToText({-side, 9.4f, 12.2f}).c_str());
            camera.append_attribute("rotation").set_value("32, 0, 0");
        }
    }
    void AddRooms() {
        pugi::xml_node rooms = root.append_child("object");
        rooms.append_attribute("name").set_value("BossBornPos");
        // The first room is where the team arrives, so the names are shifted: the land's second
        // room is "room0".
        for (std::size_t i = 1; i < land.rooms.size(); ++i) {
            pugi::xml_node room = rooms.append_child("object");
            room.append_attribute("name").set_value(("room" + std::to_string(i - 1)).c_str());
            const Vector2 middle = land.rooms[i].middle;
            room.append_attribute("pos").set_value(ToText({middle.x, 0, middle.y}).c_str());
            // Behind the enemies that are part of the land, facing the team.
            pugi::xml_node boss = room.append_child("object");
            boss.append_attribute("name").set_value("BossPos");
            // ToText turns the sign: this becomes 2.16 along the engine's z, away from the viewer.
            boss.append_attribute("pos").set_value(ToText({0, 0, -1.2f}).c_str());
            boss.append_attribute("rotation").set_value("0, 180, 0");
        }
    }
    void AddFoes() {
        for (const pugi::xml_node& node : source.children("foe")) {
            const auto positions = Numbers(node.attribute("at").value());
            for (std::size_t i = 0; i + 1 < positions.size(); i += 2) {
                pugi::xml_node foe = root.append_child("include");
                foe.append_attribute("template").set_value(node.attribute("who").value());
                // Paths and rooms are level at 0 away from water, so no height is looked up.
                foe.append_attribute("pos").set_value(ToText({positions[i], 0, positions[i + 1]}).c_str());
                // Without `turn`, a foe faces the team, like the boss.
                const float rotation = 180 + Number(node, "turn", 0);
                foe.append_attribute("rotation")
                    .set_value(("0, " + std::to_string(rotation) + ", 0").c_str());
                foe.append_attribute("scale").set_value(2 * Number(node, "size", 1));
            }
        }
    }

    void AddLamplight() {
        for (const Placed& each : placed) {
            // The lamp's height grows with its prop. Props without a lamp have 0 here and are
            // skipped.
            const float high = each.prop->lamp * each.size;
            if (high <= 0) continue;
            pugi::xml_node light = root.append_child("include");
            light.append_attribute("template").set_value("fx_lamplight");
            const Vector3 position{each.at.x, land.Height(each.at) + high, each.at.y};
            light.append_attribute("pos").set_value(ToText(position).c_str());
            light.append_attribute("scale").set_value(Size);
        }
    }

    bool IsFree(Vector2 at) const {
        // Must be first: below a bridge there is water, and the bridge itself is in `placed`, so
        // the later tests could close it.
        if (land.IsOnBridge(at)) return true;
        // Keeps walkers 0.3 inside the edge of a path and as far from the water.
        if (land.Way(at) > -0.3f || land.Water(at) < 0.3f) return false;
        return std::ranges::none_of(placed, [&](const Placed& each) {
            return each.prop->solid > 0 && (each.at - at).Length() < each.prop->solid * each.size + 0.25f;
        });
    }

    // Returns the navigation mesh, a grid of squares.
    std::string WriteWalk() const {
        // Works in three passes: find the free cells, number them, then write each with its
        // corners and neighbours. In the game a cell is 0.9 wide.
        constexpr float step = 0.5f;
        // Rounds down: a width of 10.3 gives 20 columns, and the rest can't be walked on.
        const int columns = static_cast<int>(land.box.width / step),
                  rows = static_cast<int>(land.box.depth / step);
        // Keyed by row and column. The values are indices into the written lists of areas and
        // places.
        std::map<std::pair<int, int>, int> areas, corners;
        for (int row = 0; row < rows; ++row) {
            for (int column = 0; column < columns; ++column) {
                const Vector2 middle{land.box.left + (static_cast<float>(column) + 0.5f) * step,
                                     land.box.far + (static_cast<float>(row) + 0.5f) * step};
                if (IsFree(middle)) areas.try_emplace({row, column}, 0);
            }
        }
        int count = 0;
        // All numbers must be known before the first area is written, since it may name a
        // neighbour that comes later. Writing goes through the map in the same order, so a number
        // is also the area's position in the file.
        for (auto& [cell, number] : areas) number = count++;

        pugi::xml_document document;
        pugi::xml_node mesh = document.append_child("navmesh");
        // The near left corner, from which the engine's axes go right and away.
        const Vector3 origin{land.box.left, 0, land.box.far + land.box.depth};
        mesh.append_attribute("origin").set_value(ToText(origin).c_str());
        mesh.append_attribute("cell").set_value(
            (std::to_string(step * Size) + ", 0.1, " + std::to_string(step * Size)).c_str());
        std::string positions;
        const auto corner = [&](int row, int column) {
            // Cells share corners. A new one gets the number of corners so far, and its position
            // is added at the same moment, so index and place agree in whatever order the calls
            // run.
            const auto [found, isNew] = corners.try_emplace({row, column}, static_cast<int>(corners.size()));
            // The engine's z axis points away from the viewer.
            if (isNew) positions += std::to_string(column) + " 0 " + std::to_string(rows - row) + " ";
            return std::to_string(found->second) + " ";
        };
        const auto area = [&](int row, int column) {
            const auto found = areas.find({row, column});
            // -1 marks a side without a neighbour, where walking ends.
            return std::to_string(found == areas.end() ? -1 : found->second) + " ";
        };
        for (const auto& [cell, number] : areas) {
            const auto [row, column] = cell;
            pugi::xml_node node = mesh.append_child("area");
            // Start at the near left corner and go clockwise, seen from above.
            node.append_attribute("corners").set_value((corner(row + 1, column) + corner(row, column) +
                                                        corner(row, column + 1) + corner(row + 1, column + 1))
                                                           .c_str());
            // In the order of the edges between the corners above: left, far, right, near. Change
            // both together.
            node.append_attribute("neighbours")
                .set_value((area(row, column - 1) + area(row - 1, column) + area(row, column + 1) +
                            area(row + 1, column))
                               .c_str());
        }
        // Complete only now, because corner() collects the positions during the loop.
        mesh.append_attribute("places").set_value(positions.c_str());
        return Practice::ToText(document);
    }

    // A handle into the caller's document, which must outlive the builder.
    const pugi::xml_node source;
    const std::string name, tones;
    const Land land;
    const std::map<std::string, Prop, std::less<>>& kit;
    const Look& look;
    Cache& cache;
    // Shared by all borders, so a change to one can alter those after it. The same seed repeats
    // the same numbers.
    std::mt19937 random;
    std::vector<Placed> placed;
    pugi::xml_node root;
};

}  // namespace

std::map<std::string, std::vector<Engine::BundleFile>> BuildLands(
    const std::vector<std::filesystem::path>& files, const Look& look, Cache& cache, Mistakes& mistakes) {
    std::map<std::string, std::vector<Engine::BundleFile>> lands;
    // Filled completely before the first land, wherever the kit is among the files. The builders
    // keep references into it.
    std::map<std::string, Prop, std::less<>> kit;
    for (const std::filesystem::path& file : files) {
        if (file.stem() != "kit") continue;
        const Recipes recipes({file}, look, mistakes);
        const pugi::xml_document document = ReadXml(file);
        for (const pugi::xml_node& node : document.document_element().children("figure")) {
            const std::string name = node.attribute("name").value();
            kit[name] = {recipes.Make(name, 1), Number(node, "tall", 0), Number(node, "solid", 0),
                         Number(node, "shade", 0), Number(node, "lamp", 0)};
        }
    }
    for (const std::filesystem::path& file : files) {
        if (file.stem() == "kit") continue;
        const pugi::xml_document document = ReadXml(file);
        const std::string name = file.stem();
        // Creates the entry before anything can fail. The assignment below happens only after a
        // complete build, so a land with a mistake keeps an empty list.
        auto& bundle = lands[name];
        try {
            bundle = Builder(document.document_element(), kit, look, cache).Build();
        } catch (const ContentError& error) {
            // Noted for each land by itself, so the others are still built.
            mistakes.Note(file.string() + ": " + error.what());
        }
    }
    return lands;
}

}  // namespace Practice
