/*
 * Reads and writes JSON for the templates in the header. The reader parses the whole text at once
 * and then walks the resulting tree: steps holds one iterator per level, pushed on entering a
 * value and popped on leaving it, and also yields the place named in an error. The writer builds
 * its text directly, and two flags and a depth tell it when a comma or a new line is due.
 */
#include "engine/data/Json.h"

#include <charconv>
#include <cmath>
#include <nlohmann/json.hpp>
#include <vector>

#include "engine/core/Log.h"

namespace halvard {

using nlohmann::json;

struct JsonReader::State {
    json document;
    std::vector<json::const_iterator> steps;  // from the document down to the present value
    std::string error;

    // Depth 0 is the document and depth n the value that steps[n - 1] points to, so at(i) is the
    // parent of steps[i].
    const json& at(size_t depth) const { return depth == 0 ? document : *steps[depth - 1]; }
    const json& value() const { return at(steps.size()); }

    bool first(const json& list) {
        if (list.empty()) return false;
        steps.push_back(list.begin());
        return true;
    }

    // Gives a path such as "quests[2].name".
    std::string place() const {
        std::string text;
        for (size_t depth = 0; depth < steps.size(); ++depth) {
            const json& parent = at(depth);
            if (parent.is_object())
                text += (text.empty() ? "" : ".") + steps[depth].key();
            else
                text += "[" + std::to_string(steps[depth] - parent.begin()) + "]";
        }
        return text;
    }
};

// Counts brackets outside quotes in one pass and stops at level 201. A backslash skips the
// character after it, so an escaped quote does not end a string.
bool nestsTooDeeply(std::string_view text) {
    constexpr int deepest = 200;
    int depth = 0;
    bool isQuoted = false;
    for (size_t i = 0; i < text.size() && depth <= deepest; ++i) {
        const char c = text[i];
        if (c == '\\')
            ++i;
        else if (c == '"')
            isQuoted = !isQuoted;
        else if (!isQuoted)
            depth += (c == '[' || c == '{') - (c == ']' || c == '}');
    }
    return depth > deepest;
}

JsonReader::JsonReader(std::string_view text) : state_(std::make_unique<State>()) {
    // On failure the document stays null, which readJson() skips, so no second error about a wrong
    // kind arises.
    try {
        if (nestsTooDeeply(text))
            fail("it is nested too deeply");
        else
            state_->document = json::parse(text);
    } catch (const json::parse_error& error) {
        state_->error = "not JSON at character " + std::to_string(error.byte);
    } catch (const json::exception&) {
        state_->error = "a number is too large";
    }
}
JsonReader::~JsonReader() = default;

bool JsonReader::enter(std::string_view name) {
    const json& object = state_->value();
    if (!object.is_object()) {
        fail("an object is expected");
        return false;
    }
    auto member = object.find(name);
    if (member == object.end()) return false;
    state_->steps.push_back(member);
    return true;
}

void JsonReader::leave() {
    state_->steps.pop_back();
}

bool JsonReader::firstItem() {
    const json& list = state_->value();
    if (list.is_array()) return state_->first(list);
    fail("a list is expected");
    return false;
}

bool JsonReader::firstMember() {
    const json& object = state_->value();
    if (object.is_object()) return state_->first(object);
    fail("an object is expected");
    return false;
}

bool JsonReader::next() {
    auto& steps = state_->steps;
    // The parent's end tells when the items are used up. The step is then dropped here, so a
    // finished loop needs no leave() of its own.
    if (++steps.back() != state_->at(steps.size() - 1).end()) return true;
    leave();
    return false;
}

std::string_view JsonReader::memberName() const {
    return state_->steps.back().key();
}

bool JsonReader::isNull() const {
    return state_->value().is_null();
}
bool JsonReader::isText() const {
    return state_->value().is_string();
}
bool JsonReader::isInteger() const {
    return state_->value().is_number_integer();
}
bool JsonReader::isList() const {
    return state_->value().is_array();
}
size_t JsonReader::count() const {
    return state_->value().size();
}

bool JsonReader::boolean() {
    const json& value = state_->value();
    if (value.is_boolean()) return value.get<bool>();
    fail("true or false is expected");
    return false;
}

double JsonReader::number() {
    const json& value = state_->value();
    if (value.is_number()) return value.get<double>();
    fail("a number is expected");
    return 0;
}

uint64_t JsonReader::integer(int64_t least, uint64_t most) {
    const json& value = state_->value();
    // The parser stores whole numbers from 0 up as unsigned and negative ones as signed, so each
    // is held against one limit. For int8_t, 200 exceeds 127 and fails, while -5 comes back as
    // 2^64 - 5 and turns into -5 again in the caller's cast. 1.0 does not count as whole.
    if (value.is_number_unsigned()) {
        if (auto number = value.get<uint64_t>(); number <= most) return number;
    } else if (value.is_number_integer()) {
        if (auto number = value.get<int64_t>(); number >= least) return uint64_t(number);
    }
    fail(value.is_number_integer() ? "the number is out of range" : "a whole number is expected");
    return 0;
}

std::string JsonReader::text() {
    const json& value = state_->value();
    if (value.is_string()) return value.get<std::string>();
    fail("a text is expected");
    return {};
}

void JsonReader::fail(std::string_view reason) {
    if (!state_->error.empty()) return;
    state_->error = state_->place();
    state_->error.append(state_->error.empty() ? "" : ": ").append(reason);
}
const std::string& JsonReader::error() const {
    return state_->error;
}

void reportUnreadable(std::string_view source, std::string_view reason) {
    logError("cannot read " + std::string(source) + ": " + std::string(reason));
}

namespace {

std::string quoted(std::string_view text) {
    // Bytes that are not UTF-8 are replaced; by default dump() would throw on them.
    return json(text).dump(-1, ' ', false, json::error_handler_t::replace);
}

// The shortest text that reads back to the same number, and always as one with a fraction.
template <class T>
std::string fractionText(T value) {
    // JSON has no infinity or NaN; a null leaves the field's default when read.
    if (!std::isfinite(value)) return "null";
    char digits[32];
    std::string text(digits, std::to_chars(digits, std::end(digits), value).ptr);
    // 5 becomes "5.0", while 0.5 and 1e+20 stay as they are.
    return text.find_first_of(".e") == text.npos ? text + ".0" : text;
}

}  // namespace

void JsonWriter::startLine() {
    if (indented_) text_.append(1, '\n').append(size_t(depth_) * 2, ' ');
}

void JsonWriter::startValue() {
    // A value after its name continues the line, and the outermost value has nothing before it;
    // the others need a separator unless they come first.
    if (!named_ && depth_ > 0) {
        if (!first_) text_ += ',';
        startLine();
    }
    named_ = first_ = false;
}

void JsonWriter::append(std::string_view value) {
    startValue();
    text_ += value;
}

void JsonWriter::begin(char bracket) {
    startValue();
    text_ += bracket;
    first_ = true;
    ++depth_;
}

void JsonWriter::end(char bracket) {
    --depth_;
    // The depth drops first, so that the bracket lines up with the line that opened it; an empty
    // pair stays together as {} or [].
    if (!first_) startLine();
    text_ += bracket;
    first_ = false;
}

void JsonWriter::name(std::string_view name) {
    append(quoted(name) + (indented_ ? ": " : ":"));
    // append() clears the flag, so it is set after that call.
    named_ = true;
}

void JsonWriter::value(float value) {
    append(fractionText(value));
}
void JsonWriter::value(double value) {
    append(fractionText(value));
}
void JsonWriter::value(std::string_view text) {
    append(quoted(text));
}

}  // namespace halvard
