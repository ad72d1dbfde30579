#pragma once

namespace google::protobuf {
template <typename Element>
class RepeatedPtrField;
}

namespace Hotfix {

// A list of records as messages carry it, for headers that needn't know the messages.
template <class Record>
using Repeated = google::protobuf::RepeatedPtrField<Record>;

}  // namespace Hotfix
