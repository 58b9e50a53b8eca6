/*
 * Asks the C library's "C.UTF-8" locale about characters, whatever locale the program itself uses.
 */
#include "client/base/Letters.h"

#include <clocale>
#include <cwctype>

namespace halvard {

bool isOfWord(char32_t c) {
    static const locale_t unicode = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    // Without that locale everything beyond ASCII counts as part of a word, punctuation too.
    if (!unicode) return c >= 0x80 || isLatinLetter(c) || isDecimalDigit(c) || c == '_';
    return iswalnum_l(c, unicode) || c == '_';
}

}  // namespace halvard
