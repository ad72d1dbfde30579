#pragma once

#include "Model/Config/ConfigTables.h"
#include "Model/Core/HostLayer.h"

namespace Model {

// The tables of the content, open for both layers. Its awake argument reads the text assets that they lie in.
class ConfigComponent : public Component, public Singleton<ConfigComponent> {
public:
    void Awake(ReadAsset read) { tables.emplace(std::move(read)); }
    ConfigTables& Tables() { return *tables; }

private:
    // Kept after Dispose, too: records of the logic layer refer to rows until they go themselves.
    std::optional<ConfigTables> tables;
};

}  // namespace Model
