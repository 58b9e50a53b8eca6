#pragma once

// All texts that the player sees, by number, in the current language.

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/core/Reflect.h"
#include "engine/text/Format.h"

namespace halvard {

enum class eLocaleLanguage : int32_t { KR, EN, CN, TW };  // TW shows the texts of CN
NAMES(eLocaleLanguage, KR, EN, CN, TW)

enum class eServerLocale : int32_t { Error, System };

namespace LowDataMgr {

// Only the texts of one language are held: whoever changes it calls CurrentLoadLowData, which is false if
// the new texts cannot be read.
extern eLocaleLanguage LocaleLanguage;
bool CurrentLoadLowData();
// The table with the texts of the current language.
std::string_view LocaleTable();
// Reads the texts that came with the application; until the tables are loaded there are no others.
void LoadResourcesLowData();

// "(Error)Not Found Locale(7)" if there is no text 7.
std::string GetLocale(uint32_t tid);
// With its values: GetLocale(levelNeeded, 40).
template <class First, class... Rest>
std::string GetLocale(uint32_t tid, const First& first, const Rest&... rest) {
    return formatText(GetLocale(tid), first, rest...);
}
extern bool IsShowLocaleNumber;  // adds its number to each text

// The text for an error code or a message of the server: a general text for an unknown error, an empty one
// for an unknown message.
std::string Get_ServerLocale(eServerLocale type, uint32_t Tid);

// A name that the server uses, the same in all languages; empty if there is none.
std::string_view GetLocaleServerText(uint32_t Tid);

}  // namespace LowDataMgr

using LowDataMgr::GetLocale;

// Ids of the texts that many features show.
namespace texts {
inline constexpr uint32_t cancel = 99990100, confirm = 99990102, gameName = 91350002;
inline constexpr uint32_t notice = 10000375, all = 10000141, none = 10000450, free = 10000201;
inline constexpr uint32_t total = 91347015, expired = 10000325, tapToContinue = 91360006;
inline constexpr uint32_t level = 10000588, fromLevel = 10000224, levelAndName = 10000013;  // with values
inline constexpr uint32_t obtained = 19000167;  // with a name and a count
inline constexpr uint32_t travelThere = 10000200, onAnotherMap = 19000212;
inline constexpr uint32_t waitAMoment = 19000513, tooExpensive = 19000569, isMaximum = 19000188;
inline constexpr uint32_t badCharacters = 19000620, unlockFirst = 19000493;
inline constexpr uint32_t bagFull = 19000002, bagFullOrTooHeavy = 19000279;
}  // namespace texts

}  // namespace halvard
