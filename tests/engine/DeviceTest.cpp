/*
 * Checks what the engine learns from the device and asks of it, and the random numbers. The
 * language is read from the environment, while requests that need a display or a motor end up in
 * the log, where the test can read them back.
 */
#include "engine/services/Device.h"

#include <gtest/gtest.h>
#include <stdlib.h>

#include "engine/services/Random.h"
#include "tests/support/ExpectLog.h"

namespace halvard {

TEST(Device, Language) {
    const struct {
        const char* locale;
        SystemLanguage language;
    } cases[] = {
        {"ko_KR.UTF-8", SystemLanguage::Korean},
        {"en_GB", SystemLanguage::English},
        {"vi_VN", SystemLanguage::Vietnamese},
        {"zh_CN.UTF-8", SystemLanguage::ChineseSimplified},
        {"zh_TW.UTF-8", SystemLanguage::ChineseTraditional},
        {"zh", SystemLanguage::Chinese},
        {"C", SystemLanguage::Unknown},
    };
    // LANG is set anew for each case, so the language has to be worked out on every call and not
    // remembered from the first.
    for (const auto& [locale, language] : cases) {
        setenv("LANG", locale, 1);
        EXPECT_EQ(systemLanguage(), language) << locale;
    }
    unsetenv("LANG");
}

TEST(Device, IdStays) {
    const std::string id = deviceId();
    EXPECT_EQ(id.size(), 32);
    EXPECT_EQ(deviceId(), id);
}

TEST(Device, WithoutADisplay) {
    openAddress("https://example.com/");
    vibrate(400);
    // The whole list is compared, so the two requests must be logged in this order and with
    // nothing in between.
    EXPECT_EQ(loggedTexts(), (std::vector<std::string>{"open https://example.com/", "vibrate for 400 ms"}));
    setClipboard("text");
    EXPECT_EQ(clipboard(), "text");
}

TEST(Random, StaysInItsRange) {
    seedRandom(1);
    int counts[3] = {};
    // The upper end is excluded: the results -1, 0 and 1 become the indices 0 to 2, and a 2 would
    // write behind the array. An even spread gives about 100 each, so more than 50 leaves room for
    // chance.
    for (int i = 0; i < 300; ++i) ++counts[randomInt(-1, 2) + 1];
    for (int count : counts) EXPECT_GT(count, 50);
    // An empty range gives its lower end.
    EXPECT_EQ(randomInt(5, 5), 5);
    const float number = randomFloat(2, 3);
    EXPECT_TRUE(number >= 2 && number <= 3);
}

}  // namespace halvard
