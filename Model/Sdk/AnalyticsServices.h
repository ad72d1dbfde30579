#pragma once

#include "Engine/Scene/Behaviour.h"
#include "Model/Sdk/VendorLibraries.h"

// How each of the three services wants its events.
namespace Model {

// The two platforms' services miss what happens before their library has started. Where there are no
// libraries, everything is recorded.
class FacebookAnalyticsImpl : public Engine::Behaviour {
public:
    static void LogEvent(const std::string& eventName, const EventParams& customParams);
    void OnCreated() override;
    void OnPause(bool paused) override;

private:
    static void Activate();
    inline static bool isReady = false;  // the library, which outlives restarts
};

class FirebaseAnalyticsImpl : public Engine::Behaviour {
public:
    static void LogEvent(const std::string& eventName, const EventParams& customParams);
    void OnCreated() override;

private:
    inline static bool isReady = false;
};

// The publisher's own.
class BISDKImpl : public Engine::Behaviour {
public:
    inline static std::string appId;
    inline static std::string DeviceInfo;  // JSON of a sdk_device_proto; empty until the service has answered

    static void LogEvent(const std::string& eventName, EventParams customParams);
    void OnCreated() override;
    void OnStart() override;
};

}  // namespace Model
