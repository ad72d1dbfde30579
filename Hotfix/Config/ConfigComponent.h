#pragma once

#include "Model/Config/ConfigComponent.h"

namespace Hotfix {

// Finds rows of the game's tables: `ConfigComponent::Get<role_proto>(tid)`. Rows are valid until the client
// restarts.
class ConfigComponent {
public:
    // Returns null if there is no such row.
    template <class Row>
    static const Row* Get(int id) {
        return Tables().Get<Row>(id);
    }
    template <class Row>
    static const Row* Get(std::string_view id) {
        return Tables().Get<Row>(id);
    }
    // For ids from the server or other tables. If there is no such row, logs it and returns an empty one.
    template <class Row, class Key>
    static const Row& GetOrEmpty(const Key& id) {
        return Tables().GetOrEmpty<Row>(id);
    }
    // Returns all rows in the order of the table.
    template <class Row>
    static const std::vector<const Row*>& GetAll() {
        return Tables().GetAll<Row>();
    }
    static Model::ConfigTables& Tables() { return Model::ConfigComponent::Instance().Tables(); }
};

}  // namespace Hotfix
