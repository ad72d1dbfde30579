#pragma once

#include <optional>

#include "Engine/Animation/Tween.h"
#include "Engine/Async/Task.h"
#include "Model/Net/WebRequestAsync.h"

namespace Model {

// Functions of the host that the game logic calls.
class ModelHelper {
public:
    // Sends a POST request and returns the response, or std::nullopt after an error, which is logged.
    static Engine::Task<std::optional<std::string>> HttpRequest(std::string url, std::string data,
                                                                WebRequestAsync::Headers header);
    static std::string GetAccountServerUrl();

    // Shows one of the start-up texts in the loading window, if that is open.
    static void UpdateUiLoadingDescText(std::string_view key);
    // Animates the object's scale, equally on all axes.
    static void DoScale(Engine::SceneObject& object, float from, float to, float duration,
                        Engine::Ease easeType, std::function<void()> onComplete);
    static Engine::Vector2 GetRectTransformSize(const Engine::SceneObject& rect);
};

}  // namespace Model
