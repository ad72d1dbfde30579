#pragma once

#include <memory>

#include "Hotfix/Net/OpcodeRegistry.h"

// A message with every field set, lists with three entries, no two values alike; its opcode in `name`.
std::unique_ptr<google::protobuf::Message> FilledMessage(const google::protobuf::Descriptor& type);
