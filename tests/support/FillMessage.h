/*
 * Fills a protobuf message of whatever type through reflection. The descriptor lists the fields,
 * each gets a value made from the given ones and its own field number, and records inside are
 * filled by the same function in turn.
 */
#pragma once

// Fills messages of the official protobuf runtime, which tests and benchmarks compare ours with.

#include <google/protobuf/message.h>

#include <cstdint>
#include <string>

namespace halvard {

struct FillValues {
    uint64_t number;  // cut to the width of each field
    double real;
    std::string text;
    // Holds at every depth, so lists within lists multiply: 3 gives 3 records with 3 entries each,
    // 9 in all.
    int listSize;
};

// Sets every field of the message and of all records in it. Numbers are lowered by the number of their field,
// so that neighbours differ; enumerations get their last declared value.
inline void fillMessage(google::protobuf::Message& message, const FillValues& values) {
    using google::protobuf::FieldDescriptor;
    const auto& reflection = *message.GetReflection();
    // In a oneof, each field that is set clears the one before, so the last one remains.
    for (int i = 0; i < message.GetDescriptor()->field_count(); ++i) {
        const FieldDescriptor* field = message.GetDescriptor()->field(i);
        // Wraps around below zero. The largest uint64_t in field 3 becomes 0xFFFFFFFFFFFFFFFC, of
        // which a 32-bit field keeps 0xFFFFFFFC.
        const uint64_t number = values.number - field->number();
        const double real = values.real - field->number();
        // Lists are added to and not cleared first, so filling a message twice doubles them. A
        // size of 0 leaves them as they are.
        for (int item = 0; item < (field->is_repeated() ? values.listSize : 1); ++item) {
            // Takes the two reflection methods for a type, one for lists and one for single
            // fields, so that each case below needs just one line.
            auto set = [&](auto add, auto set, const auto& value) {
                field->is_repeated() ? (reflection.*add)(&message, field, value)
                                     : (reflection.*set)(&message, field, value);
            };
            using R = google::protobuf::Reflection;
            switch (field->cpp_type()) {
                case FieldDescriptor::CPPTYPE_UINT32:
                    set(&R::AddUInt32, &R::SetUInt32, uint32_t(number));
                    break;
                case FieldDescriptor::CPPTYPE_INT32:
                    set(&R::AddInt32, &R::SetInt32, int32_t(number));
                    break;
                case FieldDescriptor::CPPTYPE_UINT64:
                    set(&R::AddUInt64, &R::SetUInt64, number);
                    break;
                case FieldDescriptor::CPPTYPE_INT64:
                    set(&R::AddInt64, &R::SetInt64, int64_t(number));
                    break;
                case FieldDescriptor::CPPTYPE_BOOL:
                    set(&R::AddBool, &R::SetBool, true);
                    break;
                case FieldDescriptor::CPPTYPE_FLOAT:
                    set(&R::AddFloat, &R::SetFloat, float(real));
                    break;
                case FieldDescriptor::CPPTYPE_DOUBLE:
                    set(&R::AddDouble, &R::SetDouble, real);
                    break;
                case FieldDescriptor::CPPTYPE_STRING:
                    set(&R::AddString, &R::SetString, values.text);
                    break;
                case FieldDescriptor::CPPTYPE_ENUM:
                    set(&R::AddEnum, &R::SetEnum,
                        field->enum_type()->value(field->enum_type()->value_count() - 1));
                    break;
                case FieldDescriptor::CPPTYPE_MESSAGE:
                    // Nothing limits the depth, so a type must not contain itself through single
                    // fields.
                    fillMessage(field->is_repeated() ? *reflection.AddMessage(&message, field)
                                                     : *reflection.MutableMessage(&message, field),
                                values);
            }
        }
    }
}

}  // namespace halvard
