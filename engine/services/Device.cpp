/*
 * Answers questions about the machine and hands small requests to the desktop, by way of SDL,
 * POSIX calls and a Linux system file. Addresses, vibration and clipboard text go to SDL if
 * hasWindow() finds a real video driver, and otherwise to the log or to a string in memory. Two
 * optional overrides replace the answers about network and permissions for as long as they hold a
 * value. The device id outlives the run by way of the preferences.
 */
#include "engine/services/Device.h"

#include <SDL.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <sys/utsname.h>

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <random>

#include "engine/core/Log.h"
#include "engine/data/Hash.h"
#include "engine/services/Preferences.h"

namespace halvard {
namespace {

// In the order of SystemLanguage
constexpr std::string_view languageCodes[] = {"af", "ar", "eu", "be", "bg", "ca", "zh", "cs", "da", "nl",
                                              "en", "et", "fo", "fi", "fr", "de", "el", "he", "hu", "is",
                                              "id", "it", "ja", "ko", "lv", "lt", "no", "pl", "pt", "ro",
                                              "ru", "sr", "sk", "sl", "es", "sv", "th", "tr", "uk", "vi"};

utsname systemName() {
    utsname name{};
    uname(&name);
    return name;
}

// SDL gives null while its video part is not started, so that counts as having no window too.
bool hasWindow() {
    const char* driver = SDL_GetCurrentVideoDriver();
    return driver && driver != std::string_view("offscreen") && driver != std::string_view("dummy");
}

std::optional<Reachability> fixedReachability;
std::optional<Permission> fixedPermission;
std::string keptClipboard;  // without a display

}  // namespace

std::string deviceId() {
    static constexpr std::string_view key = "DeviceId";
    if (!preferences().has(key)) {
        Hash128 id;
        std::random_device random;
        for (uint8_t& byte : id.bytes) byte = uint8_t(random());
        preferences().setText(key, id.text());
        // Saved at once rather than by a later poll(), so that a crash in between does not lead to
        // another id at the next start.
        preferences().save();
    }
    return preferences().getText(key);
}

std::string deviceModel() {
    std::string model;
    // If the file is missing or empty, the model stays empty and the machine type, such as x86_64,
    // takes its place.
    std::getline(std::ifstream("/sys/devices/virtual/dmi/id/product_name"), model);
    return model.empty() ? systemName().machine : model;
}

std::string systemText() {
    const utsname name = systemName();
    return std::string(name.sysname) + " " + name.release;
}

int deviceMemory() {
    return SDL_GetSystemRAM();
}

bool hasDisplay() {
    return std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY");
}

SystemLanguage systemLanguage() {
    // The list is in order of preference, and only its first entry counts. The strings belong to
    // SDL, so they are copied before the list is freed. The country may be null.
    SDL_Locale* locales = SDL_GetPreferredLocales();
    const std::string language = locales && locales->language ? locales->language : "";
    const std::string country = locales && locales->country ? locales->country : "";
    SDL_free(locales);
    // "zh" with "SG" is simplified and with "HK" traditional. Without a country it goes on to the
    // table and becomes plain Chinese.
    if (language == "zh" && !country.empty())
        return country == "CN" || country == "SG" ? SystemLanguage::ChineseSimplified
                                                  : SystemLanguage::ChineseTraditional;
    // The table has only "no" and "sr" for these groups, so the related codes are mapped before
    // the search.
    if (language == "nb" || language == "nn") return SystemLanguage::Norwegian;
    if (language == "hr" || language == "bs") return SystemLanguage::SerboCroatian;
    // The position in the table is the value of the enum: "de" is found at 15, which is German.
    const auto code = std::ranges::find(languageCodes, language);
    return code == std::end(languageCodes) ? SystemLanguage::Unknown
                                           : SystemLanguage(code - std::begin(languageCodes));
}

std::string_view languageCode(SystemLanguage language) {
    using enum SystemLanguage;
    if (language == Chinese || language == ChineseSimplified) return "zh-CN";
    if (language == ChineseTraditional) return "zh-TW";
    // The values after Vietnamese lie past the end of the 40 codes: Unknown is 42 and gives "en".
    return size_t(language) < std::size(languageCodes) ? languageCodes[size_t(language)] : "en";
}

// The system is never found to be on Mobile; only setReachability() can bring that answer. A
// failed query counts as no network.
Reachability reachability() {
    if (fixedReachability) return *fixedReachability;
    ifaddrs* interfaces = nullptr;
    if (getifaddrs(&interfaces) != 0) return Reachability::None;
    bool up = false;
    for (const ifaddrs* entry = interfaces; entry; entry = entry->ifa_next)
        up |= (entry->ifa_flags & IFF_RUNNING) != 0;
    freeifaddrs(interfaces);
    return up ? Reachability::LocalNetwork : Reachability::None;
}

void setReachability(std::optional<Reachability> answer) {
    fixedReachability = answer;
}

Permission checkPermission(std::string_view) {
    return fixedPermission.value_or(Permission::Granted);
}
void setPermission(std::optional<Permission> answer) {
    fixedPermission = answer;
}
void requestPermission(std::string_view) {}

void openAddress(const std::string& address) {
    if (!hasWindow())
        logMessage("open " + address);
    else if (SDL_OpenURL(address.c_str()) != 0)
        logError(std::string("cannot open a web address: ") + SDL_GetError());
}

void vibrate(int milliseconds) {
    if (!hasWindow()) return logMessage("vibrate for " + std::to_string(milliseconds) + " ms");
    // Opened once, at the first call that has a window. A failure is kept as null, so later calls
    // do nothing and do not try again.
    static SDL_Haptic* const motor = [] {
        SDL_Haptic* found = SDL_InitSubSystem(SDL_INIT_HAPTIC) == 0 ? SDL_HapticOpen(0) : nullptr;
        return found && SDL_HapticRumbleInit(found) == 0 ? found : nullptr;
    }();
    if (motor) SDL_HapticRumblePlay(motor, 1, uint32_t(milliseconds));
}

std::string clipboard() {
    if (!hasWindow()) return keptClipboard;
    // SDL hands over a copy that the caller must free, hence the detour through result.
    char* text = SDL_GetClipboardText();
    std::string result = text;
    SDL_free(text);
    return result;
}

void setClipboard(const std::string& text) {
    if (hasWindow())
        SDL_SetClipboardText(text.c_str());
    else
        keptClipboard = text;
}

}  // namespace halvard
