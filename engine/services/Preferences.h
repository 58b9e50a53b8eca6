#pragma once

// Values that outlive the run, by key.

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace halvard {

class Preferences {
public:
    // A file that cannot be read is kept under another name, and the store starts empty.
    explicit Preferences(std::string file);
    ~Preferences();

    // The fallback for a missing key and for a value of another kind.
    int32_t getInt(std::string_view key, int32_t fallback = 0) const;
    float getFloat(std::string_view key, float fallback = 0) const;
    std::string getText(std::string_view key, std::string_view fallback = "") const;

    void setInt(std::string_view key, int32_t value);  // also for unsigned ones, which come back unchanged
    void setFloat(std::string_view key, float value);
    void setText(std::string_view key, std::string_view value);

    bool has(std::string_view key) const;
    void remove(std::string_view key);
    void clear();

    // All changes are on disk when it returns; a failure is logged.
    void save();
    // Writes changes in the background, at most once a second. `now` is any clock in seconds.
    void poll(double now);

private:
    struct State;
    std::unique_ptr<State> state_;
};

// The client's own, in its data folder.
Preferences& preferences();

}  // namespace halvard
