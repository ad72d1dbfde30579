#pragma once

#include "Engine/Scene/Fields.h"

namespace Engine {

// On the root of every window template: names the canvas for the window.
class CanvasConfig : public Behaviour {
public:
    static constexpr std::string_view TopCanvas = "TopCanvas";
    static constexpr std::string_view MiddleCanvas = "MiddleCanvas";
    static constexpr std::string_view BottomCanvas = "BottomCanvas";

    std::string CanvasName;
    std::string UIMode;

    void Describe(Fields& fields) override { fields("CanvasName", CanvasName)("UIMode", UIMode); }
};

}  // namespace Engine
