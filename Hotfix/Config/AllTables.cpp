/*
 * Builds the list of row types from the AllRows tuple on the first call, then returns that same
 * list.
 */
#include "Hotfix/Config/AllTables.h"

#include "Hotfix/Config/Rows/AllRows.h"

namespace Hotfix {

const std::vector<Model::RowType>& AllTables() {
    // The null pointer only carries the tuple's type, from which Row is deduced; it is never read.
    static const auto tables = []<class... Row>(std::tuple<Row...>*) {
        std::vector<Model::RowType> types;
        for (const auto make : {&Model::RowTypeOf<Row>...}) types.push_back(make());
        return types;
    }(static_cast<AllRows*>(nullptr));
    return tables;
}

}  // namespace Hotfix
