#pragma once

#include "base/strings/QCString.h"

// Bytes as hexadecimal text, two digits each. Written in upper case, read in either.

// Strict reader: any invalid digit clears ok, for good.
class CHexReader
{
public:
    // An invalid digit counts as 0.
    int Digit(ZnChar character);
    unsigned char Pair(const ZnChar* digits);
    bool PairTo(const ZnChar* digits, unsigned char* byte)
    {
        *byte = Pair(digits);
        return ok;
    }
    // The whole text; false at an odd length or an invalid digit.
    bool ReadBytes(const ZnChar* text, unsigned char* bytes);
    // At most count pairs; a text that ends before them, at a whole pair, is fine.
    bool ReadBytesN(const ZnChar* text, unsigned char* bytes, int count);

    bool ok = true;
};

QCString BytesToHex(const unsigned char* bytes, int count);
// Two digits, no terminator.
void ByteToHex(unsigned char value, ZnChar* digits);

// Lenient reader of stored ids: always fills count bytes. A bad first digit counts as 0,
// behind a bad second one the byte is the first digit; past the end of the text all are 0.
void HexTextToBytes(unsigned char* out, const char* text, unsigned count = 16);
void HexTextToBytes(unsigned char* out, const ZnChar* text, unsigned count = 16);
