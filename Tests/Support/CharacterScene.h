#pragma once

#include "Hotfix/Stage/CreatureFactory.h"
#include "Model/View/MapComponent.h"
#include "Tests/Gallery/ContactSheet.h"
#include "Tests/Support/Client.h"

// A scene with characters, without a battle and without windows. Tests take pictures of it if GALLERY is set.
class CharacterScene {
public:
    explicit CharacterScene(Engine::Display::Kind picture = Folder() ? Engine::Display::Kind::Offscreen
                                                                     : Engine::Display::Kind::None);
    static const char* Folder();

    // Enters a map. Returns null if it can't be loaded.
    Model::Map* Enter(Model::MapData data);
    // Enters the first chapter's grove, with the camera of boss battles.
    Model::Map* EnterGrove();
    // Creates a character. It is hidden at first.
    Hotfix::Body* Make(Hotfix::Body::Look look);
    // Creates a character that is visible and ready to fight.
    Hotfix::Body& Put(Hotfix::Body::Look look, const Engine::Transform& place);

    // Runs frames and takes pictures, one every `every` frames.
    void Film(int frames, int every = 3);
    void Save(const char* name);

    Client client;

private:
    ContactSheet film;
    int shown = 0;
};
