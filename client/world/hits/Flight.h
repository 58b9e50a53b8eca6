#pragma once

// How something that is thrown flies, as a motion stores it. Times are seconds.

#include <string>

#include "engine/core/Curve.h"
#include "engine/core/Math.h"

namespace halvard {

struct Flight {
    enum class AimType { TARGETING, NON_TARGETING, AREA_TARGETING };  // at an object, straight on, at a place
    enum class MoveType { LINAR, CURVE, HOMING };
    enum class ResourceLocationType { INTERNAL, ASSET_BUNDLE };  // a part of the thrower, or a pooled effect
    enum class AxisType { NONE, X, Y, Z };

    // Offsets from the straight way, over 0 to 1: to the left, up, and ahead.
    struct Bends {
        Curve HorizontalCurve, VerticalCurve, SpeedCurve;
        FIELDS(Bends, HorizontalCurve, VerticalCurve, SpeedCurve)
    };

    AimType TargetAimType = AimType::TARGETING;
    MoveType MovementType = MoveType::LINAR, ReturnMovementType = MoveType::LINAR;
    AxisType RotationAxis = AxisType::NONE;
    ResourceLocationType ResourceType = ResourceLocationType::ASSET_BUNDLE;

    float FlightTime = 0.8f, ReturnFlightTime = 0.8f, DelayToFire = 0;
    float SpeedToMove = 7;         // world units per second, of shots that go straight on or home in
    float SpeedToRotate = 0;       // hundreds of degrees per second
    float HomingRotation = 0.05f;  // the part of the turn towards its target that it makes in each frame
    Vec3 Direction{0}, TargetLocalPosition{0};

    Vec3 StartLocalPosition{0}, StartLocalRotation{0}, StartLocalScale{1};
    std::string InternalResourcePath;  // of the part, anywhere below the thrower
    Bends outward, back;
    FIELDS(Flight, TargetAimType, MovementType, ReturnMovementType, RotationAxis, ResourceType, FlightTime,
           ReturnFlightTime, DelayToFire, SpeedToMove, SpeedToRotate, HomingRotation, Direction,
           TargetLocalPosition, StartLocalPosition, StartLocalRotation, StartLocalScale, InternalResourcePath,
           outward, back)
};
NAMES(Flight::AimType, TARGETING, NON_TARGETING, AREA_TARGETING)
NAMES(Flight::MoveType, LINAR, CURVE, HOMING)
NAMES(Flight::ResourceLocationType, INTERNAL, ASSET_BUNDLE)
NAMES(Flight::AxisType, NONE, X, Y, Z)

}  // namespace halvard
