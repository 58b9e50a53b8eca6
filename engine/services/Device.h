#pragma once

// The device and the system around the client.

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace halvard {

std::string deviceId();     // random, made once and kept in the preferences
std::string deviceModel();  // as its maker calls it
std::string systemText();   // name and version
int deviceMemory();         // in MB
bool hasDisplay();          // on which a window could open
// The window is drawn without a graphics card. It tells so when it opens.
inline bool drawsInSoftware = false;

// clang-format off
enum class SystemLanguage {
    Afrikaans, Arabic, Basque, Belarusian, Bulgarian, Catalan, Chinese, Czech, Danish, Dutch, English,
    Estonian, Faroese, Finnish, French, German, Greek, Hebrew, Hungarian, Icelandic, Indonesian,
    Italian, Japanese, Korean, Latvian, Lithuanian, Norwegian, Polish, Portuguese, Romanian, Russian,
    SerboCroatian, Slovak, Slovenian, Spanish, Swedish, Thai, Turkish, Ukrainian, Vietnamese,
    ChineseSimplified, ChineseTraditional, Unknown
};
// clang-format on
SystemLanguage systemLanguage();
std::string_view languageCode(SystemLanguage);  // as "de" or "zh-TW"; "en" if it is unknown

enum class Reachability { None, Mobile, LocalNetwork };
Reachability reachability();
void setReachability(std::optional<Reachability> answer);  // for tests; nothing asks the system again

enum class Permission { Denied, Granted, ShouldAsk };
Permission checkPermission(std::string_view name);
void requestPermission(std::string_view name);
void setPermission(std::optional<Permission> answer);  // for tests; nothing asks the system again

// Without a display there is no browser: the log tells the address instead.
void openAddress(const std::string& address);

// Not at all on devices that cannot. Without a display the log tells of it.
void vibrate(int milliseconds);

std::string clipboard();
void setClipboard(const std::string& text);

}  // namespace halvard
