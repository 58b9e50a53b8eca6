#pragma once

// For the sources of client/handlers/: what the client does with a kind of message, before the callback that
// waits for it runs (docs/requests.md). In the body, `message` is a Rec of that class.
//
//     HANDLER(OnNotiNotice, NotiNotice) { UIMgr::ShowToastNoticeMessagePanel(message->contents); }

#include "client/net/protocol/Message.h"

namespace halvard::RecvHandler {

// Inside a handler: the message is of no use, so the callback that waits for it fails.
void failRequest();
// Inside a handler: the message answers somebody else, so the callback goes on waiting.
void keepWaiting();

bool registerHandler(MessageType kind, void (*handler)(const Rec<Message>&));

}  // namespace halvard::RecvHandler

#define HANDLER(name, Class)                                                                         \
    static void handle##name(const ::halvard::Rec<Class>& message);                                  \
    static const bool registered##name = ::halvard::RecvHandler::registerHandler(                    \
        Class::kind,                                                                                 \
        [](const ::halvard::Rec<::halvard::Message>& any) { handle##name(messageAs<Class>(any)); }); \
    static void handle##name([[maybe_unused]] const ::halvard::Rec<Class>& message)
