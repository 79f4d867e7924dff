#include "internet/response/EncodingRule.h"

namespace {

constexpr char gzip[] = "Accept-Encoding: gzip, deflate, compress;q=1";
constexpr char enciphered[] = "Accept-Encoding: ZnGzip";
constexpr char marked[] = "Zenta-Extension: GzZenta\r\nAccept-Encoding: gzip, deflate, compress;q=1";

} // namespace

const EncodingRule& GetEncodingRule(CHttp::EncodingType type)
{
    using Unpacking = EncodingRule::Unpacking;
    static constexpr EncodingRule rules[] = {
        {CHttp::EncodingNone, "", false, false, "", Unpacking::None},
        {CHttp::EncodingGzipKept, gzip, false, false, ".gz", Unpacking::None},
        {CHttp::EncodingGzip, gzip, false, false, ".gz", Unpacking::Gunzip},
        {CHttp::EncodingEnciphered, enciphered, false, false, ".gz", Unpacking::DecipherAndGunzip},
        {CHttp::EncodingMarkedKept, marked, false, false, ".mgz", Unpacking::None},
        {CHttp::EncodingMarked, marked, true, false, ".gz", Unpacking::Gunzip},
        {CHttp::EncodingGzipIfEncoded, gzip, false, true, ".gz", Unpacking::Gunzip},
        {CHttp::EncodingEncipheredIfEncoded, enciphered, false, true, ".gz", Unpacking::DecipherAndGunzip},
        {CHttp::EncodingMarkedIfEncoded, marked, true, true, ".gz", Unpacking::Gunzip},
    };
    for (const EncodingRule& rule : rules) {
        if (rule.type == type)
            return rule;
    }
    return rules[0];
}
