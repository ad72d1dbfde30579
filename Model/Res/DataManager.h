#pragma once

#include "Engine/Scene/Behaviour.h"
#include "Model/Core/JsonHelper.h"

namespace Model {

struct DataModel {
    int level = 0;
    std::string str;
    using json = JsonFields<&DataModel::level, &DataModel::str>;
};

// Records of single levels that come with the application, enciphered (AESEncryptHelper).
class DataManager : public Engine::Behaviour {
public:
    // None for a level without a record; where that is damaged, the log says so. Throws where the key doesn't
    // fit.
    const DataModel* GetDataByLevel(int level);

    void OnStart() override;

private:
    static constexpr std::string_view resourcesPath01 = "File/FileData";
    std::map<int, DataModel> allDataDic;  // those that were read
};

}  // namespace Model
