#pragma once

#include "Model/Config/ConfigTables.h"
#include "Model/Config/HostRows.h"
#include "Model/Core/HostLayer.h"

namespace Model {

// The tables that the host itself reads: effects and sounds. They are opened on first use, which must be
// after the content update.
class ProtoConfigComponent : public Component, public Singleton<ProtoConfigComponent> {
public:
    void Awake();
    // Returns null if there is no such row.
    template <class Row>
    const Row* Get(int id) {
        return tables->Get<Row>(id);
    }

private:
    std::optional<ConfigTables> tables;
};

}  // namespace Model
