#pragma once

#include "platform/text/ZnChar.h"

#include <algorithm>
#include <string_view>

// An entity and the character that it stands for. Entities come in groups, because the readers and writers of XML
// each know a different subset.
struct XmlEntity
{
    enum Group : unsigned {
        // The characters that would be taken for markup in a text.
        Markup = 1,
        // The two quotes, in the forms that both XML and HTML understand.
        Quotes = 2,
        // Entities that occur in other programs' documents and are never written.
        Foreign = 4,
    };

    static constexpr int MaxLength = 6;

    // A string literal, so text.data() is terminated.
    std::string_view text;
    ZnChar character;
    Group group;

    constexpr int GetLength() const { return static_cast<int>(text.size()); }
};

inline constexpr XmlEntity XmlEntities[] = {
    {"&amp;", '&', XmlEntity::Markup},
    {"&lt;", '<', XmlEntity::Markup},
    {"&gt;", '>', XmlEntity::Markup},
    {"&quot;", '"', XmlEntity::Quotes},
    {"&#39;", '\'', XmlEntity::Quotes},
    {"&apos;", '\'', XmlEntity::Foreign},
    {"&nbsp;", ' ', XmlEntity::Foreign},
};

// Returns the entity that stands for the character; null when the given groups have none.
constexpr const XmlEntity* FindXmlEntity(ZnChar character, unsigned groups)
{
    for (const XmlEntity& entity : XmlEntities) {
        if (entity.character == character && (entity.group & groups))
            return &entity;
    }
    return nullptr;
}

// Returns the entity with which the text begins; null when the given groups have none. Reads no further than end.
template<class Char> const XmlEntity* MatchXmlEntity(const Char* begin, const Char* end, unsigned groups)
{
    const auto isSame = [](char wanted, Char found) { return ToZnChar(wanted) == ToZnChar(found); };
    for (const XmlEntity& entity : XmlEntities) {
        const bool isCandidate = (entity.group & groups) && entity.GetLength() <= end - begin;
        if (isCandidate && std::equal(entity.text.begin(), entity.text.end(), begin, isSame))
            return &entity;
    }
    return nullptr;
}
