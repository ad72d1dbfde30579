/*
 * Registers enabled lights and surroundings in two global lists, which they leave when disabled,
 * so that lookups see just the running ones. The lists hold plain pointers and own nothing.
 */
#include "Engine/Render/Light.h"

namespace Engine {
namespace {

std::vector<Light*> lights;
std::vector<Surroundings*> surroundings;

}  // namespace

const Light* Light::For(std::uint32_t layers) {
    // With layers = 8, bit 3 alone is set: an object on layer 3 gives 8 >> 3 & 1 = 1 and matches.
    const auto found = std::ranges::find_if(
        lights, [&](const Light* light) { return layers >> light->Owner().Layer() & 1; });
    return found == lights.end() ? nullptr : *found;
}

void Light::Describe(Fields& fields) { fields("color", color); }
void Light::OnEnabled() { lights.push_back(this); }
void Light::OnDisabled() { std::erase(lights, this); }

Surroundings& Surroundings::Current() {
    static Surroundings defaults;
    // The one enabled last wins.
    return surroundings.empty() ? defaults : *surroundings.back();
}

void Surroundings::Describe(Fields& fields) {
    fields("ambient", ambient)("fog", fog)("fogColor", fogColor)("fogFrom", fogFrom)("fogTo", fogTo)("roll",
                                                                                                     roll);
}
void Surroundings::OnEnabled() { surroundings.push_back(this); }
void Surroundings::OnDisabled() { std::erase(surroundings, this); }

}  // namespace Engine
