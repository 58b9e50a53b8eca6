/*
 * Keeps typed values in memory and mirrors them in a JSON file. The constructor reads the file;
 * after that the getters and setters touch only the map, and each real change notes its key.
 * save() writes the noted keys before it returns, while poll() hands copies of the state to a
 * background write and collects the result at a later call. Both go through State::write(), which
 * merges the noted keys into what the file holds by then. Keys of a failed write are noted again.
 */
#include "engine/services/Preferences.h"

#include <cmath>
#include <filesystem>
#include <future>
#include <map>
#include <set>
#include <utility>
#include <variant>

#include "engine/core/Log.h"
#include "engine/data/Json.h"
#include "engine/platform/Files.h"
#include "engine/platform/Folders.h"

namespace halvard {
namespace {

using Value = std::variant<int32_t, float, std::string>;
using Values = std::map<std::string, Value, std::less<>>;
using Keys = std::set<std::string, std::less<>>;

// Nothing, with the reason, for any other text than textOf() makes.
std::optional<Values> parse(std::string_view text, std::string* reason = nullptr) {
    // Members are filled in as they come, but the caller gets all of them or none: after an error
    // the values read so far are dropped. If a key occurs twice, the later value replaces the
    // earlier one.
    JsonReader in(text);
    Values values;
    for (bool more = in.firstMember(); more; more = in.next()) {
        if (in.isNull()) continue;  // a float that was not a number
        Value& value = values[std::string(in.memberName())];
        if (in.isText())
            value = in.text();
        else if (in.isInteger())
            value = int32_t(in.integer(INT32_MIN, INT32_MAX));
        else
            value = float(in.number());
    }
    if (in.error().empty()) return values;
    if (reason) *reason = in.error();
    return std::nullopt;
}

std::string textOf(const Values& values) {
    JsonWriter out;
    out.beginObject();
    for (const auto& [key, value] : values) {
        out.name(key);
        std::visit([&](const auto& held) { writeJson(out, held); }, value);
    }
    out.endObject();
    return out.take();
}

void setAside(const std::string& file) {
    std::string kept;
    int number = 1;
    // Takes the first free number, so earlier broken files are kept: with ".broken-1" present the
    // next one becomes ".broken-2".
    do kept = file + ".broken-" + std::to_string(number++);
    while (std::filesystem::exists(kept));
    std::error_code error;
    std::filesystem::rename(file, kept, error);
    logMessage(error ? "cannot rename it: " + error.message() : "kept as " + kept);
}

}  // namespace

struct Preferences::State {
    std::string file;
    Values values;
    // A key in changed that is missing from values stands for a removal. The keys in beingWritten
    // belong to the background write until its result is known.
    Keys changed, beingWritten;
    // Lets the first poll() write without waiting for a second to pass.
    double lastWrite = -INFINITY;
    std::future<bool> writing;

    void read();

    template <class T>
    std::optional<T> get(std::string_view key) const {
        // Kinds are not converted: an int32_t asked for as a float counts as missing.
        auto found = values.find(key);
        if (found == values.end() || !std::holds_alternative<T>(found->second)) return std::nullopt;
        return std::get<T>(found->second);
    }

    void set(std::string_view key, Value value) {
        // A new key starts out as the integer 0, so added has to be checked as well: otherwise
        // setting a new key to 0 would look like no change and never reach the file.
        auto [place, added] = values.try_emplace(std::string(key));
        if (!added && place->second == value) return;
        place->second = std::move(value);
        changed.emplace(key);
    }

    // Waits for its end; what it could not write is due again.
    void finishWriting() {
        // get() blocks until the write has ended and leaves the future invalid, so each result is
        // collected once.
        if (writing.valid() && !writing.get()) changed.merge(beingWritten);
    }

    // Other clients may use the same file, so only what has changed here is replaced in it.
    static bool write(const std::string& file, Values values, const Keys& changed) {
        // Works on copies only, since it may run beside the main thread. Example: the file holds a
        // and b, and here a was removed and c set. Then a is erased, extract() finds nothing to
        // put back for it, c is inserted and b stays as the file has it.
        auto stored = parse(readFile(file).value_or(""));
        if (!stored) return writeFile(file, textOf(values));
        for (const std::string& key : changed) {
            stored->erase(key);
            if (auto value = values.extract(key)) stored->insert(std::move(value));
        }
        return writeFile(file, textOf(*stored));
    }
};

void Preferences::State::read() {
    std::error_code error;
    // No file is the normal first start, so nothing is reported.
    if (!std::filesystem::exists(file, error)) return;
    const std::optional<std::string> text = readFile(file);
    std::string reason = "the file cannot be opened";
    if (auto stored = text ? parse(*text, &reason) : std::nullopt) {
        values = std::move(*stored);
        return;
    }
    reportUnreadable(file, reason);
    setAside(file);
}

Preferences::Preferences(std::string file) : state_(std::make_unique<State>()) {
    state_->file = std::move(file);
    state_->read();
}
// Defined here because State is incomplete in the header. Destroying the future waits for a
// running write, but no new one is started: changes that should last need a save() before.
Preferences::~Preferences() = default;

int32_t Preferences::getInt(std::string_view key, int32_t fallback) const {
    return state_->get<int32_t>(key).value_or(fallback);
}
float Preferences::getFloat(std::string_view key, float fallback) const {
    return state_->get<float>(key).value_or(fallback);
}
std::string Preferences::getText(std::string_view key, std::string_view fallback) const {
    return state_->get<std::string>(key).value_or(std::string(fallback));
}

void Preferences::setInt(std::string_view key, int32_t value) {
    state_->set(key, value);
}
void Preferences::setFloat(std::string_view key, float value) {
    state_->set(key, value);
}
void Preferences::setText(std::string_view key, std::string_view value) {
    state_->set(key, std::string(value));
}

bool Preferences::has(std::string_view key) const {
    return state_->values.contains(key);
}

void Preferences::remove(std::string_view key) {
    auto found = state_->values.find(key);
    if (found == state_->values.end()) return;
    state_->values.erase(found);
    state_->changed.emplace(key);
}

void Preferences::clear() {
    // The keys must be noted one by one, since only noted keys are erased from the file. Keys that
    // another client has added there since the start remain.
    for (const auto& [key, value] : std::exchange(state_->values, {})) state_->changed.insert(key);
}

void Preferences::save() {
    // Must come first: two writes to the same file may not overlap, and keys that the background
    // write failed on have to join this one.
    state_->finishWriting();
    Keys& changed = state_->changed;
    if (!changed.empty() && State::write(state_->file, state_->values, changed)) changed.clear();
}

void Preferences::poll(double now) {
    State& s = *state_;
    using namespace std::chrono_literals;
    // Asks without blocking, so a slow disk does not hold up the caller.
    if (s.writing.valid() && s.writing.wait_for(0s) != std::future_status::ready) return;
    s.finishWriting();
    // The distance is taken without its sign, so a clock that jumps back from 500 to 20 does not
    // stop the writing for 480 seconds.
    if (s.changed.empty() || std::abs(now - s.lastWrite) < 1) return;
    // Set before the outcome is known, so a failing write is also tried at most once a second.
    s.lastWrite = now;
    // This may raise an error, and then nothing is being written.
    s.writing = std::async(std::launch::async, State::write, s.file, s.values, s.changed);
    s.beingWritten = std::exchange(s.changed, {});
}

Preferences& preferences() {
    static Preferences instance(dataFolder() + "/preferences.json");
    return instance;
}

}  // namespace halvard
