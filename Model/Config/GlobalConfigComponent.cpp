/*
 * Picks the built-in record whose type matches the running build, and joins its content address,
 * build folder, platform and version into download addresses.
 */
#include "Model/Config/GlobalConfigComponent.h"

#include "Engine/Core/Format.h"
#include "Model/Config/ConfigHelper.h"
#include "Model/Core/Define.h"
#include "Model/Res/VersionConfig.h"

namespace Model {

// With cdnUrl "cdn" and buildType "Release" this gives "cdn/Release/". The other two addresses
// rely on its trailing slash, since their patterns add none after it.
std::string GlobalProto::GetUrl() const { return Engine::Format("{0}/{1}/", cdnUrl, buildType); }

std::string GlobalProto::GetVersionCodeUrl() const {
    return Engine::Format("{0}{1}{2}", GetUrl(), PLATFORM, VersionHelper::VERSION_CODE_FILE);
}

std::string GlobalProto::GetResUrl() const {
    return Engine::Format("{0}{1}{2}/", GetUrl(), PLATFORM, VersionHelper::Version);
}

void GlobalConfigComponent::Awake() {
    const std::string_view wanted = Define::IsDebug() ? "Debug" : "Release";
    for (auto& record : ConfigHelper::GetRecords<Model::GlobalProto>("GlobalProto")) {
        // If several records match, the last one wins; if none does, the optional stays empty and
        // GlobalProto() throws.
        if (record.buildType == wanted) globalProto = std::move(record);
    }
}

const GlobalProto& GlobalConfigComponent::GlobalProto() const {
    if (!globalProto) throw std::runtime_error("GlobalProto.txt has no record for this kind of build");
    return *globalProto;
}

}  // namespace Model
