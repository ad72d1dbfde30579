#pragma once

#include "Model/Core/HostLayer.h"
#include "Model/Core/JsonHelper.h"

namespace Model {

// Where the servers of a build are.
struct GlobalProto {
    std::string buildType;  // "Release" or "Debug"; also the build's folder on the content server
    std::string cdnUrl;     // the content server
    std::string iosAccountUrl, androidAccountUrl;
    std::string storeUrl;                                    // the page where players get a newer application
    std::string guestPassword;                               // of every guest at the account server
    std::string biAppId, biAppKey;                           // of the publisher's analytics
    std::string supportApiKey, supportDomain, supportAppId;  // of the customer support
    // Signs players in at the customer support; without it they stay strangers there. Leave it out of what
    // players get: every copy would carry it, and whoever reads it can sign in there as anybody.
    std::string supportSecret;
    using json =
        JsonFields<&GlobalProto::buildType, &GlobalProto::cdnUrl, &GlobalProto::iosAccountUrl,
                   &GlobalProto::androidAccountUrl, &GlobalProto::storeUrl, &GlobalProto::guestPassword,
                   &GlobalProto::biAppId, &GlobalProto::biAppKey, &GlobalProto::supportApiKey,
                   &GlobalProto::supportDomain, &GlobalProto::supportAppId, &GlobalProto::supportSecret>;

    static constexpr std::string_view PLATFORM = "Android/";
    std::string GetUrl() const;             // the build's folder on the content server
    std::string GetVersionCodeUrl() const;  // what tells the newest version
    std::string GetResUrl() const;          // the folder of the version that the update has chosen
};

// Chooses the build's servers from the application's own records.
class GlobalConfigComponent : public Component, public Singleton<GlobalConfigComponent> {
public:
    void Awake();
    // Throws where the application came without a record for this kind of build.
    const Model::GlobalProto& GlobalProto() const;

private:
    std::optional<Model::GlobalProto> globalProto;
};

}  // namespace Model
