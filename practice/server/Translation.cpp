/*
 * Answers a translation request by returning the text with the target language in brackets before
 * it; both are cut out of a multipart form.
 */
#include "practice/server/Translation.h"

#include <nlohmann/json.hpp>

namespace halvard::practice {

// The form begins with the line that lies between its fields.
static std::string fieldOf(std::string_view form, std::string_view name) {
    const std::string start = "name=\"" + std::string(name) + "\"\r\n\r\n";
    const size_t at = form.find(start);
    if (at == form.npos) return {};
    // The end mark is built from the form's first line, so this must come before remove_prefix
    // cuts that line off.
    const std::string end = "\r\n" + std::string(form.substr(0, form.find("\r\n")));
    form.remove_prefix(at + start.size());
    return std::string(form.substr(0, form.find(end)));
}

std::optional<std::string> answerTranslation(std::string_view path, std::string_view form) {
    if (path != "/language/translate/v2") return std::nullopt;
    const std::string text = "(" + fieldOf(form, "target") + ") " + fieldOf(form, "q");
    const nlohmann::json answer = {{"data", {{"translations", {{{"translatedText", text}}}}}}};
    // Bytes that are not UTF-8 are replaced; by default dump would throw.
    return answer.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

}  // namespace halvard::practice
