/*
 * Creates the tables with ConfigHelper::GetBytes; Get dereferences that optional, so Awake must
 * run first.
 */
#include "Model/Config/ProtoConfigComponent.h"

#include "Model/Config/ConfigHelper.h"

namespace Model {

void ProtoConfigComponent::Awake() { tables.emplace(&ConfigHelper::GetBytes); }

}  // namespace Model
