#pragma once

namespace Model {

// Registers the behaviours of this folder for templates.
void RegisterViewClasses();

}  // namespace Model
