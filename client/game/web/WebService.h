#pragma once

// Calls of the operator's small web services, which speak JSON. Each answers its callback once, in a later
// frame and within 15 seconds. The log never tells what was sent or received: there are keys and names in it.

#include <optional>

#include "engine/data/Json.h"
#include "engine/objects/Action.h"
#include "engine/services/WebRequest.h"

namespace halvard::WebService {

// With the operator's key.
WebQuery jsonQuery(std::string method, std::string address, std::string body = {});

// The name stands for the call in the log and among the latest calls of the development mode.
void send(std::string name, WebQuery query, Action<const WebAnswer&> callback);
void reportFailure(std::string_view name, std::string_view reason);

// Nothing if the call has failed or its answer is no such record.
template <class Response>
std::optional<Response> read(std::string_view name, const WebAnswer& answer) {
    if (!answer.ok()) return std::nullopt;
    JsonReader in(answer.body);
    Response response;
    readJson(in, response);
    if (in.error().empty() && !in.isNull()) return response;
    reportFailure(name, "the answer is unreadable");
    return std::nullopt;
}

template <class Response>
void call(std::string name, WebQuery query, Action<std::optional<Response>> callback) {
    send(name, std::move(query),
         [name, callback](const WebAnswer& answer) { callback(read<Response>(name, answer)); });
}

// Stands in for the network from now on.
void useHost(std::function<WebAnswer(const WebQuery&)> host);

}  // namespace halvard::WebService
