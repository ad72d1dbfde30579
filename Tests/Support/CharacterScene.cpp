/*
 * Runs a client without a player, clears the windows of both layers, and shows maps and characters
 * in the empty scene. Loading is asynchronous, so `Enter` and `Make` run frames until it is done.
 * `Film` collects pictures over several calls, and `Save` writes them as one sheet.
 */
#include "Tests/Support/CharacterScene.h"

#include "Engine/Async/Task.h"
#include "Engine/Render/Snapshot.h"
#include "Hotfix/UI/UIComponent.h"
#include "Model/UI/UIComponent.h"
#include "Model/View/CameraComponent.h"

using namespace Hotfix;

CharacterScene::CharacterScene(Engine::Display::Kind picture) : client({.picture = picture}) {
    client.Start();
    client.Step();
    UIComponent::Instance().HideAll();
    Model::UIComponent::Instance().RemoveAll();
}

const char* CharacterScene::Folder() {
    // GALLERY_WINDOWS turns these pictures off even if GALLERY is set.
    return std::getenv("GALLERY_WINDOWS") ? nullptr : std::getenv("GALLERY");
}

Model::Map* CharacterScene::Enter(Model::MapData data) {
    auto change = Model::MapComponent::Instance().StartChange(std::move(data));
    client.Until([&] { return change.IsDone(); });
    return Model::MapComponent::Instance().CurMap();
}

Model::Map* CharacterScene::EnterGrove() {
    Model::Map* const map = Enter({"Grove", "battle_grove"});
    if (!map) return nullptr;
    const Engine::Transform& eye = map->GetConfigTransform("BattleInitCamera")->transform;
    Model::CameraComponent::Instance().Init(eye.Position(), eye.EulerAngles(), 34, 200);
    return map;
}

Body* CharacterScene::Make(Body::Look look) {
    Body* body = nullptr;
    // The lambda captures nothing: its coroutine outlives the call, and parameters are kept in the
    // coroutine's own frame.
    const auto keep = [](Engine::Task<Body*> task, Body** into) -> Engine::Task<> { *into = co_await task; };
    auto kept = keep(CreatureFactory::CreateAsync(look), &body);
    client.Until([&] { return kept.IsDone(); });
    return body;
}

Body& CharacterScene::Put(Body::Look look, const Engine::Transform& place) {
    Body* const body = Make(look);
    if (!body) throw std::runtime_error("there is no such character");
    body->InitPosAndRot(place.Position(), place.Rotation());
    body->Animator().SetAnimatorController(true);
    body->ShowInCamera();
    body->Animator().PlayWithTrans("idle");
    return *body;
}

void CharacterScene::Film(int frames, int every) {
    for (int i = 0; i < frames; ++i) {
        client.Step();
        // The frames run even without a folder, so the test takes the same course. With `every` =
        // 3, seven frames give pictures at 0, 3 and 6.
        if (!Folder() || i % every != 0) continue;
        const Engine::Bitmap picture = client.display.Picture();
        film.Add(std::to_string(++shown), picture);
        // Pictures 1, 14, 27 and so on are also saved on their own, counted across calls.
        if (shown % 13 == 1) {
            SavePng(picture, std::filesystem::path(Folder()) / ("stage" + std::to_string(shown) + ".png"));
        }
    }
}

void CharacterScene::Save(const char* name) {
    if (Folder()) film.Save(client.app, client.display, std::filesystem::path(Folder()) / name, 8);
}
