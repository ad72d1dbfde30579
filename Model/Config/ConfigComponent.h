#pragma once

#include "Model/Config/ConfigTables.h"
#include "Model/Core/HostLayer.h"

namespace Model {

// The configuration tables, for both layers. Awake takes the function that reads their files.
class ConfigComponent : public Component, public Singleton<ConfigComponent> {
public:
    void Awake(ReadAsset read) { tables.emplace(std::move(read)); }
    ConfigTables& Tables() { return *tables; }

private:
    // Not destroyed in Dispose: records of the game logic may still refer to rows.
    std::optional<ConfigTables> tables;
};

}  // namespace Model
