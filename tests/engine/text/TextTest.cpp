#include "engine/ui/Label.h"
#include "tests/engine/ui/UiTest.h"

namespace halvard {
namespace {

// Each run as text@x,y, with its colour's red part and an underscore if it has them.
std::string describe(const TextLayout& layout) {
    std::string text;
    for (const TextRun& run : layout.runs) {
        if (!text.empty()) text += ' ';
        // Places are cut to whole numbers, so a shift of less than one unit does not show here.
        text += run.text + '@' + std::to_string(int(run.place.x)) + ',' + std::to_string(int(run.place.y));
        if (run.color) text += '#' + std::to_string(int(run.color->r * 255));
        if (run.underlined) text += '_';
    }
    return text;
}

TEST(Text, TagsColourAndUnderlineWithoutWidth) {
    struct {
        const char *text, *runs;
    } cases[] = {
        {"ab", "ab@0,0"},
        {"a[ff0000]b[-]c", "a@0,0 b@10,0#255 c@20,0"},
        {"[ff0000]a[0A0000]b[-]c[-]d", "a@0,0#255 b@10,0#10 c@20,0#255 d@30,0"},
        {"[ff0000]a", "a@0,0#255"},
        {"a[-]b", "ab@0,0"},
        {"[u]a[/u]b", "a@0,0_ b@10,0"},
        {"[12][ name ][12345g][", "[12][ name ][12345g][@0,0"},
        {"a\\nb\nc", "a@0,0 b@0,-20 c@0,-40"},
        {"", ""},
    };
    // Colours nest: [-] returns to the colour before, and one without a partner vanishes without
    // splitting the run. Brackets that form no known tag stay as text.
    for (const auto& [text, runs] : cases) EXPECT_EQ(describe(layOut(text, {})), runs) << text;
    EXPECT_EQ(describe(layOut("[ff0000]a\\n", {.tags = false, .lineBreakCodes = false})), "[ff0000]a\\n@0,0");
}

TEST(Text, WrapsAtBlanksAndBetweenChineseCharacters) {
    struct {
        const char* text;
        float width;  // 10 for a letter, 20 for a wide one
        const char* runs;
        Vec2 size;
    } cases[] = {
        {"ab cd", 50, "ab cd@0,0", {50, 20}},
        {"ab cd", 40, "ab@0,0 cd@0,-20", {20, 40}},
        {"ab   cd", 40, "ab@0,0 cd@0,-20", {20, 40}},
        {"abcdef", 40, "abcd@0,0 ef@0,-20", {40, 40}},
        {"가나다", 40, "가나@0,0 다@0,-20", {40, 40}},
        {"가나 ab다", 60, "가나@0,0 ab다@0,-20", {40, 40}},
        {"가나 다라", 60, "가나@0,0 다라@0,-20", {40, 40}},
        {"一二三，四五六", 60, "一二@0,0 三，四@0,-20 五六@0,-40", {60, 60}},
        {"一二（三）四五", 60, "一二@0,0 （三）@0,-20 四五@0,-40", {60, 60}},
        {"一二 。", 50, "一@0,0 二 。@0,-20", {50, 40}},
        {"一二三。", 60, "一@0,0 二三。@0,-20", {60, 40}},
        {"一二三四", 60, "一二@0,0 三四@0,-20", {40, 40}},
        {"一二 3 个", 60, "一二@0,0 3 个@0,-20", {40, 40}},
        {"一。。", 40, "一。@0,0 。@0,-20", {40, 40}},
        {"a\n", 40, "a@0,0", {10, 40}},
        {"가", 5, "가@0,0", {20, 20}},
    };
    // A line may not begin with ， or 。 nor end with （, so the character before moves down too: 一二三
    // fills 60, yet 三 goes down with its comma. A last line avoids holding a lone character. These
    // rules yield when a line would otherwise be empty, as in 一。。 at 40.
    for (const auto& [text, width, runs, size] : cases) {
        TextLayout layout = layOut(text, {}, {.width = width});
        EXPECT_EQ(describe(layout), runs) << text;
        EXPECT_EQ(layout.size, size) << text;
    }
}

struct Labels : UiTest {
    Ref<Label> label = add("label")->add<Label>();
};

TEST_F(Labels, SizeFollowsTheTextAtOnce) {
    label->setText("abc가");
    EXPECT_EQ(label->width(), 50);
    EXPECT_EQ(label->height(), 20);
    label->setSpacingX(1);
    label->setSpacingY(4);
    // Horizontal spacing follows each of the 4 characters, the last included: 50 + 4. Vertical
    // spacing counts between lines, hence 20 + 4 + 20 below.
    EXPECT_EQ(label->width(), 54);
    EXPECT_EQ(label->height(), 20);
    label->setText("abc가\n");
    EXPECT_EQ(label->height(), 44);
    label->setFontSize(13);  // 23.5 wide without the spacing, rounded to the even side
    label->setText("a");
    label->setSpacingX(0);
    EXPECT_EQ(label->width(), 6);
    label->setText("");
    EXPECT_EQ(label->width(), 0);
}

TEST_F(Labels, ClampTellsWhatFits) {
    label->setOverflow(Overflow::Clamp);
    label->setSize(60, 20);
    label->setText("nickname");
    EXPECT_EQ(label->visibleText(), "nickna");
    label->setWidth(80);
    EXPECT_EQ(label->visibleText(), "nickname");
    EXPECT_EQ(label->height(), 20);
}

TEST_F(Labels, OtherOverflows) {
    label->setText("ab cd ef");
    label->setOverflow(Overflow::FitHeight);
    label->setWidth(50);
    EXPECT_EQ(label->height(), 40);
    label->setOverflow(Overflow::Shrink);
    label->setSize(40, 20);
    // At size 10 the eight characters take 5 each, exactly 40.
    EXPECT_EQ(label->drawnFontSize(), 10);
    EXPECT_EQ(label->fontSize(), 20);
}

TEST_F(Labels, LinesAreAlignedAsThePivotSays) {
    label->setText("abcd\nab");
    EXPECT_EQ(label->runs()[1].place, Vec2(-10, 0));
    label->setPivot(Pivot::TopRight);
    EXPECT_EQ(label->runs()[1].place, Vec2(-20, -20));
    EXPECT_EQ(label->object()->localPosition(), Vec3(20, 20, 0));  // the label itself has not moved
}

TEST_F(Labels, TypewriterShowsWholeCharacters) {
    label->setText("[ff0000]가[-]b");
    auto writer = label->object()->add<Typewriter>();
    writer->charactersPerSecond = 10;
    writer->restart();
    EXPECT_TRUE(label->runs().empty());
    // Six frames of 0.02 s make 1.2 characters, so one is shown; the width is already that of the
    // whole text.
    frames(6);
    ASSERT_EQ(label->runs().size(), 1u);
    EXPECT_EQ(label->runs()[0].text, "가");
    EXPECT_EQ(label->width(), 30);
    EXPECT_TRUE(writer->typing());
    frames(5);
    EXPECT_FALSE(writer->typing());
    EXPECT_EQ(label->runs().size(), 2u);
}

}  // namespace
}  // namespace halvard
