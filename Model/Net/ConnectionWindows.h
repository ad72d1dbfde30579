#pragma once

#include "Model/Core/HostLayer.h"

namespace Model {

// Counts the reasons for which the client waits for a server: while there is one, the turning sign is shown.
class ConnectingHelper {
public:
    inline static int ConnectingCount = 0;
};

class ConnectingBegin_Event : public AEvent<> {
public:
    void Run() override;
};
class ConnectingEnd_Event : public AEvent<> {
public:
    void Run() override;
};
class ShowReconnectEvent : public AEvent<std::function<void()>> {
public:
    void Run(std::function<void()> choice) override;
};

// The turning sign.
class UIConnectingComponent : public Component {
public:
    void Awake();
};

// Says that the line is lost. Its button closes the window and then does what it was given.
class UIReconnectComponent : public Component {
public:
    void Awake();
    std::function<void()> Cb;
};

}  // namespace Model
