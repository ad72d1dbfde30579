#pragma once

#include "Hotfix/Core/Game.h"

namespace Hotfix {

// For components of which there is one, made when it is first asked for. InstanceOrNone makes none.
template <class T>
class SceneSingleton : public Singleton<T> {
public:
    static T& Instance() {
        T* live = Singleton<T>::InstanceOrNone();
        return live ? *live : Game::Scene().AddComponent<T>();
    }
};

}  // namespace Hotfix
