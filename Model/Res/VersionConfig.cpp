#include "Model/Res/VersionConfig.h"

#include <charconv>

#include "Engine/Core/Format.h"
#include "Engine/Device/Device.h"
#include "Model/Config/GlobalConfigComponent.h"

namespace Model {

int VersionHelper::GetVersionIntFromStr(std::string_view versionCode) {
    if (versionCode.empty()) return 0;
    int parts[3];
    const char* at = versionCode.data();
    const char* const end = at + versionCode.size();
    for (int& part : parts) {
        const auto [next, error] = std::from_chars(at, end, part);
        const bool last = &part == &parts[2];
        if (error != std::errc{} || part < 0 || part > 999'999 ||
            (last ? next != end : next == end || *next != '.')) {
            throw std::runtime_error(Engine::Format("\"{0}\" is no version", versionCode));
        }
        at = next + 1;
    }
    return parts[0] * 100 + parts[1] * 10 + parts[2];
}

std::string VersionHelper::GetVersionStr(int version) {
    return Engine::Format("{0}.{1}.{2}", version / 100, version % 100 / 10, version % 10);
}

void VersionHelper::GotoShop() {
    Engine::OpenWebPage(GlobalConfigComponent::Instance().GlobalProto().GetUrl() + "install.html");
}

}  // namespace Model
