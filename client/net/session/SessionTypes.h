#pragma once

// The words that a session shares with its users: protocols, events, errors and options.

#include <cstdint>
#include <string>

#include "engine/core/Reflect.h"

namespace halvard {

enum class TransportProtocol : int32_t { kDefault = 0, kTcp = 1, kUdp = 2, kHttp = 3, kWebsocket = 4 };
NAMES(TransportProtocol, kDefault, kTcp, kUdp, kHttp, kWebsocket)

enum class OrvEncoding : int32_t { kNone = 0, kJson = 1, kProtobuf = 2 };
NAMES(OrvEncoding, kNone, kJson, kProtobuf)

// Whether a transport can be made of these.
constexpr bool isUsable(TransportProtocol protocol, OrvEncoding encoding) {
    return protocol >= TransportProtocol::kTcp && protocol <= TransportProtocol::kWebsocket &&
           (encoding == OrvEncoding::kJson || encoding == OrvEncoding::kProtobuf);
}

enum class SessionEventType : int32_t {
    kOpened = 0,     // the server gave the session an id
    kConnected = 1,  // every transport carries the session
    kStopped = 2,    // no transport is left; connecting again resumes the session
    kClosed = 3,     // the server ended the session
    kRedirectStarted = 4,
    kRedirectSucceeded = 5,
    kRedirectFailed = 6
};
NAMES(SessionEventType, kOpened, kConnected, kStopped, kClosed, kRedirectStarted, kRedirectSucceeded,
      kRedirectFailed)

enum class TransportEventType : int32_t { kStarted = 0, kStopped = 1, kReconnecting = 2 };
NAMES(TransportEventType, kStarted, kStopped, kReconnecting)

struct TransportError {
    enum Type : int32_t {
        kNone = 0,
        kStartingFailed = 1,
        kConnectionTimeout = 2,
        kEncryptionFailed = 3,
        kDeserializeFailed = 4,
        kSendingFailed = 5,
        kReceivingFailed = 6,
        kRequestFailed = 7,
        kWebsocketError = 8,
        kDisconnected = 9
    };

    Type type = kNone;
    std::string message;
};
NAMES(TransportError::Type, kNone, kStartingFailed, kConnectionTimeout, kEncryptionFailed, kDeserializeFailed,
      kSendingFailed, kReceivingFailed, kRequestFailed, kWebsocketError, kDisconnected)

enum class EncryptionType : int32_t {
    kNoneEncryption = 0,
    kDefaultEncryption = 100,  // whatever the transport uses
    kDummyEncryption = 101,    // labelled as encrypted, but plain
    kZarnikEngine1Encryption = 102,
    kZarnikEngine2Encryption = 103,
    kChaCha20Encryption = 104,
    kAes128Encryption = 105
};
NAMES(EncryptionType, kNoneEncryption, kDefaultEncryption, kDummyEncryption, kZarnikEngine1Encryption,
      kZarnikEngine2Encryption, kChaCha20Encryption, kAes128Encryption)

enum class OrvCompressionType : int32_t { kNone = 0, kZstd = 1, kDeflate = 2 };

// All times are in seconds.
struct SessionOption {
    bool sessionReliability = false;  // over TCP, every message arrives exactly once, also across reconnects
    float delayedAckInterval = 0;     // 0 acknowledges each message at once
    bool sendSessionIdOnlyOnce = false;
    int32_t redirectTimeout = 10;
    bool useRedirectQueue = false;    // messages sent during a redirect wait for the new server
    std::string encryptionPublicKey;  // the server's, 64 hexadecimal digits; empty: OrvexEncryptor's
};

// One record serves every protocol; each reads what concerns it.
struct TransportOption {
    EncryptionType Encryption = EncryptionType::kDefaultEncryption;
    OrvCompressionType CompressionType = OrvCompressionType::kNone;
    bool SequenceValidation = false;  // numbers the messages, so that the server can check their order
    float ConnectionTimeout = 10;     // for each step until the session is established; 0 waits for ever
    bool AllowPlainMessages = false;  // accepts unencrypted messages where a cipher was agreed

    // TCP
    bool AutoReconnect = false;
    bool DisableNagle = false;
    bool EnablePing = false;
    bool EnablePingLog = false;
    int32_t PingIntervalSeconds = 0;  // 0: every 3 s
    float PingTimeoutSeconds = 0;     // 0 waits for ever
    bool UseTLS = false;

    // HTTP
    bool HTTPS = false;
    bool UseWWW = false;  // asks with GET where there is nothing to send

    // Websocket
    bool WSS = false;  // over TLS

    void SetPing(int32_t interval, float timeout, bool log = false) {
        EnablePing = true;
        EnablePingLog = log;
        PingIntervalSeconds = interval;
        PingTimeoutSeconds = timeout;
    }

    bool operator==(const TransportOption&) const = default;
};
using TcpTransportOption = TransportOption;
using HttpTransportOption = TransportOption;
using WebsocketTransportOption = TransportOption;

struct HostAddr {
    std::string host;
    uint16_t port = 0;

    bool operator==(const HostAddr&) const = default;
};

}  // namespace halvard
