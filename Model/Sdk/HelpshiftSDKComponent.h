#pragma once

#include "Model/Core/HostLayer.h"
#include "Model/Sdk/VendorLibraries.h"

namespace Model {

// The customer support: its pages of answers, and the talk with its people.
class HelpshiftSDKComponent : public Component {
public:
    void Awake();
    void Start();
    // With "userId", "userName", "email" and "authToken", as far as they are known.
    static void Login(const EventParams& loginParams);
    static void Logout();
    static void ShowFAQs();
    static void ShowFAQs(const JsonObject& configMap);
};

class HelpshiftSDKStartSystem : public StartSystem<HelpshiftSDKComponent> {
    void Start(HelpshiftSDKComponent& self) override { self.Start(); }
};

}  // namespace Model
