#pragma once

#include "Model/Core/HostLayer.h"
#include "Model/Sdk/VendorLibraries.h"

namespace Model {

// The customer support: its FAQ pages and chat.
class HelpshiftSDKComponent : public Component {
public:
    void Awake();
    void Start();
    // Parameters: "userId", "userName", "email" and "authToken". All are optional.
    static void Login(const EventParams& loginParams);
    static void Logout();
    static void ShowFAQs();
    static void ShowFAQs(const JsonObject& configMap);
};

class HelpshiftSDKStartSystem : public StartSystem<HelpshiftSDKComponent> {
    void Start(HelpshiftSDKComponent& self) override { self.Start(); }
};

}  // namespace Model
