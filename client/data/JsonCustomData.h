#pragma once

// A cell of a table that holds a short list. Its texts belong to the sheet, so a copy costs nothing.

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace halvard {

class JsonCustomData {
public:
    class Iterator {
    public:
        std::string_view operator*() const { return rest_.substr(0, rest_.find(',')); }
        Iterator& operator++() {
            rest_.remove_prefix(rest_.find(',') + 1);
            return --left_, *this;
        }
        bool operator==(const Iterator& other) const { return left_ == other.left_; }

    private:
        friend JsonCustomData;
        Iterator(std::string_view rest, uint32_t left) : rest_(rest), left_(left) {}

        std::string_view rest_;
        uint32_t left_;
    };

    JsonCustomData() = default;
    // The elements joined by commas, none of which is part of an element.
    JsonCustomData(std::string_view joined, uint32_t count) : joined_(joined), count_(count) {}

    int32_t Count() const { return int32_t(count_); }

    // The elements as they stand in the sheet.
    Iterator begin() const { return {joined_, count_}; }
    Iterator end() const { return {{}, 0}; }

    // All elements as numbers, 0 for one that is none; empty unless the cell is valid.
    std::vector<uint32_t> ids() const;
    // The same, but empty too if an element is no number.
    std::vector<uint32_t> strictIds() const;

    // The element without its tabs, line ends, "/t" and "/n". Throws std::out_of_range outside the list.
    std::string operator[](int32_t index) const;
    // The first element equal to the text, without its tabs and line ends; empty if there is none.
    std::string GetField(std::string_view text) const;
    // The element as a number; 0 if it is none. Throws std::out_of_range outside the list.
    uint32_t GetUint(int32_t index) const;

    // False for an empty list and for the single element 0, which sheets write for "nothing".
    bool IsVaild() const;

    std::string_view ToString() const { return joined_; }

private:
    std::string_view element(int32_t index) const;

    std::string_view joined_;
    uint32_t count_ = 0;
};

}  // namespace halvard
