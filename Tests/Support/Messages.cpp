/*
 * Creates a message of a given type and fills it through protobuf's reflection, so it needs no
 * code for single message types. Filler walks through the fields, and one counter runs through
 * nested messages too, which keeps the numbers and texts distinct. The opcode is put in last.
 */
#include "Tests/Support/Messages.h"

#include <google/protobuf/message.h>

namespace {

using google::protobuf::FieldDescriptor;

class Filler {
public:
    void Fill(google::protobuf::Message& message) {
        const google::protobuf::Descriptor& type = *message.GetDescriptor();
        for (int i = 0; i < type.field_count(); ++i) {
            for (int entry = 0; entry < (type.field(i)->is_repeated() ? 3 : 1); ++entry)
                Set(message, *type.field(i));
        }
    }

private:
    void Set(google::protobuf::Message& message, const FieldDescriptor& field) {
        const google::protobuf::Reflection& fields = *message.GetReflection();
        const bool list = field.is_repeated();
        // Counts for each entry: an int32 field gets 1, and a list of int32 after it gets -2, -3
        // and -4.
        ++value;
        switch (field.cpp_type()) {
            case FieldDescriptor::CPPTYPE_INT32:
                return list ? fields.AddInt32(&message, &field, -value)
                            : fields.SetInt32(&message, &field, value);
            case FieldDescriptor::CPPTYPE_INT64: {
                // Needs more than 32 bits: 5 becomes -1099511627771, while its lower half alone
                // would read 5.
                const int64_t large = value - (int64_t{1} << 40);
                return list ? fields.AddInt64(&message, &field, large)
                            : fields.SetInt64(&message, &field, large);
            }
            case FieldDescriptor::CPPTYPE_BOOL:
                return fields.SetBool(&message, &field, true);
            case FieldDescriptor::CPPTYPE_STRING: {
                const std::string text = "文 " + std::to_string(value);
                return list ? fields.AddString(&message, &field, text)
                            : fields.SetString(&message, &field, text);
            }
            case FieldDescriptor::CPPTYPE_MESSAGE:
                // Fills the nested message completely, so a type must not contain itself.
                return Fill(list ? *fields.AddMessage(&message, &field)
                                 : *fields.MutableMessage(&message, &field));
            default:
                throw std::logic_error("unsupported type of field " + field.full_name());
        }
    }

    int value = 0;
};

}  // namespace

std::unique_ptr<google::protobuf::Message> FilledMessage(const google::protobuf::Descriptor& type) {
    // The factory keeps the prototype; the object from New belongs to the caller.
    std::unique_ptr<google::protobuf::Message> message(
        google::protobuf::MessageFactory::generated_factory()->GetPrototype(&type)->New());
    Filler().Fill(*message);
    if (const uint16_t opcode = Hotfix::OpcodeOf(type)) {
        // Comes after Fill, which has put a counted number into `name`. An opcode of 0 leaves that
        // number there.
        message->GetReflection()->SetInt32(message.get(), type.FindFieldByName("name"), opcode);
    }
    return message;
}
