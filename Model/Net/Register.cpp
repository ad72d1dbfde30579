#include "Model/Core/Register.h"
#include "Model/Net/WebRequestAsync.h"

namespace Model {

void RegisterNet(Registry& registry) { registry.Add<WebRequestUpdateSystem>(); }

}  // namespace Model
