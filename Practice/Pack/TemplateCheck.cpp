/*
 * Loads the .xml files of all given bundles inside a temporary application and counts the errors
 * that reach the log meanwhile, since the results of Get aren't looked at. Any error ends in an
 * exception with the count.
 */
#include "Practice/Pack/TemplateCheck.h"

#include "Engine/Assets/Bundle.h"
#include "Engine/Assets/BundleFile.h"
#include "Engine/Core/Application.h"
#include "Engine/Core/Log.h"
#include "Model/Core/Startup.h"
#include "Practice/Pack/Content.h"

namespace Practice {

void CheckTemplates(const std::map<std::string, std::string>& bundles) {
    Engine::Application application({.time = Engine::Clock::Mode::Stepped});
    Model::RegisterClasses();
    int mistakes = 0;
    // Created before the bundles, so errors that are logged while they are opened count too.
    const Engine::LogReader reader([&](Engine::LogLevel level, std::string_view) {
        if (level == Engine::LogLevel::Error) ++mistakes;
    });
    // Templates may use any other bundle.
    std::vector<std::unique_ptr<Engine::Bundle>> loaded;
    for (const auto& [name, bytes] : bundles) loaded.push_back(Engine::Bundle::FromBytes(name, bytes));
    constexpr int enough = 20;  // a mistake in a style is logged for each use
    for (std::size_t i = 0; const auto& [name, bytes] : bundles) {
        // Tested only between bundles, so the count can go beyond 20. The message then says "or
        // more", as some bundles may not have been tried.
        if (mistakes >= enough) break;
        Engine::Bundle& bundle = *loaded[i++];
        for (const Engine::BundleFile& file : Engine::UnpackBundle(bytes)) {
            const std::filesystem::path path(file.name);
            if (path.extension() == ".xml") bundle.Get(path.stem().string());
        }
    }
    if (mistakes > 0)
        throw ContentError("the templates have " + std::to_string(mistakes) +
                           (mistakes < enough ? "" : " or more") + " mistakes, which are listed above");
}

}  // namespace Practice
