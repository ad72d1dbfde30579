#include <cstdlib>

#include "Model/Res/PathHelper.h"
#include "Model/Res/VersionConfig.h"

// A content server's list of files: invalid ones must be rejected, and no name may lead out of the folder.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    const std::string text(reinterpret_cast<const char*>(data), size);
    try {
        const auto config = Model::JsonHelper::FromJson<Model::VersionConfig>(text);
        Model::VersionHelper::GetVersionIntFromStr(config.Version);
        for (const auto& file : config.FileInfoDict.Values()) {
            const auto path = Model::PathHelper::In("/updates", file.File).lexically_normal();
            if (!path.native().starts_with("/updates/")) std::abort();
        }
        const std::string written = Model::JsonHelper::ToJson(config);
        if (Model::JsonHelper::ToJson(Model::JsonHelper::FromJson<Model::VersionConfig>(written)) != written)
            std::abort();
    } catch (const std::exception&) {
    }
    return 0;
}
