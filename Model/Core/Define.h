#pragma once

#include <string_view>

namespace Model {

// Build options. They don't change while the application runs.
struct Define {
    static constexpr bool IsAsync = true;  // content comes from bundles
    static constexpr std::string_view Platform = "android";
    static bool IsEditorMode();
    static bool IsDevelopmentBuild();
    static bool IsDebug() { return IsEditorMode() || IsDevelopmentBuild(); }
};

}  // namespace Model
