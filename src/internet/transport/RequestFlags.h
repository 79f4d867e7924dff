#pragma once

// Flags of a request that callers set and read. Only Secure has an effect: it chooses TLS. Whatever the others say,
// nothing is cached and each request has a connection of its own.
namespace RequestFlags {

enum Flag : unsigned {
    FormsSubmit = 0x00000040,
    KeepConnection = 0x00400000,
    Secure = 0x00800000,
    NoCacheWrite = 0x04000000,
    Reload = 0x80000000
};

} // namespace RequestFlags
