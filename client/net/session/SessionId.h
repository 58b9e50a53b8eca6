#pragma once

// The id that the server gives a session: 16 bytes, or a text in their hexadecimal form.

#include <string>
#include <string_view>

namespace halvard {

class SessionId {
public:
    SessionId() = default;
    static SessionId fromText(std::string_view text);
    // Takes 16 bytes, or the 36 of the text form; of anything else comes an invalid id.
    static SessionId fromBytes(std::string_view bytes);

    bool IsValid() const { return !text_.empty(); }
    bool IsStringArray() const { return bytes_.size() != 16; }
    const std::string& text() const { return text_; }
    const std::string& bytes() const { return bytes_; }  // as it travels in an envelope

    friend bool operator==(const SessionId& a, const SessionId& b) { return a.text_ == b.text_; }

private:
    std::string text_;
    std::string bytes_;
};

}  // namespace halvard
