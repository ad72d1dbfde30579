/*
 * Finds text assets by key through the ReferenceCollector of a holder object. GetBytes takes the
 * holder from the loaded resources, GetLines from the built-in bundle, and both throw if FindText
 * returns null.
 */
#include "Model/Config/ConfigHelper.h"

#include "Engine/Assets/ReferenceCollector.h"
#include "Engine/Assets/TextAsset.h"
#include "Engine/Core/Format.h"
#include "Model/Res/ResourcesComponent.h"

namespace Model {
namespace {

const std::string* FindText(const Engine::SceneObject* holder, std::string_view key) {
    // A missing holder, collector or asset each leads to null, so callers have one case to check.
    const auto* references = holder ? holder->Get<Engine::ReferenceCollector>() : nullptr;
    const auto* asset = references ? references->Get<Engine::TextAsset>(key) : nullptr;
    return asset ? &asset->Text() : nullptr;
}

}  // namespace

std::string ConfigHelper::GetBytes(const std::string& key) {
    const auto& resources = ResourcesComponent::Instance();
    if (const auto* text = FindText(resources.GetAsset<Engine::SceneObject>("config", "Config"), key))
        return *text;
    throw std::runtime_error(Engine::Format("load config file fail, key: {0}", key));
}

std::vector<std::string> ConfigHelper::GetLines(std::string_view text) {
    const std::string* all = FindText(Engine::Bundle::Find<Engine::SceneObject>("KV"), text);
    if (!all) throw std::runtime_error("load global config file fail");
    std::vector<std::string> lines;
    for (std::size_t start = 0; start < all->size();) {
        // Without a further newline, `find` returns npos and the minimum is the text's end. For
        // "a\n\nb", start goes 0, 2, 3, 5 and the lines are "a" and "b".
        const std::size_t end = std::min(all->find('\n', start), all->size());
        const std::string line = all->substr(start, end - start);
        if (line.find_first_not_of(" \t\r") != line.npos) lines.push_back(line);
        start = end + 1;
    }
    return lines;
}

}  // namespace Model
