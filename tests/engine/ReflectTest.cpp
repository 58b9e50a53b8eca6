/*
 * Checks that eachField hands out the fields of a class and its bases by reference, and that
 * enumerators convert to and from their names.
 */
#include "engine/core/Reflect.h"

#include <gtest/gtest.h>

#include <string>

namespace halvard {

struct Shape {
    int corners = 3;
    FIELDS(Shape, corners)
};
// Declares no FIELDS, yet Box must still reach corners through it.
struct Plain : Shape {};
struct Box : Plain {
    float width = 2, height = 1;
    FIELDS(Box, width, height)
};

enum class Colour { Red = 1, Green = 4 };
NAMES(Colour, Red, Green)

TEST(Reflect, FieldsOfBaseClassesComeFirst) {
    Box box;
    std::string names;
    eachField(box, [&](std::string_view name, auto& value) {
        names.append(name) += ' ';
        value = 7;
    });
    EXPECT_EQ(names, "corners width height ");
    // 7 + 7 + 7: the values written inside eachField have reached the object.
    EXPECT_EQ(box.corners + box.width + box.height, 21);
}

TEST(Reflect, EnumerationNamesBothWays) {
    EXPECT_EQ(nameOf(Colour::Green), "Green");
    EXPECT_EQ(nameOf(Colour(2)), "");
    EXPECT_EQ(valueNamed<Colour>("gREEN"), Colour::Green);
    EXPECT_EQ(valueNamed<Colour>("Gree"), std::nullopt);
}

}  // namespace halvard
