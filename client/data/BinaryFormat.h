/*
 * Gives the byte values that tell records, member kinds and number types apart in the stream, and
 * links the number types to their sizes and to the columns of a sheet. The reader casts stream
 * bytes straight to these enums, so values without a name here can turn up and have to be handled
 * where they are used.
 */
#pragma once

// Numbers and names of the MS-NRBF format, shared by the reader and the writer of binary sheets.

#include <cstdint>
#include <string_view>

#include "client/data/Sheet.h"
#include "client/data/SheetError.h"

namespace halvard::nrbf {

enum class Record : uint8_t {
    Header = 0,
    ClassWithId = 1,
    SystemClassWithTypes = 4,
    ClassWithTypes = 5,
    Text = 6,
    Array = 7,
    TypedPrimitive = 8,
    Reference = 9,
    Null = 10,
    End = 11,
    Library = 12,
    Nulls256 = 13,
    Nulls = 14,
    PrimitiveArray = 15,
    ObjectArray = 16,
    TextArray = 17,
};

// In the stream some kinds are followed by details: the two primitive ones by a Primitive,
// SystemClass by a name, Class by a name and the number of a library.
enum class Kind : uint8_t {
    Primitive = 0,
    Text = 1,
    Object = 2,
    SystemClass = 3,
    Class = 4,
    ObjectArray = 5,
    TextArray = 6,
    PrimitiveArray = 7,
};

// 0 is left free, so that Primitive{} can mean "no number". Types that no column uses, such as
// Date, are needed to skip members that have them.
enum class Primitive : uint8_t {
    Bool = 1,
    UInt8 = 2,
    Double = 6,
    Int16 = 7,
    Int32 = 8,
    Int64 = 9,
    Int8 = 10,
    Float = 11,
    Duration = 12,
    Date = 13,
    UInt16 = 14,
    UInt32 = 15,
    UInt64 = 16,
};

// How a column of numbers is stored; nothing (0) for texts and lists, which are objects.
constexpr Primitive primitiveOf(CellType type) {
    switch (type) {
        case CellType::UInt8:
            return Primitive::UInt8;
        case CellType::Int16:
            return Primitive::Int16;
        case CellType::Int32:
            return Primitive::Int32;
        case CellType::UInt32:
            return Primitive::UInt32;
        case CellType::Int64:
            return Primitive::Int64;
        case CellType::UInt64:
            return Primitive::UInt64;
        case CellType::Float:
            return Primitive::Float;
        case CellType::Text:
        case CellType::List:
            break;
    }
    return {};
}

inline size_t sizeOf(Primitive type) {
    switch (type) {
        case Primitive::Bool:
        case Primitive::UInt8:
        case Primitive::Int8:
            return 1;
        case Primitive::Int16:
        case Primitive::UInt16:
            return 2;
        case Primitive::Int32:
        case Primitive::UInt32:
        case Primitive::Float:
            return 4;
        case Primitive::Double:
        case Primitive::Int64:
        case Primitive::UInt64:
        case Primitive::Duration:
        case Primitive::Date:
            return 8;
    }
    // A byte read as Primitive may match none of the cases, and Primitive{} ends here too.
    throw SheetError("unknown kind of number");
}

// In a stream the type of the elements follows this name in brackets.
constexpr std::string_view kList = "System.Collections.Generic.List`1";

}  // namespace halvard::nrbf
