#pragma once

#include "Model/Core/HostLayer.h"
#include "Model/Core/JsonHelper.h"

namespace Model {

// The addresses and keys of a build's services.
struct GlobalProto {
    std::string buildType;  // "Release" or "Debug"; also the build's folder on the content server
    std::string cdnUrl;     // the content server
    std::string iosAccountUrl, androidAccountUrl;
    std::string storeUrl;                                    // where players download newer applications
    std::string guestPassword;                               // of all guest accounts
    std::string biAppId, biAppKey;                           // of the publisher's analytics
    std::string supportApiKey, supportDomain, supportAppId;  // of the customer support
    // Authenticates players at the customer support; without it, they are anonymous there. Don't ship it:
    // anybody who extracts it from the application can sign in there as any player.
    std::string supportSecret;
    using json =
        JsonFields<&GlobalProto::buildType, &GlobalProto::cdnUrl, &GlobalProto::iosAccountUrl,
                   &GlobalProto::androidAccountUrl, &GlobalProto::storeUrl, &GlobalProto::guestPassword,
                   &GlobalProto::biAppId, &GlobalProto::biAppKey, &GlobalProto::supportApiKey,
                   &GlobalProto::supportDomain, &GlobalProto::supportAppId, &GlobalProto::supportSecret>;

    static constexpr std::string_view PLATFORM = "Android/";
    std::string GetUrl() const;             // the build's folder on the content server
    std::string GetVersionCodeUrl() const;  // the file with the newest version's number
    std::string GetResUrl() const;          // the folder of the version that the update has chosen
};

// Reads the record for this kind of build from the built-in resources.
class GlobalConfigComponent : public Component, public Singleton<GlobalConfigComponent> {
public:
    void Awake();
    // Throws std::runtime_error if the application has no record for this kind of build.
    const Model::GlobalProto& GlobalProto() const;

private:
    std::optional<Model::GlobalProto> globalProto;
};

}  // namespace Model
