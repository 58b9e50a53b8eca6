#!/usr/bin/env python3
"""Makes the message classes, their tables and the catalogue: generate.py OUTPUT_FOLDER SCHEMA.proto...

Each schema gives a header and a source of its own, and in forward/ a header that only declares its classes. Files that
would not change are left alone.
"""

import re
import sys
from dataclasses import dataclass, field
from pathlib import Path

SCALARS = {  # type in the schema: (type in C++, ValueType)
    'uint32': ('uint32_t', 'u32'),
    'int32': ('int32_t', 'i32'),
    'uint64': ('uint64_t', 'u64'),
    'int64': ('int64_t', 'i64'),
    'bool': ('bool', 'boolean'),
    'float': ('float', 'f32'),
    'double': ('double', 'f64'),
    'string': ('std::string', 'text'),
    'bytes': ('std::string', 'bytes'),
}
TAKEN = {'kind', 'schema', 'messageSchema', 'unknownFields'}  # what a class has besides its fields


@dataclass
class Type:
    name: str  # as in C++, with the classes around it
    file: str

    @property
    def own_name(self):
        return self.name.split('::')[-1]

    @property
    def symbol(self):
        return self.name.replace('::', '_')


@dataclass
class Enum(Type):
    values: list = field(default_factory=list)  # (name, number)


@dataclass
class Message(Type):
    nested: list = field(default_factory=list)
    kinds: list = field(default_factory=list)  # (number, wire name)
    fields: list = field(default_factory=list)
    is_held: bool = False  # by another message


@dataclass
class Field:
    name: str
    number: int
    type: str
    repeated: bool
    plain: bool
    secret: bool
    held: Type = None  # unless the type is a scalar
    held_name: str = ''

    @property
    def item(self):
        """The C++ type of one value."""
        if not self.held:
            return SCALARS[self.type][0]
        return f'Rec<{self.held_name}>' if isinstance(self.held, Message) else self.held_name

    @property
    def form(self):
        if self.repeated:
            return 'list'
        return 'plain' if self.plain and self.item != 'std::string' else 'optional'

    @property
    def declaration(self):
        if self.form == 'list':
            return f'std::vector<{self.item}> {self.name};'
        if self.form == 'plain':
            return f'{self.item} {self.name}{{}};'
        if isinstance(self.held, Message):
            return f'{self.item} {self.name};'
        first = self.held.values[0][1] if self.held else 0
        default = f', {self.item}({first})' if first else ''
        return f'Opt<{self.item}{default}> {self.name};'


class Parser:
    """Reads the part of proto2 that the schemas use."""

    TOKEN = re.compile(r'\s+|//.*|(?P<token>"[^"]*"|-?[\w.]+|.)')

    def __init__(self, path):
        self.path = path
        self.tokens = [
            (match['token'], line)
            for line, text in enumerate(path.read_text().splitlines(), 1)
            for match in self.TOKEN.finditer(text)
            if match['token']
        ]
        self.next = 0

    def fail(self, text):
        sys.exit(f'{self.path}:{self.tokens[self.next - 1][1]}: {text}')

    def take(self, *expected):
        if self.next == len(self.tokens):
            self.fail('the file ends too early')
        token = self.tokens[self.next][0]
        self.next += 1
        if expected and token not in expected:
            self.fail(f'{" or ".join(expected)} expected, not {token}')
        return token

    def take_all(self, text):
        for token in text.split():
            self.take(token)

    def take_number(self):
        token = self.take()
        if not re.fullmatch(r'-?\d+', token):
            self.fail(f'{token} is no number')
        return int(token)

    def file(self):
        types = []
        while self.next < len(self.tokens):
            word = self.take('syntax', 'package', 'import', 'message', 'enum')
            if word == 'message':
                types.append(self.message(''))
            elif word == 'enum':
                types.append(self.enum(''))
            else:
                while self.take() != ';':
                    pass
        return types

    def options(self):
        """What stands between a number and its semicolon, as in [(plain) = true]."""
        options = set()
        while (word := self.take('[', ',', ']', ';')) != ';':
            if word != ']':
                self.take('(')
                options.add(self.take('plain', 'secret'))
                self.take_all(') = true')
        return options

    def enum(self, scope):
        enum = Enum(scope + self.take(), self.path.stem)
        self.take('{')
        while (name := self.take()) != '}':
            if name == 'option':
                self.take_all('allow_alias = true ;')
                continue
            self.take('=')
            enum.values.append((name, self.take_number()))
            self.take(';')
        return enum

    def kind(self):
        self.take_all('( kind ) = { number :')
        number = self.take_number()
        self.take_all('name :')
        name = self.take().strip('"')
        self.take_all('} ;')
        return number, name

    def field(self, repeated):
        type, name = self.take(), self.take()
        if name in TAKEN:
            self.fail(f'{name} cannot be the name of a field')
        self.take('=')
        number = self.take_number()
        options = self.options()
        return Field(name, number, type, repeated, 'plain' in options, 'secret' in options)

    def message(self, scope):
        message = Message(scope + self.take(), self.path.stem)
        self.take('{')
        while (word := self.take('message', 'enum', 'option', 'optional', 'repeated', '}')) != '}':
            if word == 'message':
                message.nested.append(self.message(message.name + '::'))
            elif word == 'enum':
                message.nested.append(self.enum(message.name + '::'))
            elif word == 'option':
                message.kinds.append(self.kind())
            else:
                message.fields.append(self.field(word == 'repeated'))
        message.fields.sort(key=lambda each: each.number)
        return message


def with_nested(types):
    for type in types:
        yield type
        yield from with_nested(getattr(type, 'nested', []))


def find_type(types, message, each):
    scope = message.name.split('::')
    for depth in range(len(scope), -1, -1):
        name = '::'.join([*scope[:depth], *each.type.split('.')])
        if name in types:
            return types[name]
    sys.exit(f'{message.file}: {message.name}.{each.name} is of the unknown type {each.type}')


def check_nesting(message, holders=()):
    """The decoder needs no limit of depth as long as no record can hold itself."""
    if message.name in holders:
        sys.exit(f'{message.file}: {message.name} holds itself')
    for each in message.fields:
        if isinstance(each.held, Message):
            check_nesting(each.held, (*holders, message.name))


def enum_header(enum):
    return [f'enum class {enum.own_name} : int32_t {{', *(f'    {name} = {n},' for name, n in enum.values), '};']


def message_header(message):
    lines = []
    for each in message.nested:
        lines += enum_header(each) if isinstance(each, Enum) else message_header(each)
    lines.append('static const MessageSchema schema;')
    if message.kinds:
        lines.append(f'static constexpr halvard::MessageType kind{{{message.kinds[0][0]}}};')
    lines += [each.declaration for each in message.fields]
    return [f'struct {message.own_name} final : MessageOf<{message.own_name}> {{', *('    ' + line for line in lines), '};']


def declaration(type):
    return f'enum class {type.name} : int32_t;' if isinstance(type, Enum) else f'struct {type.name};'


def forward(types):
    return ['#pragma once', '', '#include <cstdint>', '', 'namespace halvard {', *map(declaration, types), '}']


def header(types):
    every = list(with_nested(types))
    held = {each.held.name: each.held for message in every for each in getattr(message, 'fields', []) if each.held}
    lines = ['#pragma once', '', '#include "client/net/protocol/Message.h"', '', 'namespace halvard {', '']
    lines += [declaration(type) for name, type in sorted(held.items()) if '::' not in name]
    for type in types:
        lines += ['', *(enum_header(type) if isinstance(type, Enum) else message_header(type))]
    lines.append('')
    lines += [f'std::span<const EnumName<{type.name}>> enumNames({type.name});' for type in every if isinstance(type, Enum)]
    return [*lines, '', '}  // namespace halvard']


def names_source(name, symbol, values):
    return [
        f'constexpr EnumName<{name}> {symbol}Names[] = {{',
        *(f'    {{"{value}", {name}::{value}}},' for value, _ in values),
        '};',
        f'std::span<const EnumName<{name}>> enumNames({name}) {{ return {symbol}Names; }}',
    ]


def enum_source(enum):
    numbers = {number for _, number in enum.values}
    first, last = min(numbers), max(numbers)
    gaps = 'true' if len(numbers) <= last - first else 'false'
    return [
        *names_source(enum.name, enum.symbol, enum.values),
        f'constinit const EnumSchema {enum.symbol}Schema = {{',
        f'    [](int32_t value) {{ return nameOf({enum.name}(value)); }}, {first}, {last}, {gaps}}};',
    ]


def message_source(message):
    rows, writes = [], []
    for each in message.fields:
        wire = {'float': 5, 'double': 1, 'string': 2, 'bytes': 2}.get(each.type, 2 if isinstance(each.held, Message) else 0)
        declared = f', {each.held.symbol}Schema' if isinstance(each.held, Enum) else ''
        writes.append(f'    next = out.field(next, {each.number << 3 | wire}, m.{each.name}{declared});')
        type = values = record = 'nullptr'
        if not each.held:
            type = SCALARS[each.type][1]
        elif isinstance(each.held, Enum):
            type, values = 'enumeration', f'&{each.held.symbol}Schema'
        else:
            type, record = 'record', f'&{each.held.name}::schema'
        rows.append(f'    {{"{each.name}", {each.number}, {type}, {each.form}, '
                    f'offsetof({message.name}, {each.name}), {str(each.secret).lower()}, {values}, {record}}},')
    table = f'{message.symbol}Fields'
    access = f', heldAs<{message.name}>' if message.is_held else ''
    return [
        *([f'constexpr MessageField {table}[] = {{', *rows, '};'] if rows else []),
        f'char* write{message.symbol}([[maybe_unused]] const Message& message, char* next, [[maybe_unused]] Encoder& out) {{',
        *([f'    const auto& m = static_cast<const {message.name}&>(message);'] if rows else []),
        *writes,
        '    return next;',
        '}',
        f'constinit const MessageSchema {message.name}::schema =',
        f'    schemaOf<{message.name}>("{message.name}", {table if rows else "{}"}, write{message.symbol}{access});',
    ]


def source(types):
    every = list(with_nested(types))
    held = [each.held for message in every for each in getattr(message, 'fields', []) if each.held]
    lines = [f'#include "client/net/protocol/{file}.h"' for file in sorted({type.file for type in every + held})]
    lines += ['#include "client/net/protocol/Encoder.h"', '']
    lines += ['#pragma GCC diagnostic ignored "-Winvalid-offsetof"', '', 'namespace halvard {', '']
    lines += ['using enum ValueType;', 'using enum FieldForm;', '']
    enums = {type.symbol for type in every + held if isinstance(type, Enum)}
    lines += [f'extern const EnumSchema {symbol}Schema;' for symbol in sorted(enums)]
    for type in every:
        lines += ['', *(enum_source(type) if isinstance(type, Enum) else message_source(type))]
    return [*lines, '', '}  // namespace halvard']


def catalogue(files):
    messages = [type for types in files.values() for type in types if isinstance(type, Message)]
    kinds = sorted((number, name, message) for message in messages for number, name in message.kinds)
    for what in [number for number, _, _ in kinds], [name.lower() for _, name, _ in kinds]:
        if repeated := [each for each in what if what.count(each) > 1]:
            one, other, *_ = [message.name for number, name, message in kinds if repeated[0] in (number, name.lower())]
            sys.exit(f'{one} and {other} are both of the kind {repeated[0]}')
    kind_type = Enum('MessageType', '', [(name, number) for number, name, _ in kinds])
    return [
        '#pragma once', '', '#include "client/net/protocol/Message.h"', '', 'namespace halvard {', '',
        *enum_header(kind_type),
        'std::span<const EnumName<MessageType>> enumNames(MessageType);', '', '}  // namespace halvard',
    ], [
        *(f'#include "client/net/protocol/{file}.h"' for file in files),
        '#include "client/net/protocol/MessageTable.h"', '', 'namespace halvard {', '',
        *names_source('MessageType', 'MessageType', kind_type.values), '',
        'std::string_view MessageTable::Lookup(MessageType type) {',
        '    switch (int(type)) {',
        *(f'        case {number}: return "{name}";' for number, name, _ in kinds),
        '    }',
        '    return {};',
        '}', '',
        'const MessageSchema* MessageTable::GetType(MessageType type) {',
        '    switch (int(type)) {',
        *(f'        case {number}: return &{message.name}::schema;' for number, _, message in kinds),
        '    }',
        '    return nullptr;',
        '}', '',
        'std::span<const MessageSchema* const> MessageTable::classes() {',
        '    static constexpr const MessageSchema* all[] = {',
        *(f'        &{type.name}::schema,' for type in with_nested(messages) if isinstance(type, Message)),
        '    };',
        '    return all;',
        '}', '', '}  // namespace halvard',
    ]


def write(path, lines):
    text = '\n'.join(['// Made by generate.py from the .proto files.', *lines, ''])
    if not path.exists() or path.read_text() != text:
        path.write_text(text)


def main():
    folder, *schemas = map(Path, sys.argv[1:])
    files = {path.stem: Parser(path).file() for path in schemas}
    types = {}
    for type in with_nested(type for file in files.values() for type in file):
        if type.name in types:
            sys.exit(f'{type.file}: {type.name} is declared in {types[type.name].file} too')
        types[type.name] = type
    messages = [type for type in types.values() if isinstance(type, Message)]
    for message in messages:
        names = {each.name for each in message.fields}
        for each in message.fields:
            if each.type not in SCALARS:
                each.held = find_type(types, message, each)
                each.held.is_held = True
                # A field may be called like a type.
                each.held_name = ('halvard::' if each.held.name in names else '') + each.held.name
    for message in messages:
        check_nesting(message)

    (folder / 'forward').mkdir(parents=True, exist_ok=True)
    for name, file in files.items():
        write(folder / f'{name}.h', header(file))
        write(folder / f'{name}.cpp', source(file))
        write(folder / 'forward' / f'{name}.h', forward(file))
    kind_header, kind_source = catalogue(files)
    write(folder / 'MessageType.h', kind_header)
    write(folder / 'MessageType.cpp', kind_source)


if __name__ == '__main__':
    main()
