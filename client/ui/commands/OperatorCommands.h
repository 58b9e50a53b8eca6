#pragma once

// The commands of operators and testers, in the order of their list. A new one needs only a line in the table
// of the source, and its texts.

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <string_view>

namespace halvard {

// What the operator types for a command: some numbers.
struct CommandInput {
    using Numbers = std::array<uint64_t, 4>;

    uint32_t hint = 0;  // the text that explains it; 0 if there is nothing to type
    Numbers limits = {};
    size_t needed = 1;  // the others are 0 if they are missing
    char separator = ',';

    // Nothing if a needed number is missing, one is no number, or one is too large for its field.
    std::optional<Numbers> read(std::string_view text) const;
};

struct OperatorCommand {
    uint32_t caption;
    CommandInput input;
    void (*run)(const CommandInput::Numbers&);
    bool (*isOn)() = nullptr;  // of a switch, whose number is 1 to turn it on and 0 to turn it off
};

std::span<const OperatorCommand> operatorCommands();

}  // namespace halvard
