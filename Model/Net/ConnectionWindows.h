#pragma once

#include "Model/Core/HostLayer.h"

namespace Model {

// Counts pending waits for a server. While there are any, a spinner is shown.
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

// The spinner.
class UIConnectingComponent : public Component {
public:
    void Awake();
};

// Tells the player that the connection is lost. Its button closes the window, then calls `Cb`.
class UIReconnectComponent : public Component {
public:
    void Awake();
    std::function<void()> Cb;
};

}  // namespace Model
