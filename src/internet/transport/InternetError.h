#pragma once

// Why a server couldn't be asked or didn't answer. Messages and callers show these numbers.
namespace InternetError {

enum Code {
    NotOpen = 6,
    TimedOut = 12002,
    ServerText = 12003, // The exception itself holds the description.
    BadAddress = 12005,
    UnknownHost = 12007,
    Stopped = 12017, // The caller's progress object asked to stop.
    CannotConnect = 12029,
    ConnectionLost = 12030,
    UntrustedCertificate = 12045,
    NoStatus = 12150,
    BadReply = 12152,
    NoSecureChannel = 12157
};

} // namespace InternetError
