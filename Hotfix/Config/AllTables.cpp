#include "Hotfix/Config/AllTables.h"

#include "Hotfix/Config/Rows/AllRows.h"

namespace Hotfix {

const std::vector<Model::DataConfig>& AllTables() {
    static const auto tables = []<class... Row>(std::tuple<Row...>*) {
        return std::vector{Model::TableOf<Row>()...};
    }(static_cast<AllRows*>(nullptr));
    return tables;
}

}  // namespace Hotfix
