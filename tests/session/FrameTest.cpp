/*
 * Checks the text header that goes before each body, and the reader that cuts a stream of bytes
 * back into frames. A reader is fed with `append` and asked with `next` until it has no whole
 * frame left; `fault` then tells whether it waits for more or has given up.
 */
#include "client/net/session/Frame.h"

#include <gtest/gtest.h>

namespace halvard {
namespace {

TEST(Frame, HeaderIsWrittenByteForByte) {
    // `LEN` is written even when 0, while an empty encryption and an uncompressed length of 0
    // leave their lines out.
    EXPECT_EQ(writeFrameHeader({}, true), "VER:1\nPVER:340\nLEN:0\n\n");
    EXPECT_EQ(writeFrameHeader({.length = 180, .encryption = "104-", .uncompressed = 300}, false),
              "VER:1\nLEN:180\nENC:104-\nC:300\n\n");
}

TEST(Frame, ReaderCutsWholeFramesHoweverTheyArrive) {
    // Names may be in small letters and unknown fields are skipped. The last body is two newlines,
    // which only `LEN` tells from the end of a header.
    const std::string stream =
        "VER:1\nPVER:340\nLEN:3\nENC:104-\nC:9\n\nabc"
        "VER:1\nlen:0\nENC:HELLO!-104,105\n\n"
        "VER:1\nNEWER:x:y\nLEN:2\n\n\n\n";
    for (size_t step : {size_t(1), size_t(7), stream.size()}) {
        FrameReader reader;
        std::vector<std::string> frames;
        for (size_t i = 0; i < stream.size(); i += step) {
            reader.append(stream.substr(i, step));
            for (Frame frame; reader.next(frame);)
                frames.push_back(std::string(frame.header.encryption) + "|" +
                                 std::to_string(frame.header.uncompressed) + "|" +
                                 std::string(frame.body.begin(), frame.body.end()));
        }
        EXPECT_EQ(frames, (std::vector<std::string>{"104-|9|abc", "HELLO!-104,105|0|", "|0|\n\n"})) << step;
        EXPECT_EQ(reader.fault(), "");
    }
}

TEST(Frame, ReaderRefusesWhatCannotBeRight) {
    // 16777217 is one more than 2^24, and the numbers with twenty digits don't fit 64 bits. A
    // later `LEN` is checked even after a good one.
    const std::vector<std::pair<std::string, std::string>> cases = {
        {"VER:2\nLEN:0\n\n", "client:1 server:2"},
        {"VER:\nLEN:0\n\n", "'VER' field is broken"},
        {"LEN:0\n\n", "doesn't have 'VER'"},
        {"VER:1\n\n", "doesn't have 'LEN'"},
        {"\n\n", "doesn't have 'VER'"},
        {"VER:1\nLEN:-1\n\n", "'LEN' field is broken"},
        {"VER:1\nLEN:5x\n\n", "'LEN' field is broken"},
        {"VER:1\nLEN\n\n", "'LEN' field is broken"},
        {"VER:1\nLEN:16777217\n\n", "'LEN' field is broken"},
        {"VER:1\nLEN:0\nLEN:99999999999999999999\n\n", "'LEN' field is broken"},
        {"VER:1\nLEN:0\nC:16777217\n\n", "'C' field is broken"},
        {"VER:1\nLEN:0\nC:99999999999999999999\n\n", "'C' field is broken"},
        {"VER:1\nLEN:0\nC:-3\n\n", "'C' field is broken"},
        {"VER:1\nLEN:0\nENC\n\n", "'ENC' field is broken"},
        {"VER:1\nLEN:0\nENC:104-:\n\n", "'ENC' field is broken"},
        {std::string(kMaxHeader, 'x'), "too long"},
    };
    for (const auto& [bytes, fault] : cases) {
        FrameReader reader;
        reader.append(bytes);
        Frame frame;
        EXPECT_FALSE(reader.next(frame)) << bytes;
        EXPECT_NE(reader.fault().find(fault), fault.npos) << bytes.substr(0, 40) << reader.fault();
        // A fault is final: even a good frame that follows isn't read.
        reader.append("VER:1\nLEN:0\n\n");
        EXPECT_FALSE(reader.next(frame)) << "after " << bytes.substr(0, 40);
    }
}

}  // namespace
}  // namespace halvard
