#include "Engine/Assets/ControllerFile.h"

#include "Engine/Animation/AnimationTrack.h"
#include "Engine/Assets/AssetReader.h"

namespace Engine {
namespace {

std::unique_ptr<AnimationClip> ReadClip(const pugi::xml_node& node, AssetReader& reader) {
    std::vector<AnimationTrack> tracks;
    float end = 0;
    for (const pugi::xml_node move : node.children("move")) {
        AnimationTrack base;
        reader.Read(move, "path", base.path);
        reader.Read(move, "ease", base.ease);
        for (const pugi::xml_attribute attribute : move.attributes()) {
            const std::string_view name = attribute.name();
            if (name == "path" || name == "ease") continue;
            AnimationTrack track = base;
            if (!track.Read(name, attribute.value(), reader)) {
                WriteLog(LogLevel::Error, Where(move) + ": '" + attribute.value() + "' is no movement of '" +
                                              attribute.name() + "'");
                continue;
            }
            end = std::max(end, track.keys.back().time);
            tracks.push_back(std::move(track));
        }
    }
    auto clip = std::make_unique<AnimationClip>(std::move(tracks));
    clip->SetName(node.attribute("name").value());
    clip->length = end;
    reader.Read(node, "length", clip->length);
    reader.Read(node, "loop", clip->loop);
    return clip;
}

}  // namespace

std::unique_ptr<AnimatorController> ReadController(const pugi::xml_node& node, BundleContent& bundle) {
    AssetReader reader(bundle);
    auto controller = std::make_unique<AnimatorController>();
    reader.Read(node, "default", controller->defaultState);
    for (const pugi::xml_node clip : node.children("clip")) {
        controller->clips.push_back(ReadClip(clip, reader));
    }
    return controller;
}

}  // namespace Engine
