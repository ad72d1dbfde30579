#pragma once

namespace Hotfix {

// How far the player has come in one kind of levels. For code that treats the kinds alike; so far each is
// asked by its own name.
class IBaseLevel {
public:
    virtual ~IBaseLevel() = default;
    virtual int NextLevel() const = 0;
    virtual int LastPassLevel() const = 0;
    virtual bool IsPassLevel(int levelId) const = 0;
};

}  // namespace Hotfix
