/*
 * Plays numbered sprites of an atlas on the Image of its object. StartPlay loads the atlas and
 * resets the sequence, OnFrame collects time, and ShowNext shows a picture and handles the end.
 * The bundle stays loaded between plays, until another atlas is played or the object is destroyed.
 */
#include "Model/UI/FrameAnimationSprite.h"

#include "Engine/Core/Application.h"
#include "Engine/Ui/Image.h"
#include "Model/Res/ResourcesComponent.h"

namespace Model {

void FrameAnimationSprite::Describe(Engine::Fields& fields) {
    fields("_picName", _picName)("atlasName", atlasName)("_picCount", _picCount)("_isAutoPlay", _isAutoPlay);
    fields("_isLoop", _isLoop)("FPS", FPS);
}

void FrameAnimationSprite::OnStart() {
    if (_isAutoPlay) StartPlay();
}

void FrameAnimationSprite::StartPlay(std::function<void()> callback) {
    // A callback left from an interrupted play is replaced without being called.
    _finishCallback = std::move(callback);
    // Stays false until the atlas is there, so a failure below leaves the animation stopped.
    isPlay = false;
    auto& resources = ResourcesComponent::Instance();
    // Replaying the same atlas doesn't load it again, which keeps one load for one unload.
    if (loaded != atlasName) {
        Unload();
        resources.LoadBundle(atlasName);
        // Set only after the load has succeeded; otherwise Unload would release a bundle that
        // isn't held.
        loaded = atlasName;
    }
    _spriteAtlas = resources.GetAsset<Engine::SpriteAtlas>(atlasName);
    if (!_spriteAtlas) throw std::runtime_error("there is no atlas '" + atlasName + "' to play");
    curId = 0;
    isPlay = _picCount > 0;
}

void FrameAnimationSprite::OnFrame() {
    if (!isPlay) return;
    delta += Engine::Application::Current().clock.Delta();
    const float step = 1 / FPS;
    if (delta <= step) return;
    // Shows at most one picture per frame and keeps the rest of the time: at 10 FPS, 0.25 s shows
    // one and leaves 0.15. With an FPS of 0 the step is infinite, so this isn't reached.
    delta = FPS > 0 ? delta - step : 0;
    ShowNext();
}

void FrameAnimationSprite::ShowNext() {
    auto* const image = Owner().Get<Engine::Image>();
    // The number is raised before use, so pictures count from 1: "fire" with 3 pictures shows
    // fire1 to fire3, then starts over or stops.
    if (image && _spriteAtlas) image->SetSprite(_spriteAtlas->Get(_picName + std::to_string(++curId)));
    if (curId < _picCount) return;
    curId = 0;
    if (_isLoop) return;
    isPlay = false;
    // Emptied before the call, so that the callback can itself use StartPlay with a new callback
    // without losing it.
    if (const auto finished = std::exchange(_finishCallback, nullptr)) finished();
}

void FrameAnimationSprite::Unload() {
    // The resources may be gone before this object is, for example at shutdown.
    auto* const resources = ResourcesComponent::InstanceOrNone();
    if (!loaded.empty() && resources) resources->UnloadBundle(loaded);
    loaded.clear();
}

// Not in OnDestroyed: it isn't called if the object was never active.
FrameAnimationSprite::~FrameAnimationSprite() { Unload(); }

}  // namespace Model
