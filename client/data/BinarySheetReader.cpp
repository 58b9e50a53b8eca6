/*
 * Turns the byte stream of a binary sheet into a SheetContent, in two passes over the same bytes.
 * The constructor skips through the stream once, noting where numbered objects start and how each
 * class lays out its members. Then read() goes to the root list, checks its row class and fills in
 * the rows cell by cell, following references by means of the noted places. All steps share the
 * position at_, which the take functions move forward, and damage is reported by throwing
 * SheetError.
 */
#include <algorithm>
#include <cstring>
#include <string>
#include <unordered_map>
#include <vector>

#include "client/data/BinaryFormat.h"
#include "client/data/BinarySheet.h"
#include "client/data/Des.h"
#include "client/data/SheetContent.h"
#include "engine/data/Base64.h"

namespace halvard {
namespace {

using namespace nrbf;

constexpr int kMaxDepth = 32;
// Objects may be referred to any number of times: a small stream must not ask for endless memory.
constexpr size_t kMaxGrowth = 64;

struct Member {
    std::string_view name;  // without the underscore that some begin with
    Primitive type{};       // none for objects
    const Column* column = nullptr;
};

struct Class {
    std::string_view name;
    std::vector<Member> members = {};
    bool matched = false;
};

class SheetReader {
public:
    SheetReader(const SheetLayout& layout, std::string_view stream)
        : layout_(layout), stream_(stream), budget_(stream.size() * kMaxGrowth) {
        findObjects();
    }

    std::shared_ptr<SheetContent> read();

private:
    struct List {
        size_t items = 0;  // place of the array; 0 for none
        uint32_t size = 0;
    };

    // All of these read what stands here in the stream and move behind it.
    std::string_view take(size_t size) {
        // Compares with what is left, as at_ + size could overflow for a huge size.
        if (size > stream_.size() - at_) throw SheetError("it ends too early");
        at_ += size;
        return stream_.substr(at_ - size, size);
    }
    template <class Value>
    Value take() {
        // The value may stand at any address, so it is copied, not cast. The stream is
        // little-endian, and the machine must be too.
        Value value;
        std::memcpy(&value, take(sizeof value).data(), sizeof value);
        return value;
    }
    Record takeRecord();
    uint32_t takeCount();
    std::string_view takeText();
    Class& takeClass();
    uint32_t takeArray();
    template <class Visit>
    void eachMember(Visit visit);
    template <class Visit>
    void eachElement(uint32_t count, Visit visit);
    void skipObject();
    void skip(const Member& member);

    template <class Read>
    auto readObject(Read read) -> decltype(read());
    std::string_view readText();
    List readList();
    JsonCustomData readCell();
    void readRow(uint32_t at);

    void findObjects();
    void remember(int32_t id, size_t place);
    size_t placeOf(int32_t id) const;
    template <class Read>
    auto readAt(size_t place, Read read);
    template <class Visit>
    void eachItem(List list, Visit visit);
    void matchColumns(Class& row);
    std::string_view keep(std::string_view text);
    void spend(size_t size);

    const SheetLayout& layout_;
    std::string_view stream_;
    size_t at_ = 0;
    // What rows and kept texts may still take, in bytes; a stream of 1,000 bytes starts with
    // 64,000.
    size_t budget_;
    int depth_ = 0;
    size_t textSize_ = 0;
    int32_t root_ = 0;
    std::vector<uint32_t> places_;  // of the objects, by id
    std::unordered_map<int32_t, Class> classes_;
    std::shared_ptr<SheetContent> content_;
    std::string joined_;
};

// "Table+Row" out of "System.Collections.Generic.List`1[[Table+Row, Library, Version=1.0.0.0]]"; the library
// and a namespace before the table may be left out.
std::string_view elementClass(std::string_view listClass) {
    if (!listClass.starts_with(kList)) return {};
    listClass.remove_prefix(std::min(listClass.find_first_not_of('[', kList.size()), listClass.size()));
    // Cut at the comma first, as the dots of a version behind it would mislead the search for the
    // last dot.
    listClass = listClass.substr(0, listClass.find_first_of(",]"));
    return listClass.substr(listClass.rfind('.') + 1);
}

// The name of a library may stand before any record; rows are matched without it.
Record SheetReader::takeRecord() {
    for (;;) {
        const auto record = take<Record>();
        // Only the record's own byte has been taken, so callers that need the whole record step
        // back by one.
        if (record != Record::Library) return record;
        take<int32_t>();
        takeText();
    }
}

uint32_t SheetReader::takeCount() {
    const auto count = take<int32_t>();
    if (count < 0) throw SheetError("negative count");
    return uint32_t(count);
}

std::string_view SheetReader::takeText() {
    uint32_t size = 0;
    // Seven bits per byte, lowest first, with the top bit set while more follow: 0xAC 0x02 gives
    // 0x2C + (2 << 7) = 300. A 32-bit length needs five bytes at most.
    for (int shift = 0; shift < 35; shift += 7) {
        const auto byte = take<uint8_t>();
        size |= uint32_t(byte & 0x7f) << shift;
        if (byte < 0x80) return take(size);
    }
    throw SheetError("endless length of a text");
}

void SheetReader::remember(int32_t id, size_t place) {
    if (id <= 0) return;  // objects inside others, which nothing refers to
    // Keeps a huge number from blowing up places_. Each object takes more than a byte, so numbers
    // counted up from 1 stay within the stream's size.
    if (size_t(id) > stream_.size()) throw SheetError("object number out of range");
    if (places_.size() <= size_t(id)) places_.resize(size_t(id) + 1);
    places_[size_t(id)] = uint32_t(place);
}

size_t SheetReader::placeOf(int32_t id) const {
    if (id <= 0 || size_t(id) >= places_.size() || !places_[size_t(id)])
        throw SheetError("reference to a missing object");
    return places_[size_t(id)];
}

// The class of the object here; its members follow.
Class& SheetReader::takeClass() {
    const size_t place = at_;
    const auto record = take<Record>();
    const auto id = take<int32_t>();
    remember(id, place);
    if (record == Record::ClassWithId) {
        auto known = classes_.find(take<int32_t>());
        if (known == classes_.end()) throw SheetError("object of an unknown class");
        return known->second;
    }
    if (record != Record::ClassWithTypes && record != Record::SystemClassWithTypes)
        throw SheetError("not the expected object");

    Class type{takeText()};
    // A count that is too high ends with take() throwing, since each name uses up at least one
    // byte.
    for (uint32_t left = takeCount(); left > 0; --left) {
        std::string_view name = takeText();
        if (name.starts_with('_')) name.remove_prefix(1);
        type.members.push_back({name});
    }
    // The kinds stand together, one byte per member, and the details that some need follow in the
    // same order. Only the type of a number is kept; the rest is read to get past it.
    const std::string_view kinds = take(type.members.size());
    for (size_t i = 0; i < kinds.size(); ++i) switch (Kind(kinds[i])) {
            case Kind::Primitive:
                type.members[i].type = take<Primitive>();
                break;
            case Kind::PrimitiveArray:
                take<Primitive>();
                break;
            case Kind::SystemClass:
                takeText();
                break;
            case Kind::Class:
                takeText();
                take<int32_t>();
                break;
            default:
                break;
        }
    if (record == Record::ClassWithTypes) take<int32_t>();  // its library
    // The second pass meets the same description again; the first Class then stays, with its
    // matched columns. References to it hold while others are added, since unordered_map does not
    // move its elements.
    return classes_.try_emplace(id, std::move(type)).first->second;
}

// The number of elements of the array here; they follow. Arrays of numbers count as empty.
uint32_t SheetReader::takeArray() {
    const size_t place = at_;
    const auto record = take<Record>();
    remember(take<int32_t>(), place);
    if (record == Record::ObjectArray || record == Record::TextArray) return takeCount();
    if (record == Record::PrimitiveArray) {
        const uint32_t count = takeCount();
        take(count * sizeOf(take<Primitive>()));
        // The numbers are already behind at_, so no elements are left for eachElement to read.
        return 0;
    }
    if (record != Record::Array) throw SheetError("no array where one should be");
    if (take<uint8_t>() != 0 || take<int32_t>() != 1) throw SheetError("array with several dimensions");
    const uint32_t count = takeCount();
    const auto kind = take<Kind>();
    if (kind == Kind::Primitive) throw SheetError("unexpected array of numbers");
    if (kind == Kind::PrimitiveArray) take<Primitive>();
    if (kind == Kind::SystemClass || kind == Kind::Class) takeText();
    if (kind == Kind::Class) take<int32_t>();
    return count;
}

// Calls visit(member) for each member of the object here; it must read or skip the value.
template <class Visit>
void SheetReader::eachMember(Visit visit) {
    for (const Member& member : takeClass().members) visit(member);
}

// Calls visit() for each element but nulls, with its index; it must read or skip it.
template <class Visit>
void SheetReader::eachElement(uint32_t count, Visit visit) {
    // A run of nulls is one record: an object, a run of 3 and another object are visited with
    // indexes 0 and 4. A run may go past count, which just ends the loop. Both terms are below
    // 2^31, so the sum does not wrap.
    for (uint32_t i = 0; i < count;) switch (takeRecord()) {
            case Record::Null:
                ++i;
                break;
            case Record::Nulls256:
                i += take<uint8_t>();
                break;
            case Record::Nulls:
                i += takeCount();
                break;
            default:
                --at_;
                visit(i++);
        }
}

void SheetReader::skip(const Member& member) {
    if (member.type == Primitive{})
        skipObject();
    else
        take(sizeOf(member.type));
}

void SheetReader::skipObject() {
    if (++depth_ > kMaxDepth) throw SheetError("objects too deep inside each other");
    const Record record = takeRecord();
    // Taken after takeRecord, which may have passed the name of a library in front of the record.
    const size_t place = at_ - 1;
    switch (record) {
        case Record::ClassWithId:
        case Record::ClassWithTypes:
        case Record::SystemClassWithTypes:
            // takeClass and takeArray read the record's byte themselves and note the object's
            // place. Nested objects come back to skipObject, so their places are noted too.
            at_ = place;
            eachMember([&](const Member& member) { skip(member); });
            break;
        case Record::Array:
        case Record::ObjectArray:
        case Record::TextArray:
        case Record::PrimitiveArray:
            at_ = place;
            eachElement(takeArray(), [&](uint32_t) { skipObject(); });
            break;
        case Record::Text:
            remember(take<int32_t>(), place);
            textSize_ += takeText().size();
            break;
        case Record::TypedPrimitive:
            take(sizeOf(take<Primitive>()));
            break;
        case Record::Reference:
            take<int32_t>();
            break;
        case Record::Null:
            break;
        default:
            throw SheetError("unknown kind of record");
    }
    --depth_;
}

// Objects may stand after their first use, so all are found before any is read.
void SheetReader::findObjects() {
    if (take<Record>() != Record::Header) throw SheetError("no header");
    root_ = take<int32_t>();
    take(3 * sizeof(int32_t));
    // skipObject starts at the record's byte, hence the step back. What stands behind the End
    // record is ignored.
    for (; takeRecord() != Record::End; skipObject()) --at_;
}

template <class Read>
auto SheetReader::readAt(size_t place, Read read) {
    // Afterwards at_ is back where the caller goes on, such as just behind a reference. An
    // exception leaves it at the other place, but also ends the whole reading.
    const size_t next = std::exchange(at_, place);
    auto result = read();
    at_ = next;
    return result;
}

// What read() makes of the object that stands here or is referred to; nothing for a null.
template <class Read>
auto SheetReader::readObject(Read read) -> decltype(read()) {
    switch (takeRecord()) {
        case Record::Null:
            return {};
        case Record::Reference:
            return readAt(placeOf(take<int32_t>()), read);
        default:
            --at_;
            return read();
    }
}

std::string_view SheetReader::readText() {
    return readObject([&] {
        if (take<Record>() != Record::Text) throw SheetError("no text where one should be");
        take<int32_t>();
        return takeText();
    });
}

SheetReader::List SheetReader::readList() {
    return readObject([&] {
        List list;
        eachMember([&](const Member& member) {
            if (member.name == "items") {
                // Only the place is noted, because the size may come after the array among the
                // members; eachItem goes there once both are known.
                const Record record = takeRecord();
                if (record == Record::Reference)
                    list.items = placeOf(take<int32_t>());
                else if (record != Record::Null)
                    throw SheetError("list without an array of its own");
            } else if (member.name == "size" && member.type == Primitive::Int32) {
                list.size = takeCount();
            } else {
                skip(member);
            }
        });
        return list;
    });
}

template <class Visit>
void SheetReader::eachItem(List list, Visit visit) {
    if (list.size == 0) return;
    if (!list.items) throw SheetError("list without its elements");
    readAt(list.items, [&] {
        // The array may be longer than the list, which can have spare room: with 4 elements and a
        // size of 3, only the first 3 are read.
        if (list.size > takeArray()) throw SheetError("list longer than its elements");
        eachElement(list.size, visit);
        return 0;
    });
}

JsonCustomData SheetReader::readCell() {
    // A cell is an object whose member "list" is the real list. A null cell counts as an empty
    // list.
    const List list = readObject([&] {
        List found;
        eachMember([&](const Member& member) {
            if (member.name == "list")
                found = readList();
            else
                skip(member);
        });
        return found;
    });
    joined_.clear();
    // The index of the element being written, which equals the commas so far. For "a", null, "b",
    // null the text grows from "a" to "a,,b", and the last moveTo makes it "a,,b,".
    uint32_t commas = 0;
    auto moveTo = [&](uint32_t index) {  // a null keeps its place, as an empty element
        // Checked before appending: a run of nulls takes a few bytes in the stream but could ask
        // for some two billion commas.
        if (joined_.size() + (index - commas) > budget_) throw SheetError("its lists are too long");
        joined_.append(index - commas, ',');
        commas = index;
    };
    eachItem(list, [&](uint32_t index) {
        moveTo(index);
        const std::string_view element = readText();
        // The comma separates elements in the joined text, so such an element could not be told
        // from two.
        if (element.find(',') != element.npos) throw SheetError("an element of a list holds a comma");
        joined_ += element;
    });
    if (list.size > 0) moveTo(list.size - 1);
    // The size goes along, since an empty list and one with a single empty element both give an
    // empty text.
    return {keep(joined_), list.size};
}

void SheetReader::matchColumns(Class& row) {
    // Each column must find its member, while members without a column stay unmatched and readRow
    // skips them. Texts and lists both have no primitive type, so one in place of the other is
    // noticed only when the cell is read.
    for (const Column& column : layout_.columns) {
        auto member = std::ranges::find(row.members, column.field(), &Member::name);
        if (member == row.members.end() || member->type != primitiveOf(column.type))
            throw SheetError("no fitting column " + std::string(column.key));
        member->column = &column;
    }
    row.matched = true;
}

void SheetReader::readRow(uint32_t at) {
    Class& row = takeClass();
    if (!row.matched) matchColumns(row);
    // Values stand in the order of the members, which need not be that of the columns. Numbers are
    // copied as raw bytes, as matchColumns has made sure that member and column have the same
    // type.
    for (const Member& member : row.members) {
        if (!member.column)
            skip(member);
        else if (member.column->type == CellType::Text)
            content_->set(at, *member.column, keep(readText()));
        else if (member.column->type == CellType::List)
            content_->set(at, *member.column, readCell());
        else
            std::ranges::copy(take(sizeOf(member.type)),
                              reinterpret_cast<char*>(content_->cell(at, *member.column)));
    }
}

std::shared_ptr<SheetContent> SheetReader::read() {
    at_ = placeOf(root_);
    // Looks at the class name and comes back, so that readList can start at the same object.
    const std::string_view rowClass = readAt(at_, [&] { return elementClass(takeClass().name); });
    if (rowClass != layout_.rowClass)
        throw SheetError("it holds rows of another class: " + std::string(rowClass));

    const List rows = readList();
    // Charged before the memory is asked for, so a false size throws instead of causing a huge
    // allocation.
    spend(size_t(rows.size) * layout_.rowSize);
    content_ = std::make_shared<SheetContent>(layout_, rows.size, textSize_);
    uint32_t at = 0;
    // Null rows are not visited and do not raise at, so the check below refuses a list that holds
    // them. A row that is referred to twice is read twice.
    eachItem(rows, [&](uint32_t) {
        readObject([&] {
            readRow(at++);
            return 0;
        });
    });
    if (at != rows.size) throw SheetError("some of its rows are missing");
    return content_;
}

std::string_view SheetReader::keep(std::string_view text) {
    // A text that many rows refer to is charged each time it is kept.
    spend(text.size());
    return content_->keep(text);
}

void SheetReader::spend(size_t size) {
    if (size > budget_) throw SheetError("its rows take too much memory");
    budget_ -= size;
}

}  // namespace

// The try covers the constructor as well, so errors of both passes get the sheet's name in front.
std::shared_ptr<SheetContent> readBinarySheet(const SheetLayout& layout, std::string_view stream) try {
    return SheetReader(layout, stream).read();
} catch (const SheetError& error) {
    throw SheetError(std::string(layout.name) + ": " + error.what());
}

std::shared_ptr<SheetContent> readSheetAsset(const SheetLayout& layout, std::string text) {
    auto stream = tableCipher().Decrypt(std::move(text));
    // The deciphered text is Base64 in turn. If either step fails, stream is empty and the one
    // error below covers both.
    if (stream) stream = decodeBase64(std::move(*stream));
    if (!stream) throw SheetError(std::string(layout.name) + ": damaged, or enciphered with another key");
    return readBinarySheet(layout, *stream);
}

}  // namespace halvard
