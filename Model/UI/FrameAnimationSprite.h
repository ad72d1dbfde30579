#pragma once

#include "Engine/Assets/SpriteAtlases.h"

namespace Model {

// Shows the pictures of an atlas one after the other on the image beside it: `_picName`1, `_picName`2 and so
// on. It loads the bundle that is named after the atlas, and lets go of it at its end.
class FrameAnimationSprite : public Engine::Behaviour {
public:
    std::string _picName, atlasName;
    int _picCount = 0;
    bool _isAutoPlay = true, _isLoop = true;
    float FPS = 5;  // pictures a second, but never more than one a frame

    // From the first picture on. The callback comes once, after the last one, unless it loops.
    void StartPlay(std::function<void()> callback = nullptr);
    bool IsPlaying() const { return isPlay; }

    void Describe(Engine::Fields& fields) override;
    void OnStart() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    void Unload();
    void ShowNext();

    std::string loaded;  // the bundle that this holds
    Engine::Handle<Engine::SpriteAtlas> _spriteAtlas;
    int curId = 0;
    float delta = 0;
    bool isPlay = false;
    std::function<void()> _finishCallback;
};

}  // namespace Model
