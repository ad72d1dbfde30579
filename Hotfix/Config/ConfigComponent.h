#pragma once

#include "Model/Config/ConfigComponent.h"

namespace Hotfix {

// Where every feature reads its rows: `ConfigComponent::Get<role_proto>(tid)`. Rows stay until the client
// restarts.
class ConfigComponent {
public:
    // Null when there is no such row.
    template <class Row>
    static const Row* Get(int id) {
        return Tables().Get<Row>(id);
    }
    template <class Row>
    static const Row* Get(std::string_view id) {
        return Tables().Get<Row>(id);
    }
    // For ids that a server or another table names: an empty row when there is none, and a line in the log.
    template <class Row, class Key>
    static const Row& GetOrEmpty(const Key& id) {
        return Tables().GetOrEmpty<Row>(id);
    }
    // In the table's order.
    template <class Row>
    static const std::vector<const Row*>& GetAll() {
        return Tables().GetAll<Row>();
    }
    static Model::ConfigTables& Tables() { return Model::ConfigComponent::Instance().Tables(); }
};

}  // namespace Hotfix
