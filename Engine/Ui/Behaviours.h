#pragma once

namespace Engine {

// Makes everything in this folder known to templates, by the names of the classes.
void RegisterUiBehaviours();

}  // namespace Engine
