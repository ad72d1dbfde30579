/*
 * Turns model files and XML recipes into named bundles of files that the game can load.
 * BuildModels first sorts the input: .glb files become bundles at once, while .xml files are
 * collected and parsed together as Recipes. Recipes whose names have no bundle yet are then built
 * through the cache, with poses from MakeMotions and output from WriteModel. A last pass copies
 * weapon models into the bundles of the figures that hold them, so it must run after both kinds of
 * bundles exist.
 */
#include "Practice/Pack/Figures/Models.h"

#include <sstream>

#include "Practice/Pack/Content.h"
#include "Practice/Pack/Figures/ExportedModel.h"
#include "Practice/Pack/Figures/ModelWriter.h"

namespace Practice {
namespace {

// Part of the cache keys. Change it to build all models again.
constexpr const char* Version = "figure 3 ";
// Levels of detail: for the hero window; for battles, where the difference is hard to see; and for lands,
// where figures are smallest.
constexpr float Near = 1, Far = 1.7f, Tiny = 3;

// Writes the same four transitions for any model, with its name as the set of clips. The position
// in the list is the value of "state" that selects the clip: 0 idle, 1 run, 2 break_idle, 3 stun.
// Reordering the list therefore changes what these numbers mean.
std::string Controller(const std::string& model) {
    std::string text = "<controller default=\"idle\" clips=\"" + model +
                       "\">\n  <parameter name=\"state\" type=\"int\"/>\n"
                       "  <parameter name=\"MotionSpeed\" type=\"float\" value=\"1\"/>\n";
    int number = 0;
    for (const char* state : {"idle", "run", "break_idle", "stun"}) {
        text += std::string("  <transition to=\"") + state + "\" when=\"state\" is=\"" +
                std::to_string(number++) + "\" seconds=\"0.13\" speed=\"MotionSpeed\"/>\n";
    }
    return text + "</controller>\n";
}

}  // namespace

std::map<std::string, std::vector<Engine::BundleFile>> BuildModels(
    const std::vector<std::filesystem::path>& files, const Look& look, Cache& cache, Mistakes& mistakes) {
    std::map<std::string, std::vector<Engine::BundleFile>> models;
    std::vector<std::filesystem::path> sources;
    for (const std::filesystem::path& file : files) {
        const std::string kind = file.extension();
        if (kind == ".xml") sources.push_back(file);
        if (kind == ".xml" || kind == ".md") continue;
        const std::string name = file.stem();
        // Creates the entry before anything can fail. A file with a mistake thus leaves an empty
        // bundle, which still counts as present below and keeps a recipe of the same name from
        // being built in its place.
        auto& bundle = models[name];
        mistakes.Try([&] {
            if (kind != ".glb")
                throw ContentError(file.string() + ": models must be binary glTF files (.glb)");
            const ExportedModel model = ReadExported(file, cache);
            bundle.push_back({name + ".glb", model.content});
            if (!model.moves) return;
            bundle.push_back({"battle.xml", Controller(name)});
            bundle.push_back({"normal.xml", Controller(name)});
            std::ostringstream inWindows;
            inWindows << "<skeleton figure=\"" << name << "\" turn=\"25\" height=\"" << model.height * 1.5f
                      << "\"/>";
            bundle.push_back({name + "_SkeletonData.xml", inWindows.str()});
        });
    }
    const Recipes recipes(sources, look, mistakes);
    for (const std::string& name : recipes.Names()) {
        if (models.contains(name)) continue;
        const auto make = [&] {
            try {
                // Figures that don't move get empty Far and Tiny versions, so they are written
                // with full detail alone.
                const Figure figure = recipes.Make(name, Near);
                const bool moves = recipes.Moves(name);
                return WriteModel(figure, moves ? recipes.Make(name, Far) : Figure(),
                                  moves ? recipes.Make(name, Tiny) : Figure(), MakeMotions(recipes, figure),
                                  look, cache);
            } catch (const ContentError& error) {
                throw ContentError(recipes.FileOf(name).string() + ": " + error.what());
            }
        };
        auto& bundle = models[name];
        mistakes.Try([&] {
            // The key joins everything listed here, so a change to the name, the colors or the
            // recipes' text gives a different key. If building throws, nothing is added and the
            // bundle stays empty.
            bundle.push_back(
                {name + ".glb", cache.Get(Version + name + look.Colors() + recipes.Text(), make)});
            if (!recipes.Moves(name)) return;
            bundle.push_back({"battle.xml", Controller(name)});
            bundle.push_back({"normal.xml", Controller(name)});
            bundle.push_back({name + "_SkeletonData.xml", recipes.SkeletonData(name)});
        });
    }
    // Bundle each figure with its weapon, for windows that show both.
    for (const std::string& name : recipes.Names()) {
        const std::string weapon = recipes.Weapon(name);
        if (weapon.empty()) continue;
        // A weapon that has an entry but no files failed earlier, so it gets no second message
        // here.
        if (!models.contains(weapon)) {
            mistakes.Note(recipes.FileOf(name).string() + ": " + name + ": there is no weapon " + weapon);
        } else if (!models.at(weapon).empty()) {
            // The .glb is added first to a bundle, so front() is the weapon's model, whether it
            // came from a file or a recipe.
            models.at(name).push_back(models.at(weapon).front());
        }
    }
    return models;
}

}  // namespace Practice
