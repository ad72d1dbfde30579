#pragma once

namespace Model {

// Lets templates name the behaviours of this folder.
void RegisterUiClasses();

}  // namespace Model
