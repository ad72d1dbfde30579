#pragma once

#include "Engine/Scene/Fields.h"
#include "Engine/Ui/Text.h"

namespace Model {

// Resizes its object to the size of a label, plus a margin. For backgrounds.
class UITextBgSelfAdaption : public Engine::Behaviour {
public:
    Engine::Handle<Engine::Text> target;  // null: the first label below
    Engine::Vector2 expand;
    bool heightChange = false;
    bool doInAwake = false;
    bool isRealTimeUpdate = false;

    void SetText(std::string txt);
    void Refresh();
    // Resizes in the next frame, then runs the action.
    void RefreshInNextFrame(std::function<void()> action);

    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override { Initialize(); }
    void OnFrame() override;

private:
    void Initialize();
    bool initFlag = false;
    bool inNextFrame = false;
    std::function<void()> nextFrameComplete;
};

}  // namespace Model
