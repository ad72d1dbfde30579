#pragma once

namespace Model {

// Lets scenes name the behaviours of the host's cameras.
void RegisterViewClasses();

}  // namespace Model
