/*
 * Serializes a sheet as a .NET binary stream that holds a list of row objects, and can wrap that
 * stream in Base64 and a cipher. The writer goes through the content once: header and library, the
 * list, its array with the rows inside, then the string arrays that list cells have only referred
 * to, and an end mark. Objects, strings and arrays take their ids from one counter. A class is
 * described in full with its first object, and later objects point back to that one.
 */
#include <string>
#include <vector>

#include "client/data/BinaryFormat.h"
#include "client/data/BinarySheet.h"
#include "client/data/Des.h"
#include "client/data/SheetContent.h"
#include "engine/data/Base64.h"
#include "engine/text/Format.h"

namespace halvard {
namespace {

using namespace nrbf;

constexpr int32_t kLibraryId = 1;
const std::string kLibrary = "halvard, Version=0.0.0.0, Culture=neutral, PublicKeyToken=null";
const std::string kTextList = std::string(kList) + "[[System.String]]";

struct MemberForm {
    std::string name;
    Kind kind;
    Primitive type = {};         // of numbers
    std::string className = {};  // of objects
};

// The members stand in the order in which their values are written, since the stream matches
// values to names by position alone.
struct ClassForm {
    std::string name;
    std::vector<MemberForm> members;
    int32_t id = 0;  // that of its first object, which describes the class
};

ClassForm listClass(std::string name, MemberForm items) {
    return {std::move(name),
            {std::move(items),
             {"_size", Kind::Primitive, Primitive::Int32, {}},
             {"_version", Kind::Primitive, Primitive::Int32, {}}}};
}

// Lists the fields in column order, which putValue must follow. A number column gets a leading
// underscore unless it is the first column or a Float: a later integer column Grade becomes
// _Grade, a Float column Rate stays Rate.
ClassForm rowClass(const SheetLayout& layout) {
    ClassForm row{std::string(layout.rowClass), {}};
    for (const Column& column : layout.columns) {
        const std::string name(column.field());
        const Primitive type = primitiveOf(column.type);
        if (column.type == CellType::Text)
            row.members.push_back({name, Kind::Text});
        else if (column.type == CellType::List)
            row.members.push_back({name, Kind::Class, {}, "JsonCustomData"});
        else if (column.type == CellType::Float || &column == &layout.columns[0])
            row.members.push_back({name, Kind::Primitive, type});
        else
            row.members.push_back({'_' + name, Kind::Primitive, type});
    }
    return row;
}

// Good for one write() only, because the ids, the classes already described and the waiting cells
// are not reset and the output is moved out.
class SheetWriter {
public:
    explicit SheetWriter(const SheetContent& content)
        : content_(content),
          rowName_(content.layout().rowClass),
          rows_(listClass(formatText("{0}[[{1}, {2}]]", kList, rowName_, kLibrary),
                          {"_items", Kind::Class, {}, rowName_ + "[]"})),
          row_(rowClass(content.layout())) {}

    std::string write();

private:
    // Copies the bytes as they lie in memory, so the argument's type sets the width of the field,
    // which is why callers cast. It relies on a little-endian machine, as the format is
    // little-endian.
    template <class Value>
    void put(Value value) {
        out_.append(reinterpret_cast<const char*>(&value), sizeof value);
    }
    void putText(std::string_view text);
    void putTextObject(std::string_view text);
    void beginObject(ClassForm& type);               // the values of its members follow
    int32_t putList(ClassForm& type, int32_t size);  // the number of the array that must follow later
    void putValue(uint32_t at, const Column& column);

    const SheetContent& content_;
    // Must stay declared before rows_, whose initializer reads it.
    std::string rowName_;
    ClassForm rows_, row_;
    ClassForm cell_{"JsonCustomData", {{"list", Kind::SystemClass, {}, kTextList}}};
    ClassForm texts_ = listClass(kTextList, {"_items", Kind::TextArray});
    std::vector<std::pair<int32_t, JsonCustomData>> cells_;  // whose elements are still to be written
    // Starts at the library's id, so the first object, the list of rows, gets 2, the root id that
    // the header announces.
    int32_t lastId_ = kLibraryId;
    std::string out_;
};

// The length in bytes goes first, seven bits at a time from the lowest, with the high bit set
// while more follow: 300 becomes AC 02.
void SheetWriter::putText(std::string_view text) {
    size_t size = text.size();
    for (; size >= 0x80; size >>= 7) put(uint8_t(size | 0x80));
    put(uint8_t(size));
    out_ += text;
}

void SheetWriter::putTextObject(std::string_view text) {
    put(Record::Text);
    put(++lastId_);
    putText(text);
}

void SheetWriter::beginObject(ClassForm& type) {
    const int32_t id = ++lastId_;
    // An id other than 0 means that the class is already in the stream, so naming its first object
    // is enough.
    if (type.id) {
        put(Record::ClassWithId);
        put(id);
        put(type.id);
        return;
    }
    type.id = id;
    const bool system = type.name.starts_with("System.");
    put(system ? Record::SystemClassWithTypes : Record::ClassWithTypes);
    put(id);
    putText(type.name);
    put(int32_t(type.members.size()));
    // The format wants all names, then all kinds, then the extra type data, so these loops cannot
    // be merged. Text and TextArray members have no extra data.
    for (const MemberForm& member : type.members) putText(member.name);
    for (const MemberForm& member : type.members) put(member.kind);
    for (const MemberForm& member : type.members) {
        if (member.kind == Kind::Primitive) put(member.type);
        if (member.kind == Kind::SystemClass || member.kind == Kind::Class) putText(member.className);
        if (member.kind == Kind::Class) put(kLibraryId);
    }
    if (!system) put(kLibraryId);
}

// Writes the values in the member order of listClass: _items as a reference, _size, then 0 for
// _version. The array's id is reserved here, and the caller must write an array under it.
int32_t SheetWriter::putList(ClassForm& type, int32_t size) {
    beginObject(type);
    put(Record::Reference);
    put(++lastId_);
    const int32_t items = lastId_;
    put(size);
    put(int32_t(0));
    return items;
}

void SheetWriter::putValue(uint32_t at, const Column& column) {
    if (column.type == CellType::Text) {
        putTextObject(content_.get<std::string_view>(at, column));
    } else if (column.type == CellType::List) {
        const auto cell = content_.get<JsonCustomData>(at, column);
        beginObject(cell_);
        // The list is the cell's only member, so it follows the cell directly. Its array has to
        // wait, because the next bytes belong to the row's remaining columns.
        cells_.emplace_back(putList(texts_, cell.Count()), cell);
    } else {
        out_.append(reinterpret_cast<const char*>(content_.cell(at, column)),
                    sizeOf(primitiveOf(column.type)));
    }
}

std::string SheetWriter::write() {
    const auto size = int32_t(content_.size());
    put(Record::Header);
    put(kLibraryId + 1);  // the list of rows
    put(int32_t(-1));
    put(int32_t(1));
    put(int32_t(0));
    put(Record::Library);
    put(kLibraryId);
    putText(kLibrary);

    // The list takes id 2 and its array 3, so the first row is 4, and a text in its first column
    // would be 5.
    const int32_t items = putList(rows_, size);
    put(Record::Array);
    put(items);
    put(uint8_t(0));
    put(int32_t(1));
    put(size);
    put(Kind::Class);
    putText(row_.name);
    put(kLibraryId);
    for (uint32_t at = 0; at < content_.size(); ++at) {
        beginObject(row_);
        for (const Column& column : content_.layout().columns) putValue(at, column);
    }

    // An empty list gets its array too, with length 0, so that the reference in the row has a
    // target.
    for (const auto& [id, cell] : cells_) {
        put(Record::TextArray);
        put(id);
        put(cell.Count());
        for (std::string_view element : cell) putTextObject(element);
    }
    put(Record::End);
    return std::move(out_);
}

}  // namespace

std::string writeBinarySheet(const SheetContent& content) {
    return SheetWriter(content).write();
}

// The cipher is given Base64 text, not the raw stream, so a reader has to decrypt first and decode
// afterwards.
std::string writeSheetAsset(const SheetContent& content) {
    return tableCipher().Encrypt(encodeBase64(writeBinarySheet(content)));
}

}  // namespace halvard
