#pragma once

#include "Engine/Assets/SpriteAtlases.h"

namespace Model {

// Plays the sprites `_picName`1, `_picName`2 and so on of an atlas, on its object's Image. Loads the bundle
// that is named after the atlas, and releases it with the object.
class FrameAnimationSprite : public Engine::Behaviour {
public:
    std::string _picName, atlasName;
    int _picCount = 0;
    bool _isAutoPlay = true, _isLoop = true;
    float FPS = 5;  // sprites per second, but at most one per frame

    ~FrameAnimationSprite() override;

    // Plays from the first sprite. Without `_isLoop`, calls the callback after the last one.
    void StartPlay(std::function<void()> callback = nullptr);
    bool IsPlaying() const { return isPlay; }

    void Describe(Engine::Fields& fields) override;
    void OnStart() override;
    void OnFrame() override;

private:
    void Unload();
    void ShowNext();

    std::string loaded;  // the name of the loaded bundle
    Engine::Handle<Engine::SpriteAtlas> _spriteAtlas;
    int curId = 0;
    float delta = 0;
    bool isPlay = false;
    std::function<void()> _finishCallback;
};

}  // namespace Model
