#!/usr/bin/env python3
"""Makes the row classes and column lists of all tables: generate.py OUTPUT_FOLDER TABLE_FILE..."""

import re
import sys
from pathlib import Path

TYPES = {
    "b": ("uint8_t", "UInt8"),
    "s": ("int16_t", "Int16"),
    "i": ("int32_t", "Int32"),
    "ui": ("uint32_t", "UInt32"),
    "l": ("int64_t", "Int64"),
    "ul": ("uint64_t", "UInt64"),
    "f": ("float", "Float"),
    "c": ("std::string_view", "Text"),
    "j": ("JsonCustomData", "List"),
}


class Sheet:
    def __init__(self, name, options):
        self.name = name
        self.row = name + "Info"
        self.columns = []  # key, field, type suffix
        self.unique = "unique" in options
        self.sorted = self.unique or "sorted" in options
        self.last_wins = self.sorted or "last" in options
        unknown = set(options) - {"sorted", "last", "unique"}
        if unknown:
            raise ValueError(f"unknown option {unknown.pop()}")


class Table:
    def __init__(self, path):
        self.name = path.stem  # MonsterLowData
        self.word = self.name.removesuffix("LowData")
        self.sheets = []
        for number, line in enumerate(path.read_text().splitlines(), 1):
            words = line.split("#")[0].split()
            try:
                if words[:1] == ["sheet"]:
                    self.sheets.append(Sheet(words[1], words[2:]))
                elif words:
                    self.sheets[-1].columns += [self.column(key) for key in words]
            except (ValueError, IndexError) as error:
                sys.exit(f"{path}:{number}: {error}")
        for sheet in self.sheets:
            if not sheet.columns or sheet.columns[0][2] != "ui":
                sys.exit(f"{path}: the first column of {sheet.name} is no id")

    @staticmethod
    def column(key):
        match = re.fullmatch(r"(\w+)_([a-z]+)", key)
        if not match or match[2] not in TYPES:
            raise ValueError(f"{key} is no column key with a type")
        return key, match[1], match[2]


def header(table):
    lines = ["#pragma once", "", '#include "client/data/Sheet.h"', "", f"namespace halvard::{table.name} {{", ""]
    for sheet in table.sheets:
        lines.append(f"struct {sheet.row} {{")
        for _, field, suffix in sheet.columns:
            type_name = TYPES[suffix][0]
            lines.append(f"    {type_name} {field}{'' if suffix in 'cj' else ' = 0'};")
        lines += ["};", f"extern Sheet<{sheet.row}> {sheet.row}List;", ""]
    return lines + ["}"]


def forward(tables):
    lines = ["#pragma once", "", "// Declares the row classes and sheets of all tables.", ""]
    lines += ["namespace halvard { template <class T> class Sheet; }"]
    for table in tables:
        lines.append(f"namespace halvard::{table.name} {{")
        lines += [f"struct {sheet.row}; extern Sheet<{sheet.row}> {sheet.row}List;" for sheet in table.sheets]
        lines.append("}")
    return lines


def source(tables):
    lines = [f'#include "client/data/tables/{table.name}.h"' for table in tables]
    lines += ['#include "client/data/Tables.h"', "", "#include <cstddef>", ""]
    for table in tables:
        lines.append(f"namespace halvard::{table.name} {{")
        for sheet in table.sheets:
            lines.append(f"static constexpr Column {sheet.row}Columns[] = {{")
            for key, field, suffix in sheet.columns:
                lines.append(f'    {{"{key}", CellType::{TYPES[suffix][1]}, offsetof({sheet.row}, {field})}},')
            flags = ", ".join(str(flag).lower() for flag in (sheet.sorted, sheet.last_wins, sheet.unique))
            lines += [
                "};",
                f"static constexpr SheetLayout {sheet.row}Layout{{",
                f'    "{table.word}_{sheet.name}", "{table.name}+{sheet.row}",',
                f"    {sheet.row}Columns, sizeof({sheet.row}), {flags}}};",
                f"constinit Sheet<{sheet.row}> {sheet.row}List({sheet.row}Layout);",
            ]
        lists = ", ".join(f"&{sheet.row}List" for sheet in table.sheets)
        lines += [f"static constexpr SheetBase* sheets[] = {{{lists}}};", "}", ""]
    lines += ["namespace halvard {", "static constexpr DataTable tables[] = {"]
    lines += [f'    {{"{table.word}", {table.name}::sheets}},' for table in tables]
    return lines + ["};", "std::span<const DataTable> allTables() { return tables; }", "}"]


def write(path, lines):
    text = "\n".join(lines) + "\n"
    if not path.exists() or path.read_text() != text:
        path.write_text(text)


def main():
    folder = Path(sys.argv[1])
    folder.mkdir(parents=True, exist_ok=True)
    tables = [Table(Path(name)) for name in sorted(sys.argv[2:])]
    for table in tables:
        write(folder / f"{table.name}.h", header(table))
    write(folder / "Forward.h", forward(tables))
    write(folder / "Tables.cpp", source(tables))


main()
