#pragma once

#include <optional>

#include "Engine/Animation/Tween.h"
#include "Engine/Async/Task.h"
#include "Model/Net/WebRequestAsync.h"

namespace Model {

// What the game logic asks of the host here and there.
class ModelHelper {
public:
    // POST: what the server answered, or nothing when it didn't, or with an error; then the log says why.
    static Engine::Task<std::optional<std::string>> HttpRequest(std::string url, std::string data,
                                                                WebRequestAsync::Headers header);
    static std::string GetAccountServerUrl();

    // One of the start-up texts in the loading window, while that is open.
    static void UpdateUiLoadingDescText(std::string_view key);
    // Grows or shrinks an object evenly.
    static void DoScale(Engine::SceneObject& object, float from, float to, float duration,
                        Engine::Ease easeType, std::function<void()> onComplete);
    static Engine::Vector2 GetRectTransformSize(const Engine::SceneObject& rect);
};

}  // namespace Model
