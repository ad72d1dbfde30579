/*
 * Declares the handlers through which game logic reaches analytics and customer support. The types
 * given to AEvent are the parameters of Run, so changing them also affects the code that raises
 * the event.
 */
#pragma once

#include "Model/Core/HostLayer.h"
#include "Model/Sdk/VendorLibraries.h"

// The game logic uses the services by raising these events. Without SDKComponent, they do nothing.
namespace Model {

// Takes the parameters by value, because Run moves them on to the collector.
class DataGatherEvent : public AEvent<std::string, EventParams> {
public:
    void Run(std::string eventName, EventParams eventParams) override;
};

class DataGatherAddCommonParamsEvent : public AEvent<EventParams> {
public:
    void Run(EventParams commonParams) override;
};

// Takes the step alone: Run adds the event id and raises the general data event.
class LoginStepEvent : public AEvent<std::string> {
public:
    void Run(std::string step) override;
};

class HelpshiftSDKEvent_login : public AEvent<EventParams> {
public:
    void Run(EventParams loginParams) override;
};

class HelpshiftSDKEvent_logout : public AEvent<> {
public:
    void Run() override;
};

class HelpshiftSDKEvent_show_faqs : public AEvent<> {
public:
    void Run() override;
};

// Differs from the event above in that the caller's options are handed to ShowFAQs.
class HelpshiftSDKEvent_show_faqs_byconfig : public AEvent<JsonObject> {
public:
    void Run(JsonObject configMap) override;
};

}  // namespace Model
