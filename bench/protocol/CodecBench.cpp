// Our codec and the official runtime's generated classes on the same bytes. The counter tells how often each
// allocates per message.

#include <benchmark/benchmark.h>

#include <atomic>
#include <cstdlib>
#include <new>

// The generated classes have the same names and namespace as ours. Renaming the namespace while
// their headers are read lets both live in one file, and it must end before our own headers
// follow.
#define halvard reference
#include "client/net/protocol/login.pb.h"
#include "client/net/protocol/unit_sync.pb.h"
#undef halvard

#include "client/net/protocol/Codec.h"
#include "client/net/protocol/login.h"
#include "client/net/protocol/unit_sync.h"
#include "tests/support/FillMessage.h"

static size_t allocations = 0;

// Replaces the global operator for the whole program, so both codecs are counted alike. The
// standard array form calls this one and is counted too.
void* operator new(size_t size) {
    ++allocations;
    return std::malloc(size);
}
void operator delete(void* memory) noexcept {
    std::free(memory);
}
// Memory now comes from malloc, so the sized form has to end in free as well.
void operator delete(void* memory, size_t) noexcept {
    std::free(memory);
}

namespace halvard {
namespace {

// Adds items in which every field is set.
template <class Item>
void add(google::protobuf::RepeatedPtrField<Item>& list, int count) {
    // The remainder is taken before the sum: item 11 gives 1067 % 1000 = 67 and so 210030067. As
    // 97 shares no factor with 1000, the numbers do not repeat within the 400 items of the longest
    // list.
    for (int i = 0; i < count; ++i)
        fillMessage(*list.Add(), {210'030'000u + 97 * i % 1000, 1234.5, "2023-04-05 06:07:08", 1});
}

// A character that has played for long.
std::string login() {
    // Written by the official classes, so our decoder is given bytes that it did not make itself.
    reference::ResCharacterLogin message;
    fillMessage(message, {100, 0.5, "2023-04-05 06:07:08", 1});
    add(*message.mutable_listequipmentinfo(), 300);
    add(*message.mutable_listiteminfo(), 400);
    add(*message.mutable_listruneinfo(), 100);
    add(*message.mutable_listjewelinfo(), 100);
    add(*message.mutable_listcharacterskillinfo(), 60);
    add(*message.mutable_listitemcollectioninfo(), 200);
    add(*message.mutable_listunitmailinfo(), 50);
    add(*message.mutable_listquestnormalinfo(), 100);
    return message.SerializeAsString();
}

// Units that move and fight, some of them new.
std::string unitSync() {
    reference::NotiUnitSyncData message;
    message.set_servertime("2023-04-05 06:07:08");
    auto& total = *message.mutable_totalunitsyncinfo();
    // Appends one entry and returns a pointer to it, so that a caller can add strings, positions
    // or buffs. The message keeps ownership.
    auto change = [](reference::UnitSyncGroupInfo& unit, uint32_t type,
                     std::initializer_list<double> values) {
        auto& info = *unit.add_listunitsyncinfo();
        info.set_datatype(type);
        for (double value : values) info.add_datavalue(value);
        return &info;
    };
    auto move = [&](reference::UnitSyncGroupInfo& unit, int i) {
        auto& position = *change(unit, 256, {})->add_datapositioninfo();
        position.set_x(120'000 + 731 * i);
        position.set_y(3'000);
        position.set_z(480'000 - 377 * i);
    };
    for (int i = 0; i < 60; ++i) {
        auto& unit = *total.add_listunitsyncinfo();
        unit.set_suid(70'000 + i);
        auto& group = *unit.mutable_unitsyncgroupinfo();
        group.set_suid(70'000 + i);
        move(group, i);
        change(group, 8, {5'000.0 - i, 5'200})->add_datastrvalue("");
        change(group, 2048, {3, 1, 2, 500, 800, 310'020'001, 0, 70'001});
        // Every fourth unit gets one more entry, 15 of the 60. Unit 8 names 70002.
        if (i % 4 == 0) change(group, 1024, {70'000.0 + i / 4, 0});
    }
    for (int i = 0; i < 8; ++i) {
        auto& group = *message.add_listaddunitgroupinfo()->mutable_unitsyncgroupinfo();
        group.set_suid(80'000 + i);
        change(group, 1, {80'000.0 + i, 0, 2, 410'010'001, 0, 1, 300, 0, 0, 1, 0})
            ->add_datastrvalue("Wanderer");
        // Seven entries, of types 2, 4 and so on up to 128. Type 1 is set above, and 256 comes
        // from move.
        for (uint32_t type = 2; type < 256; type *= 2) change(group, type, {100, 100});
        move(group, i);
        fillMessage(*change(group, 131'072, {})->mutable_databuffinfo(),
                    {4'500, 1.5, "2023-04-05 06:07:08", 1});
    }
    add(*total.mutable_listtakedamageinfo(), 30);
    return message.SerializeAsString();
}

template <class Work>
void run(benchmark::State& state, size_t bytes, Work work) {
    // Read after the caller has prepared its bytes or message, so that work stays out of the
    // count.
    size_t before = allocations;
    for (auto _ : state) work();
    state.counters["allocations"] = double(allocations - before) / state.iterations();
    // Both codecs are measured by the length of the same official bytes, which keeps their rates
    // comparable.
    state.SetBytesProcessed(state.iterations() * bytes);
}

template <class Ours, std::string (*make)()>
void decode(benchmark::State& state) {
    const std::string bytes = make();
    run(state, bytes.size(), [&] {
        // A new message each time, so its construction, growth and destruction are part of the
        // cost.
        Ours message;
        // Ours returns something true on failure, while ParseFromString returns true on success,
        // hence the opposite tests. The two arguments lead to the codec's function and not back to
        // this template.
        if (decode(message, bytes)) std::abort();
        benchmark::DoNotOptimize(message);
    });
}

template <class Official, std::string (*make)()>
void decodeReference(benchmark::State& state) {
    const std::string bytes = make();
    run(state, bytes.size(), [&] {
        Official message;
        if (!message.ParseFromString(bytes)) std::abort();
        benchmark::DoNotOptimize(message);
    });
}

template <class Ours, std::string (*make)()>
void encode(benchmark::State& state) {
    const std::string bytes = make();
    Ours message;
    // Decoded once, off the clock, so that the loop measures encoding alone.
    if (decode(message, bytes)) std::abort();
    run(state, bytes.size(), [&] {
        // Starts empty each time, so the growth of the output counts for both codecs.
        std::string out;
        if (encode(message, out)) std::abort();
        benchmark::DoNotOptimize(out);
    });
}

template <class Official, std::string (*make)()>
void encodeReference(benchmark::State& state) {
    const std::string bytes = make();
    Official message;
    if (!message.ParseFromString(bytes)) std::abort();
    run(state, bytes.size(), [&] {
        std::string out;
        if (!message.SerializeToString(&out)) std::abort();
        benchmark::DoNotOptimize(out);
    });
}

BENCHMARK(decode<ResCharacterLogin, login>);
BENCHMARK(decodeReference<reference::ResCharacterLogin, login>);
BENCHMARK(encode<ResCharacterLogin, login>);
BENCHMARK(encodeReference<reference::ResCharacterLogin, login>);
BENCHMARK(decode<NotiUnitSyncData, unitSync>);
BENCHMARK(decodeReference<reference::NotiUnitSyncData, unitSync>);
BENCHMARK(encode<NotiUnitSyncData, unitSync>);
BENCHMARK(encodeReference<reference::NotiUnitSyncData, unitSync>);

}  // namespace
}  // namespace halvard
