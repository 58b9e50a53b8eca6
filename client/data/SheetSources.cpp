/*
 * Merges a folder of source files into the contents of all sheets. A file holds either one whole
 * sheet, named by the file, or, with the extension .rows, rows for several sheets under headings.
 * Merger collects both as cells of plain text in one Draft per sheet, where a row that contradicts
 * an earlier one is an error. After the last file, finish fills gaps in the translations and
 * passes every draft through readTextSheet, which makes the actual rows.
 */
#include "client/data/SheetSources.h"

#include <nlohmann/json.hpp>
#include <set>
#include <sstream>

#include "client/data/Des.h"
#include "client/data/Sheet.h"
#include "client/data/Tables.h"
#include "client/data/TextSheet.h"
#include "engine/platform/Files.h"
#include "engine/text/DateTime.h"
#include "engine/text/Decimal.h"

namespace halvard {
namespace {

using Cells = std::map<std::string, std::string>;  // by column key

// A heading with the name `section` adds rows to the `english` sheet; the `others` receive those
// of its rows that they lack.
struct KindOfText {
    std::string_view section, english, others[2];
};

constexpr KindOfText kKindsOfText[] = {
    {"texts", "LocaleEN_Locale", {"Locale_Locale", "LocaleCN_LocaleCN"}},
    {"quest texts", "LocaleEN_LocaleQuest", {"Locale_LocaleQuest", "LocaleCN_LocaleQuestCN"}},
    {"errors",
     "ServerErrorLocaleEN_ServerLocale",
     {"ServerErrorLocale_ServerLocale", "ServerErrorLocaleCN_ServerLocaleCN"}},
    {"messages",
     "ServerErrorLocaleEN_SystemMessage",
     {"ServerErrorLocale_SystemMessage", "ServerErrorLocaleCN_SystemMessageCN"}}};

// One sheet, as far as it has been read.
struct Draft {
    SheetBase* sheet;
    std::vector<Cells> rows;
    std::map<std::string, std::pair<size_t, std::string>> origins;  // by id: position, and file with line

    // Takes a name with or without its type, so both TID and TID_ui find the same column.
    const Column& column(std::string_view name) const {
        for (const Column& column : sheet->layout().columns)
            if (column.field() == name || column.key == name) return column;
        throw SheetError(std::string(sheet->layout().name) + " has no column " + std::string(name));
    }

    std::string idKey() const { return std::string(sheet->layout().columns[0].key); }

    // The same row may come from several files and is kept once. Cells are compared as text and as
    // a whole, so a row that leaves a cell out differs from one that spells out its 0.
    void add(Cells cells, const std::string& origin) {
        const std::string id = cells[idKey()];
        const auto [known, isNew] = origins.try_emplace(id, rows.size(), origin);
        if (isNew)
            rows.push_back(std::move(cells));
        else if (rows[known->second.first] != cells)
            throw SheetError(id + " differs from its row at " + known->second.second);
    }
};

// `Name=value`, or a value alone.
struct Word {
    std::string name, value;
    bool quoted = false;
};

std::string withLineBreaks(std::string text) {
    for (size_t at; (at = text.find("\\n")) != text.npos;) text.replace(at, 2, "\n");
    return text;
}

// Splits at spaces outside quotes, up to a # that begins a word. `A=3 "big one" 7 # note` gives A
// with 3, then two values without a name, `big one` (quoted) and 7. A quoted value ends at the
// next quote; there is no way to write one inside it.
std::vector<Word> wordsOf(std::string_view line) {
    std::vector<Word> words;
    auto takeUpTo = [&](size_t end) {
        const std::string taken(line.substr(0, end));
        line.remove_prefix(taken.size());
        return taken;
    };
    while (takeUpTo(line.find_first_not_of(' ')), !line.empty() && line[0] != '#') {
        Word& word = words.emplace_back();
        // Whichever of space, = and quote comes first decides, so an = inside quotes does not make
        // a name.
        if (const size_t end = line.find_first_of(" =\""); end != line.npos && line[end] == '=')
            word.name = takeUpTo(end), takeUpTo(1);
        word.quoted = line.starts_with('"');
        if (word.quoted) takeUpTo(1);
        word.value = withLineBreaks(takeUpTo(line.find(word.quoted ? '"' : ' ')));
        if (word.quoted && takeUpTo(1).empty()) throw SheetError("a quote is not closed");
    }
    return words;
}

class Merger {
public:
    // Every sheet gets a draft, even if no file mentions it, and so ends up with contents that may
    // be empty. The keys are views of the names in the layouts, which have to outlive this object.
    Merger() {
        for (const DataTable& table : allTables())
            for (SheetBase* sheet : table.sheets) drafts_[sheet->layout().name].sheet = sheet;
    }

    void read(const std::filesystem::path& file) try {
        origin_ = file;
        const auto text = readFile(file);
        if (!text) throw SheetError("it cannot be read");
        if (file.extension() == ".rows") return readFeature(file, *text);
        // If decryption yields nothing, the file is taken as plain text.
        readWholeSheet(draft(file.stem().native()), tableCipher().Decrypt(*text).value_or(*text));
    } catch (const SheetError& error) {
        throw SheetError(origin_ + ": " + error.what());
    }

    // Call once, after all files: a translation read later would no longer replace the English row
    // put in here. An English text 5 that a translation lacks is copied to it unchanged, which
    // works as long as both sheets have the same column keys.
    SheetContents finish() {
        for (const KindOfText& kind : kKindsOfText)
            for (std::string_view other : kind.others)
                for (const Cells& row : draft(kind.english).rows)
                    if (!draft(other).origins.contains(row.at("TID_ui"))) draft(other).rows.push_back(row);
        SheetContents contents;
        // Each cell is written as a JSON string here, numbers too.
        for (const auto& [name, draft] : drafts_)
            contents[draft.sheet] = readTextSheet(draft.sheet->layout(), nlohmann::json(draft.rows).dump());
        return contents;
    }

private:
    struct Section {
        Draft* draft = nullptr;
        bool ofTexts = false;
        std::vector<const Column*> columns;  // of the values without a name
        Cells common;
    };

    Draft& draft(std::string_view name) {
        const auto found = drafts_.find(name);
        if (found == drafts_.end()) throw SheetError("there is no sheet " + std::string(name));
        return found->second;
    }

    void readWholeSheet(Draft& draft, const std::string& text) {
        readTextSheet(draft.sheet->layout(), text);  // tells what is wrong with it
        for (const auto& row : nlohmann::json::parse(text)) {
            // A row that leaves out its id counts as 0; an id cell in the row overwrites this.
            Cells cells{{draft.idKey(), "0"}};
            for (const auto& [key, cell] : row.items())
                cells[key] = cell.is_string() ? cell.get<std::string>() : cell.dump();
            draft.add(std::move(cells), origin_);
        }
    }

    void readFeature(const std::string& file, const std::string& text) {
        Section section;
        std::istringstream lines(text);
        std::string line;
        for (int number = 1; std::getline(lines, line); ++number) {
            origin_ = file + ":" + std::to_string(number);
            const size_t begin = line.find_first_not_of(' ');
            if (begin == line.npos || line[begin] == '#') continue;
            // A line ending in a space and a backslash goes on in the next: `17 5 \` and `  B=3`
            // become `17 5 B=3`. Errors name the first of the joined lines. Comment lines were
            // skipped before this, so they never draw in the next line.
            for (std::string more; line.ends_with(" \\") && std::getline(lines, more); ++number)
                line.replace(line.size() - 1, 1, more.erase(0, more.find_first_not_of(' ')));
            if (line[0] == '[')
                section = readHeading(line);
            else if (!section.draft)
                throw SheetError("a row stands before the first [sheet]");
            else
                section.draft->add(section.ofTexts ? readText(line.substr(begin)) : readRow(section, line),
                                   origin_);
        }
    }

    Section readHeading(std::string_view line) {
        const std::string_view name = line.substr(1, line.find(']') - 1);
        for (const KindOfText& kind : kKindsOfText)
            if (kind.section == name) return {&draft(kind.english), true, {}, {}};
        Section section;
        section.draft = &draft(name);
        // The id always takes the first value without a name. Under `[S] A B=2` the row `17 5` has
        // id 17, A 5 and B 2, while `17 5 B=3` replaces the shared B.
        section.columns = {&section.draft->sheet->layout().columns[0]};
        // Without a closing bracket the name runs to the end of the line; the limit keeps substr
        // from starting beyond it.
        for (const Word& word : wordsOf(line.substr(std::min(name.size() + 2, line.size()))))
            if (word.name.empty())
                section.columns.push_back(&section.draft->column(word.value));
            else
                set(section.common, section.draft->column(word.name), word);
        return section;
    }

    // Not split into words like other rows: everything after the id is the text, including # and
    // inner quotes. An id alone gets an empty text, and a single quote character stays as it is.
    static Cells readText(const std::string& line) {
        const size_t begin = line.find_first_not_of(' ', line.find(' '));
        std::string text = begin == line.npos ? "" : line.substr(begin);
        if (text.size() > 1 && text.starts_with('"') && text.ends_with('"'))
            text = text.substr(1, text.size() - 2);
        return {{"TID_ui", checkedNumber(line.substr(0, line.find(' ')))}, {"Text_c", withLineBreaks(text)}};
    }

    // A value with a name does not use up a place in the heading's order. With columns id, A and
    // B, `17 B=4 5` gives A 5, and B is not missed at the end because it already has a cell.
    Cells readRow(const Section& section, std::string_view line) {
        Cells cells = section.common;
        auto next = section.columns.begin();
        for (const Word& word : wordsOf(line)) {
            if (word.name.empty() && next == section.columns.end())
                throw SheetError("the heading names no column for " + word.value);
            set(cells, word.name.empty() ? **next++ : section.draft->column(word.name), word);
        }
        for (; next != section.columns.end(); ++next)
            if (!cells.contains(std::string((*next)->key)))
                throw SheetError("there is no value for " + std::string((*next)->field()));
        return cells;
    }

    void set(Cells& cells, const Column& column, const Word& word) {
        if (column.field().ends_with("Date")) checkDate(word.value);
        const bool isNumber = column.type != CellType::Text && column.type != CellType::List;
        // A quoted text in a number column becomes a text of its own, and the cell holds its id.
        cells[std::string(column.key)] = !isNumber     ? word.value
                                         : word.quoted ? idOfText(word.value)
                                                       : checkedNumber(word.value);
    }

    // Returns the text as written and not the double, which would lose digits of large 64-bit
    // values.
    static std::string checkedNumber(const std::string& text) {
        if (!readDecimal<double>(text)) throw SheetError(text + " is no number");
        return text;
    }

    // Works on a copy; the cell keeps its commas.
    static void checkDate(std::string text) {
        if (text.empty() || text == "0") return;  // none
        std::ranges::replace(text, ',', '-');     // a list has year, month and day
        if (!DateTime::parse(text)) throw SheetError(text + " is no date");
    }

    // Follows from the text alone, so that a sheet does not change with the texts of another.
    std::string idOfText(const std::string& text) {
        // Ids run from 1,000,000,000 to 1,999,999,999: a hash of 2,500,000,000 gives
        // 1,500,000,000. The same text used twice yields the same row, which add accepts; two
        // texts that meet in one id make it throw.
        constexpr uint32_t kFirst = 1'000'000'000, kCount = 1'000'000'000;
        uint32_t hash = 2166136261;
        for (const unsigned char letter : text) hash = (hash ^ letter) * 16777619;
        const std::string id = std::to_string(kFirst + hash % kCount);
        draft(kKindsOfText[0].english).add({{"TID_ui", id}, {"Text_c", text}}, origin_);
        return id;
    }

    std::map<std::string_view, Draft> drafts_;
    std::string origin_;  // what is being read
};

}  // namespace

SheetContents readSheetSources(const std::filesystem::path& folder) {
    std::error_code error;
    // The set puts the files in order of their paths, since a directory is listed in no particular
    // order. That fixes the order of rows and which of two conflicting files is reported.
    const std::set<std::filesystem::path> files(std::filesystem::directory_iterator(folder, error), {});
    if (error) throw SheetError(folder.string() + ": " + error.message());
    Merger merger;
    for (const auto& file : files) merger.read(file);
    return merger.finish();
}

}  // namespace halvard
