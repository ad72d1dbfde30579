#pragma once

#include "Hotfix/Core/Game.h"

namespace Hotfix {

// For components with one instance, which is created on first use. InstanceOrNone doesn't create it.
template <class T>
class SceneSingleton : public Singleton<T> {
public:
    static T& Instance() {
        T* live = Singleton<T>::InstanceOrNone();
        return live ? *live : Game::Scene().AddComponent<T>();
    }
};

}  // namespace Hotfix
