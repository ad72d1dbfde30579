/*
 * Builds an AnimatorController from an XML element: its parameters, transitions and clips, and
 * optionally the clips of a model. Invalid attributes are logged and skipped over, whereas a
 * missing model throws and ends the whole controller. Attributes that are absent leave the
 * defaults of the new objects in place.
 */
#include "Engine/Assets/ControllerFile.h"

#include "Engine/Animation/AnimationTrack.h"
#include "Engine/Animation/Animator.h"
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
        // Each attribute besides path and ease becomes a track of its own with the same path and
        // ease, so a move with two further attributes adds two tracks.
        for (const pugi::xml_attribute attribute : move.attributes()) {
            const std::string_view name = attribute.name();
            if (name == "path" || name == "ease") continue;
            AnimationTrack track = base;
            if (!track.Read(name, attribute.value(), reader)) {
                WriteLog(LogLevel::Error, Where(move) + ": '" + attribute.value() +
                                              "' isn't a valid animation of '" + attribute.name() + "'");
                continue;
            }
            // Needs at least one key in every track that was read successfully. Tracks whose last
            // keys are at 0.5 and 1.2 give an end of 1.2.
            end = std::max(end, track.keys.back().time);
            tracks.push_back(std::move(track));
        }
    }
    auto clip = std::make_unique<AnimationClip>(std::move(tracks));
    clip->SetName(node.attribute("name").value());
    // Set before reading, so that the end of the last track applies unless the element states a
    // length.
    clip->length = end;
    reader.Read(node, "length", clip->length);
    reader.Read(node, "loop", clip->loop);
    for (const pugi::xml_node event : node.children("event")) {
        AnimationClip::Event& added = clip->events.emplace_back();
        reader.Read(event, "at", added.time);
        reader.Read(event, "name", added.name);
    }
    // Events may be written in any order; those with equal times keep the order of the file.
    std::ranges::stable_sort(clip->events, {}, &AnimationClip::Event::time);
    return clip;
}

}  // namespace

std::unique_ptr<AnimatorController> ReadController(const pugi::xml_node& node, BundleContent& bundle) {
    AssetReader reader(bundle);
    auto controller = std::make_unique<AnimatorController>();
    reader.Read(node, "default", controller->defaultState);
    if (const pugi::xml_attribute model = node.attribute("clips")) {
        // The cast is valid because the search accepts only SceneObjects. The search can create
        // the model; one that is still being created isn't found in this way.
        const auto* figure = static_cast<SceneObject*>(bundle.Find(model.value(), IsA<SceneObject>));
        const auto* animator = figure ? figure->Get<Animator>() : nullptr;
        if (!animator || !animator->Controller())
            throw std::runtime_error("there is no model '" + std::string(model.value()) + "' with clips");
        // Kept apart from the clips that are read below, which belong to this controller.
        for (AnimationClip* clip : animator->Controller()->Clips())
            controller->sharedClips.emplace_back(clip);
    }
    for (const pugi::xml_node parameter : node.children("parameter")) {
        AnimatorParameter& added = controller->parameters.emplace_back();
        reader.Read(parameter, "name", added.name);
        reader.Read(parameter, "type", added.kind);
        reader.Read(parameter, "value", added.value);
    }
    for (const pugi::xml_node transition : node.children("transition")) {
        AnimatorTransition& added = controller->transitions.emplace_back();
        reader.Read(transition, "to", added.to);
        reader.Read(transition, "when", added.when);
        reader.Read(transition, "is", added.is);
        reader.Read(transition, "seconds", added.seconds);
        reader.Read(transition, "speed", added.speed);
    }
    for (const pugi::xml_node clip : node.children("clip")) {
        controller->clips.push_back(ReadClip(clip, reader));
    }
    return controller;
}

}  // namespace Engine
