/*
 * Packs small bundles in memory and loads templates, atlases and data from them, to check how text
 * becomes objects and how bad content is turned down. Most tests describe one Shop in JSON, load
 * it by name and look at the template or a clone of it. Errors go to the log, so expectLog has to
 * come before the load that causes them. Broken content gives an empty result, while a reference
 * that cannot be resolved just leaves its field empty.
 */
#include "engine/content/Assets.h"

#include "engine/content/Texture.h"
#include "engine/data/Bundle.h"
#include "engine/platform/Files.h"
#include "engine/ui/Sprite.h"
#include "tests/support/EngineTest.h"
#include "tests/support/TemporaryFolder.h"

namespace halvard {
namespace {

enum class Side { Left, Right };
NAMES(Side, Left, Right)

struct Entry {
    Ref<SceneObject> tab;
    int8_t price = 0;
    FIELDS(Entry, tab, price)
};

struct Shop : Component {
    std::string title;
    Side side = Side::Left;
    Vec3 offset{0};
    std::vector<Entry> entries;
    Ref<Shop> self;
    Ref<Data> text;
    FIELDS(Shop, title, side, offset, entries, self, text)
};
COMPONENT(Shop)

struct Assets : EngineTest {
    Ref<AssetBundle> bundle(const std::map<std::string, std::string>& assets) {
        return new AssetBundle("test", Bundle::fromBytes(Bundle::pack(assets), "test"));
    }
    // The fields are pasted in behind a comma, so they must be at least one bare pair without a
    // comma at the end.
    Ref<AssetBundle> shop(const std::string& fields) {
        return bundle(
            {{"ui/Shop.template", R"({"name": "Shop", "components": [{"class": "Shop", )" + fields + R"(}],
                        "children": [{"name": "Tab", "active": false, "position": [1, 2, 3]}]})"},
             {"ui/Text.txt", "hello"}});
    }
};

TEST_F(Assets, TemplateHoldsObjectsFieldsAndReferences) {
    // The empty path in self means the object itself, on which the Shop is then found. What is
    // left out keeps its default: offset gets only y, and the second entry stays as it was made.
    auto content =
        shop(R"("title": "Jewels", "side": "right", "offset": {"y": 2}, "self": "", "text": "ui/Text",
                           "entries": [{"tab": "Tab", "price": -5}, {}])");
    auto made = content->load<Template>("SHOP");
    ASSERT_TRUE(made);
    // Neither case, folder nor ending matters, and the second load returns the same template
    // instead of reading it again. Asking for another type under that name gives nothing.
    EXPECT_EQ(content->load<Template>("ui/shop.template"), made);
    EXPECT_FALSE(content->load<Texture>("Shop"));
    // The template already holds a Shop, but it must not be found as part of the scene before it
    // is cloned.
    EXPECT_FALSE(findOne<Shop>());

    auto copy = clone(made->root())->get<Shop>();
    EXPECT_EQ(copy->title, "Jewels");
    EXPECT_EQ(copy->side, Side::Right);
    EXPECT_EQ(copy->offset, Vec3(0, 2, 0));
    EXPECT_EQ(copy->self, copy);
    EXPECT_EQ(copy->text->bytes(), "hello");
    ASSERT_EQ(copy->entries.size(), 2u);
    EXPECT_EQ(copy->entries[0].price, -5);
    EXPECT_EQ(copy->entries[0].tab, copy->object()->child("Tab"));
    EXPECT_EQ(copy->entries[0].tab->localPosition(), Vec3(1, 2, 3));
    EXPECT_FALSE(copy->entries[0].tab->activeSelf());
}

TEST_F(Assets, BrokenTemplateIsReportedWithNameAndReason) {
    // The price 200 is refused because an int8_t ends at 127. An entry may also be written as a
    // list in the order of its fields; it has two, so four values are too many.
    const std::pair<const char*, const char*> cases[] = {
        {R"("title": 5)", "cannot read Shop: components[0].title: a text is expected"},
        {R"("price": 5)", "Shop has no field price"},
        {R"("side": "up")", "unknown name up"},
        {R"("entries": [{"price": 200}])", "the number is out of range"},
        {R"("entries": [["", 1, 2, 3]])", "components[0].entries[0]: too many values"},
        {R"("title")", "not JSON"},
    };
    for (auto [fields, error] : cases) {
        SCOPED_TRACE(fields);
        expectLog(error);
        // Each case packs a new bundle, so no result of an earlier one can be handed out again.
        EXPECT_FALSE(shop(fields)->load<Template>("Shop"));
    }
    expectLog("nothing fits \"Nowhere\" in the field tab");
    EXPECT_TRUE(shop(R"("entries": [{"tab": "Nowhere"}])")->load<Template>("Shop"));
}

TEST_F(Assets, TemplatesWithoutAnEndAreRefused) {
    expectLog("cannot read ui/Shop.template: it refers to itself");
    expectLog("nothing fits");
    // The text field asks for the very template that is being read. The loop is cut at the field,
    // and the template itself still loads.
    EXPECT_FALSE(shop(R"("text": "Shop")")->load<Template>("Shop")->root()->get<Shop>()->text);

    std::string opening, closing;
    // Reading this by plain recursion could use up the stack, so the limit has to apply while the
    // text is read.
    for (int level = 0; level < 50'000; ++level) opening += R"({"children": [)", closing += "]}";
    expectLog("it is nested too deeply");
    EXPECT_FALSE(bundle({{"Deep.template", opening + closing}})->load<Template>("Deep"));
}

TEST_F(Assets, TemplatesThatGrowOutOfOneAnotherHaveLimits) {
    // In the text # stands for the number of the one before.
    auto series = [this](int count, const std::string& text) {
        std::map<std::string, std::string> assets{{"0.template", "{}"}};
        for (int i = 1; i <= count; ++i) {
            std::string& one = assets[std::to_string(i) + ".template"];
            for (char letter : text) one += letter == '#' ? std::to_string(i - 1) : std::string(1, letter);
        }
        return bundle(assets);
    };
    expectLog("there is no template");
    expectLog("too many assets refer to one another");
    // Loading the last one needs all those before it in a single chain. Where the chain is cut,
    // the one above finds no template, and the failure climbs to the top.
    EXPECT_FALSE(series(200, R"({"template": "#"})")->load<Template>("200"));
    expectLog("it has too many objects");
    // Each template holds the one before twice, so the fortieth would need 2^40 copies of the
    // first. The count has to stop this before the objects are made.
    EXPECT_FALSE(series(40, R"({"children": [{"template": "#"}, {"template": "#"}]})")->load<Template>("40"));

    expectLog("it is nested too deeply");
    const auto deeper = series(101, R"({"children": [{"template": "#"}]})");
    // Loaded from the bottom up, each one finds its predecessor ready, so the limit on chains does
    // not interfere. Only the depth grows, by one level each time, and 99 is the last that passes.
    for (int i = 0; i <= 99; ++i) EXPECT_TRUE(deeper->load<Template>(std::to_string(i)));
    EXPECT_FALSE(deeper->load<Template>("100"));
}

TEST_F(Assets, AtlasNamesPartsOfAPicture) {
    const TemporaryFolder folder;
    // Writes a picture one pixel high and reads the file back, which gives real PNG bytes of any
    // width.
    const auto png = [file = std::string(folder.path) + "/picture.png"](int width) {
        writeImage(file, {width, 1, std::vector<uint8_t>(size_t(width) * 4)});
        return readFile(file).value();
    };
    // Coin ends at 2 + 6 = 8, exactly the width of its picture. Far starts at the greatest int, so
    // adding its width in that type would overflow, and the check must not rely on such a sum.
    auto content = bundle({{"Icons.png", png(8)},
                           {"Icons.atlas", R"({"texture": "Icons.png", "sprites":
                                                {"Coin": [2, 0, 6, 1], "Far": [2147483647, 0, 6, 1]}})"},
                           {"Huge.png", png(9000)},
                           {"Huge.atlas", R"({"texture": "Huge.png"})"}});
    // Only the bad sprite is dropped; the atlas loads with the others.
    expectLog("cannot read Icons: Far lies outside of its picture");
    const Atlas::Entry* coin = content->load<Atlas>("Icons")->find("Coin");
    ASSERT_TRUE(coin);
    EXPECT_EQ(coin->width, 6);
    EXPECT_EQ(coin->texture->width(), 8);

    // Two reports for one cause: the picture is refused for its size, and the atlas then finds
    // none.
    expectLog("The picture Huge cannot be read: it is too large");
    expectLog("cannot read Huge: there is no picture Huge.png");
    EXPECT_FALSE(content->load<Atlas>("Huge"));
}

TEST_F(Assets, UnloadedBundleLeavesCopies) {
    auto content = shop(R"("title": "Jewels")");
    auto made = content->load<Template>("Shop");
    auto copy = clone(made->root());
    auto later = content->loadAsync<Data>("Text");
    // The template goes with its bundle, but the clone lives on. A load that was begun before
    // still has to finish on the next frame, with no asset, so that whoever waits for it is not
    // left waiting.
    content->unload(true);
    EXPECT_FALSE(made);
    EXPECT_TRUE(copy);
    EXPECT_FALSE(later->done());
    engine.frame(0.02f);
    EXPECT_TRUE(later->done());
    EXPECT_FALSE(later->asset);
}

}  // namespace
}  // namespace halvard
