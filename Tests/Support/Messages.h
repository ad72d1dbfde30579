#pragma once

#include <memory>

#include "Hotfix/Net/OpcodeRegistry.h"

// Returns a message with every field set: lists have three entries, all values differ, `name` is the opcode.
std::unique_ptr<google::protobuf::Message> FilledMessage(const google::protobuf::Descriptor& type);
