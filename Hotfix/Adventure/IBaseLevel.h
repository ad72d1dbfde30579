#pragma once

namespace Hotfix {

// The player's progress in one type of levels, for code that treats all types alike. So far, callers use the
// components directly.
class IBaseLevel {
public:
    virtual ~IBaseLevel() = default;
    virtual int NextLevel() const = 0;
    virtual int LastPassLevel() const = 0;
    virtual bool IsPassLevel(int levelId) const = 0;
};

}  // namespace Hotfix
