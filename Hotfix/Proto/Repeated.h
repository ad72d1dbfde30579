#pragma once

namespace google::protobuf {
template <typename Element>
class RepeatedPtrField;
}

namespace Hotfix {

// A repeated field of nested messages, for headers that don't include the message classes.
template <class Record>
using Repeated = google::protobuf::RepeatedPtrField<Record>;

}  // namespace Hotfix
