#pragma once

#include "Hotfix/Stage/CreatureFactory.h"
#include "Model/View/MapComponent.h"
#include "Tests/Gallery/ContactSheet.h"
#include "Tests/Support/Client.h"

// Scenes with figures, without a battle and without windows. With GALLERY tests film them.
class Court {
public:
    explicit Court(Engine::Display::Kind picture = Folder() ? Engine::Display::Kind::Offscreen
                                                            : Engine::Display::Kind::None);
    static const char* Folder();

    // None when it can't be shown.
    Model::Map* Enter(Model::MapData data);
    // The court of the first chapter, seen as in battles against bosses.
    Model::Map* EnterGrove();
    // Hidden, as the factory makes it.
    Hotfix::Body* Make(Hotfix::Body::Look look);
    // Seen, and ready to fight.
    Hotfix::Body& Put(Hotfix::Body::Look look, const Engine::Transform& place);

    // Takes a picture in every third frame, or another one.
    void Film(int frames, int every = 3);
    void Save(const char* name);

    Client client;

private:
    ContactSheet film;
    int shown = 0;
};
