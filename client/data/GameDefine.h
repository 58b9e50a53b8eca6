#pragma once

// Fixed values of the whole game: the kind of build, factors of the protocol, and the table ids of well-known
// items.

#include <cstdint>

#include "engine/core/Reflect.h"

namespace halvard {

enum class ePlatformType { android, ios };
NAMES(ePlatformType, android, ios)

enum class eMaketType { playstore, onestore, appstore };
NAMES(eMaketType, playstore, onestore, appstore)

namespace GameDefine {

inline constexpr auto PlatformType = ePlatformType::android;
inline constexpr auto MaketType = eMaketType::playstore;  // the store that the build is for
inline constexpr bool LowPerformence = false, AdultVersion = true, isCloseBeta = false;
inline constexpr bool LowDataBinaryLoad = true;  // tables come enciphered, never as plain text
inline constexpr bool isAssetBundleUse = false;
inline constexpr int32_t CountDivisionStandard = 100000;

// Positions travel as integers: world units times this.
inline constexpr int32_t PACKET_FLOAT_TO_INT_VALUE = 1000;
inline constexpr float PACKET_INT_TO_FLOAT_VALUE = 0.001f;

}  // namespace GameDefine

namespace GlobalValue {

inline constexpr uint32_t G_GOLDITEM_TID = 101010001;
inline constexpr uint32_t G_LUANNABLESS = 102040001;
inline constexpr uint32_t G_USDC_TID = 102090001;
inline constexpr uint32_t G_OmbreLux_TID = 102090002;
inline constexpr uint32_t G_TSVKC_TID = 102090004;
inline constexpr uint32_t G_HONORCOIN = 102050001;
inline constexpr uint32_t G_SHOP_MILEAGE = 10206001;  // has one digit less than the others
inline constexpr uint32_t G_DOLL_BLACKMARKET_COIN_4TH = 102060002;
inline constexpr uint32_t G_DOLL_BLACKMARKET_COIN_5TH = 102060003;
inline constexpr uint32_t G_DOLL_BLACKMARKET_COIN_6TH = 102060004;
inline constexpr uint32_t G_POLYMORPH_BLACKMARKET_COIN_4TH = 102060005;
inline constexpr uint32_t G_POLYMORPH_BLACKMARKET_COIN_5TH = 102060006;
inline constexpr uint32_t G_POLYMORPH_BLACKMARKET_COIN_6TH = 102060007;
inline constexpr uint32_t G_JEWEL_BLACKMARKET_COIN_5TH = 102060008;
inline constexpr uint32_t G_JEWEL_BLACKMARKET_COIN_6TH = 102060009;
inline constexpr uint32_t G_JEWEL_BLACKMARKET_COIN_7TH = 102060010;
inline constexpr uint32_t G_JEWEL_BLACKMARKET_COIN_8TH = 102060011;
inline constexpr uint32_t G_OUTERY_COIN = 102070001;
inline constexpr uint32_t G_LUANNA_TIMELIMMIT = 320010001;
inline constexpr uint32_t G_LOCALE_LUANNA = 10001901;  // a text

// Numbered items: G_LEGIONMISSION_SHOP_COIN(70201), G_ATTENDANCE_TOKEN(80001).
constexpr uint32_t G_LEGIONMISSION_SHOP_COIN(uint32_t number) {
    return 102000000 + number;
}
constexpr uint32_t G_ATTENDANCE_TOKEN(uint32_t number) {
    return 102000000 + number;
}

}  // namespace GlobalValue
}  // namespace halvard
