/*
 * Reads one encrypted JSON text per level from the application's resources, decrypts and parses it
 * at the first request, and answers later requests from a map.
 */
#include "Model/Res/DataManager.h"

#include "Engine/Assets/Bundle.h"
#include "Engine/Assets/TextAsset.h"
#include "Engine/Core/Format.h"
#include "Model/Core/Log.h"
#include "Model/Res/AESEncryptHelper.h"

namespace Model {

const DataModel* DataManager::GetDataByLevel(int level) {
    if (const auto read = allDataDic.find(level); read != allDataDic.end()) return &read->second;
    const auto* text =
        Engine::Bundle::Find<Engine::TextAsset>(Engine::Format("{0}/level{1}", resourcesPath01, level));
    if (!text) return nullptr;
    const std::string json = AESEncryptHelper::Init().Decipher(text->Text());
    try {
        // Entries of a std::map don't move when others are added, so the returned pointer stays
        // valid as long as this object keeps its map. Failures aren't cached: the next call tries
        // again.
        return &allDataDic.emplace(level, JsonHelper::FromJson<DataModel>(json)).first->second;
    } catch (const std::exception& e) {
        Log::Error(Engine::Format("Json数据解析错误 : level /level{0}: {1}", level, e.what()));
        return nullptr;
    }
}

void DataManager::OnStart() {
    if (const DataModel* data = GetDataByLevel(1))
        Log::Info(Engine::Format("{0}  {1}", data->level, data->str));
}

}  // namespace Model
