#pragma once

#include "Engine/Scene/Behaviour.h"
#include "Model/Sdk/VendorLibraries.h"

// Convert analytics events to what each of the three services expects.
namespace Model {

// Events of Facebook and Firebase are dropped until their library is initialized. On devices without
// libraries, all events are recorded.
class FacebookAnalyticsImpl : public Engine::Behaviour {
public:
    static void LogEvent(const std::string& eventName, const EventParams& customParams);
    void OnCreated() override;
    void OnPause(bool paused) override;

private:
    static void Activate();
    inline static bool isReady = false;  // the library stays initialized when the client restarts
};

class FirebaseAnalyticsImpl : public Engine::Behaviour {
public:
    static void LogEvent(const std::string& eventName, const EventParams& customParams);
    void OnCreated() override;

private:
    inline static bool isReady = false;
};

// The publisher's own analytics.
class BISDKImpl : public Engine::Behaviour {
public:
    inline static std::string appId;
    inline static std::string DeviceInfo;  // JSON of a sdk_device_proto; empty until the service has answered

    static void LogEvent(const std::string& eventName, EventParams customParams);
    void OnCreated() override;
    void OnStart() override;
};

}  // namespace Model
