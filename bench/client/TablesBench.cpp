// Loading a full set of game data tables beside the bare cost of decoding and deciphering their bytes with
// OpenSSL, and a lookup beside a standard binary search.

#include <benchmark/benchmark.h>
#include <malloc.h>
#include <openssl/evp.h>

#include <algorithm>
#include <cstdlib>
#include <map>
#include <new>
#include <numeric>

#include "bench/client/Allocations.h"
#include "client/data/BinarySheet.h"
#include "client/data/LowDataMgr.h"
#include "client/data/TableFiles.h"
#include "client/data/Tables.h"
#include "client/data/tables/ItemLowData.h"
#include "tests/client/data/RandomRows.h"

// Times the loading of all tables, the bare decoding and deciphering of the same bytes, and two
// ways to look up a row. The replaced operators new and delete keep these two counters, from which
// the loading benchmark reports the memory kept and the peak. They are per thread, so allocations
// of other threads do not show in them. Both loading benchmarks take their bytes from assets(),
// which makes them once.
static thread_local size_t memoryUsed, memoryPeak;

// Counts the usable size, not the requested one, because delete can ask the allocator for the same
// number again. A null becomes bad_alloc, since operator new must not return null.
static void* counted(void* memory) {
    if (!memory) throw std::bad_alloc();
    ++allocationCount;
    memoryUsed += malloc_usable_size(memory);
    memoryPeak = std::max(memoryPeak, memoryUsed);
    return memory;
}

[[gnu::noinline]] void* operator new(size_t size) {
    return counted(std::malloc(size));
}
[[gnu::noinline]] void* operator new(size_t size, std::align_val_t alignment) {  // the texts of the rows
    return counted(memalign(size_t(alignment), size));
}
[[gnu::noinline]] void operator delete(void* memory) noexcept {
    // Has to be read before the memory is freed. For a null pointer it is 0, so deleting null
    // changes nothing.
    memoryUsed -= malloc_usable_size(memory);
    std::free(memory);
}
void operator delete(void* memory, size_t) noexcept {
    operator delete(memory);
}
// Memory from memalign is released with free like any other, so the plain form serves here too.
void operator delete(void* memory, std::align_val_t) noexcept {
    operator delete(memory);
}

namespace halvard {
namespace {

constexpr double kRows = 200'000;

// A few large sheets and many small ones.
const std::map<std::string, std::string>& assets() {
    static const auto made = [] {
        std::map<std::string, std::string> assets;
        std::vector<const SheetLayout*> layouts;
        for (const DataTable& table : allTables())
            for (const SheetBase* sheet : table.sheets) layouts.push_back(&sheet->layout());
        double share = 0;
        // The sheet at place i gets a share of 1 / (i + 1). With four sheets the sum is 2.083, and
        // 200,000 rows split into about 96,000, 48,000, 32,000 and 24,000.
        for (size_t i = 0; i < layouts.size(); ++i) share += 1.0 / double(i + 1);
        for (size_t i = 0; i < layouts.size(); ++i) {
            // A step without a factor in common with their number makes large sheets of all kinds.
            const SheetLayout& layout = *layouts[i * 97 % layouts.size()];
            // The added 1 keeps even the smallest sheet from being empty.
            const auto size = uint32_t(kRows / share / double(i + 1)) + 1;
            assets[std::string(layout.name) + "_Binary"] = writeSheetAsset(*randomRows(layout, size));
        }
        return assets;
    }();
    return made;
}

void clearAll() {
    for (const DataTable& table : allTables()) LowDataMgr::ClearTable(table.word);
}

void loadAllTables(benchmark::State& state) {
    // Made here, before the loop, so that neither the time nor the memory of making them is
    // counted.
    assets();
    tableFiles().asset = [](auto&, auto& name) { return std::optional(assets().at(name)); };
    for (auto _ : state) {
        state.PauseTiming();
        clearAll();
        // Taken after the clearing, so that both numbers below tell what loading adds. The peak
        // starts again from the present use.
        const size_t before = memoryPeak = memoryUsed;
        state.ResumeTiming();
        for (const DataTable& table : allTables()) LowDataMgr::LoadTable(table.word);
        state.counters["MB"] = double(memoryUsed - before) / 1e6;
        // If 80 MB stay and 120 MB were in use at the worst moment, this is 1.5.
        state.counters["peak"] = double(memoryPeak - before) / double(memoryUsed - before);
    }
}
BENCHMARK(loadAllTables)->Unit(benchmark::kMillisecond);

// Decodes Base64. EVP_DecodeBlock writes three bytes for every four characters, padding included,
// so the loop cuts off one byte for each equals sign: eight characters ending in two of them give
// 6 bytes, then 4.
std::string decode(const std::string& text) {
    std::string bytes(text.size() / 4 * 3, '\0');
    EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                    reinterpret_cast<const unsigned char*>(text.data()), int(text.size()));
    while (!text.empty() && text[text.size() - 1 - (text.size() / 4 * 3 - bytes.size())] == '=')
        bytes.pop_back();
    return bytes;
}

void onlyDecodeAndDecipher(benchmark::State& state) {
    constexpr std::string_view key = "Rw8vNq3zLt6yHk1pXc9mBd4sGf7jTa2E";
    assets();
    for (auto _ : state)
        for (const auto& [name, asset] : assets()) {
            const std::string cipher = decode(asset);
            // EVP_DecryptUpdate may write up to one block more than it reads, hence the 16 spare
            // bytes.
            std::string text(cipher.size() + 16, '\0');
            auto* out = reinterpret_cast<unsigned char*>(text.data());
            const unsigned char start[16] = {};
            int size = 0, rest = 0;
            EVP_CIPHER_CTX* context = EVP_CIPHER_CTX_new();
            EVP_DecryptInit_ex(context, EVP_aes_256_cbc(), nullptr,
                               reinterpret_cast<const unsigned char*>(key.data()), start);
            EVP_DecryptUpdate(context, out, &size, reinterpret_cast<const unsigned char*>(cipher.data()),
                              int(cipher.size()));
            // Fails when the padding is wrong, and then the time would say nothing.
            if (!EVP_DecryptFinal_ex(context, out + size, &rest)) std::abort();
            EVP_CIPHER_CTX_free(context);
            text.resize(size_t(size + rest));
            // What was deciphered is Base64 again, so each asset is decoded twice.
            benchmark::DoNotOptimize(decode(text));
        }
}
BENCHMARK(onlyDecodeAndDecipher)->Unit(benchmark::kMillisecond);

constexpr uint32_t kItems = 20'000;

void findRow(benchmark::State& state) {
    ItemLowData::ItemInfoInfoList.load(randomRows(ItemLowData::ItemInfoInfoList.layout(), kItems));
    uint32_t at = 0;
    for (auto _ : state) {
        // 7919 shares no factor with 20,000, so all rows get their turn, with neighbours far apart
        // in time. The result of find is used unchecked: ids 100000 to 119999 must exist.
        at = (at + 7919) % kItems;
        benchmark::DoNotOptimize(ItemLowData::ItemInfoInfoList.find(100000 + at)->ItemGrade);
    }
}
BENCHMARK(findRow);

void findByStandardSearch(benchmark::State& state) {
    const std::vector<ItemLowData::ItemInfoInfo> rows(kItems);
    std::vector<uint32_t> ids(kItems);
    std::iota(ids.begin(), ids.end(), 100000);
    uint32_t at = 0;
    for (auto _ : state) {
        at = (at + 7919) % kItems;
        const auto id = std::ranges::lower_bound(ids, 100000 + at);
        benchmark::DoNotOptimize(rows[size_t(id - ids.begin())].ItemGrade);
    }
}
BENCHMARK(findByStandardSearch);

}  // namespace
}  // namespace halvard
