#pragma once

#include "base/strings/QCString.h"

// Converts bytes to and from hexadecimal text, two digits each. Digits are written in upper case and read in either
// case.

// A strict reader of hexadecimal text: the first invalid digit clears ok, and nothing sets it again.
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
    // Reads the whole text. Returns false for an odd length or an invalid digit.
    bool ReadBytes(const ZnChar* text, unsigned char* bytes);
    // Reads at most count bytes. A shorter text is accepted when it ends after a whole pair of digits.
    bool ReadBytesN(const ZnChar* text, unsigned char* bytes, int count);

    bool ok = true;
};

QCString BytesToHex(const unsigned char* bytes, int count);
// Writes two digits and no terminator.
void ByteToHex(unsigned char value, ZnChar* digits);

// A lenient reader for stored ids, which always fills count bytes. An invalid first digit counts as 0; with an invalid
// second digit the byte is the value of the first. Bytes beyond the end of the text are 0.
void HexTextToBytes(unsigned char* out, const char* text, unsigned count = 16);
void HexTextToBytes(unsigned char* out, const ZnChar* text, unsigned count = 16);
