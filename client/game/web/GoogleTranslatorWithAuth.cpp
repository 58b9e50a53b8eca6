/*
 * Posts a text to the translation service and hands the first translation to the callback. The
 * query goes through WebService, which reads the JSON answer into TranslateData; a failed call, an
 * empty list and an empty text all reach the callback as nullopt.
 */
#include "client/game/web/GoogleTranslatorWithAuth.h"

#include "client/game/boot/Auth.h"
#include "client/game/boot/Keys.h"
#include "client/game/web/WebService.h"

namespace halvard {
namespace {

// These three structs follow the nesting of the answer, data then translations then
// translatedText, so their field names must stay as the service spells them.
struct trText {
    std::string translatedText;
    FIELDS(trText, translatedText)
};
struct trData {
    std::vector<trText> translations;
    FIELDS(trData, translations)
};
struct TranslateData {
    trData data;
    FIELDS(TranslateData, data)
};

}  // namespace

void GoogleTranslatorWithAuth::TranslateText(const std::string& targetLanguage, const std::string& text,
                                             Action<std::optional<std::string>> callback) {
    const std::string path = "/language/translate/v2?key=" + escapeForAddress(HALVARD_TRANSLATION_KEY);
    // The format text asks for plain text; otherwise the service treats the line as HTML and may
    // return entities in place of quotes.
    WebQuery query = formQuery(Auth::instance().TranslationUrl + path,
                               {{"Content-Type", "application/json; charset=utf-8"},
                                {"target", targetLanguage},
                                {"format", "text"},
                                {"q", text}});
    query.sizeLimit = WebQuery::longestJson;
    WebService::call<TranslateData>("translation", std::move(query), [callback](auto response) {
        if (!response || response->data.translations.empty()) return callback(std::nullopt);
        const std::string& translated = response->data.translations.front().translatedText;
        callback(translated.empty() ? std::nullopt : std::optional(translated));
    });
}

}  // namespace halvard
