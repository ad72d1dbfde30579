#pragma once

#include "Engine/Scene/Behaviour.h"
#include "Model/Core/JsonHelper.h"

namespace Model {

struct DataModel {
    int level = 0;
    std::string str;
    using json = JsonFields<&DataModel::level, &DataModel::str>;
};

// Encrypted data of single levels, from the application's resources (AESEncryptHelper).
class DataManager : public Engine::Behaviour {
public:
    // Returns null if the level has no data, or if its JSON is invalid, which is logged. Throws
    // std::runtime_error if the key is wrong.
    const DataModel* GetDataByLevel(int level);

    void OnStart() override;

private:
    static constexpr std::string_view resourcesPath01 = "File/FileData";
    std::map<int, DataModel> allDataDic;  // cached
};

}  // namespace Model
