#pragma once

#include "Model/Config/ConfigTables.h"
#include "Model/Config/HostRows.h"
#include "Model/Core/HostLayer.h"

namespace Model {

// The tables that the host itself reads: effects and sounds. Each is opened at its first look-up, which must
// come after the content update.
class ProtoConfigComponent : public Component, public Singleton<ProtoConfigComponent> {
public:
    void Awake();
    // Null when there is no such row.
    template <class Row>
    const Row* Get(int id) {
        return tables->Get<Row>(id);
    }

private:
    std::optional<ConfigTables> tables;
};

}  // namespace Model
