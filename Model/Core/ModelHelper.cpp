/*
 * Connects the game logic to the host's web requests, configuration, loading window and tweens.
 * HttpRequest is a coroutine that owns its request component from creation to Dispose; the other
 * functions just start or look up something.
 */
#include "Model/Core/ModelHelper.h"

#include "Model/Config/GlobalConfigComponent.h"
#include "Model/Core/Log.h"
#include "Model/UI/UILoadingComponent.h"

namespace Model {

Engine::Task<std::optional<std::string>> ModelHelper::HttpRequest(std::string url, std::string data,
                                                                  WebRequestAsync::Headers header) {
    auto& request = ComponentFactory::Create<WebRequestAsync>();
    // The URL isn't moved, unlike the other arguments, because the warning below still needs it.
    const bool succeeded = co_await request.PostAsync(url, std::move(data), std::move(header));
    std::optional<std::string> answer;
    if (succeeded) {
        answer = request.Request()->Body();
    } else {
        Log::Warning(url + ": " + request.Request()->Error());
    }
    // Comes last, because the body and the error text are read through the request. The answer is
    // a string of its own by then.
    request.Dispose();
    co_return answer;
}

std::string ModelHelper::GetAccountServerUrl() {
    return GlobalConfigComponent::Instance().GlobalProto().androidAccountUrl;
}

void ModelHelper::UpdateUiLoadingDescText(std::string_view key) {
    UILoadingComponent::Tell([&](UILoadingComponent& window) { window.UpdateDesc(key); });
}

void ModelHelper::DoScale(Engine::SceneObject& object, float from, float to, float duration,
                          Engine::Ease easeType, std::function<void()> onComplete) {
    // Set at once, so that the object doesn't keep its old scale until the tween first updates it.
    object.transform.SetLocalScale({from, from, from});
    Engine::TweenScale(object, {to, to, to}, duration).SetEase(easeType).OnComplete(std::move(onComplete));
}

Engine::Vector2 ModelHelper::GetRectTransformSize(const Engine::SceneObject& rect) {
    return rect.transform.LocalRect().Size();
}

}  // namespace Model
