#pragma once

namespace Model {

// Makes the behaviours of this folder known to templates, by the names of the classes.
void RegisterUiBehaviours();

}  // namespace Model
