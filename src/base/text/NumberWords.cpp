#include "base/text/NumberWords.h"

#include <QStringList>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <limits>

namespace {

struct ScaleWord
{
    qint64 value;
    const char16_t* word;
};

// The words of one language and the ways in which it joins them.
struct Language
{
    bool unitBeforeTens;
    const char16_t* minus;
    // The separator stands between "deux" and "cent"; the plural ending follows a whole number of hundreds.
    const char16_t* hundredsSeparator;
    const char16_t* hundredsPlural;
    const char16_t* and_;
    std::array<const char16_t*, 20> units;
    // The words for 20 to 90. An empty word continues from the ten before it, as French does for 70 and 90.
    std::array<const char16_t*, 8> tens;
    // The form that each unit takes when it is joined to a ten.
    std::array<const char16_t*, 10> compounds;
    std::array<ScaleWord, 4> scale;
    // The words for tenths, hundredths and so on, up to 8 decimals.
    std::array<const char16_t*, 8> fractions;
};

// clang-format off
constexpr Language dutch = {
    true, u"min ", u"", u"", u" en ",
    {u"nul", u"één", u"twee", u"drie", u"vier", u"vijf", u"zes", u"zeven", u"acht", u"negen", u"tien", u"elf",
        u"twaalf", u"dertien", u"veertien", u"vijftien", u"zestien", u"zeventien", u"achttien", u"negentien"},
    {u"twintig", u"dertig", u"veertig", u"vijftig", u"zestig", u"zeventig", u"tachtig", u"negentig"},
    {u"", u"éénen", u"tweeën", u"drieën", u"vieren", u"vijfen", u"zesen", u"zevenen", u"achten", u"negenen"},
    {{{1000000000, u"miljard"}, {1000000, u"miljoen"}, {1000, u"duizend"}, {100, u"honderd"}}},
    {u"tienden", u"honderdsten", u"duizendsten", u"tienduizendsten", u"honderdduizendsten", u"miljoensten",
        u"tien miljoensten", u"honderd miljoensten"},
};

constexpr Language french = {
    false, u"moins ", u" ", u"s", u" et ",
    {u"zéro", u"un", u"deux", u"trois", u"quatre", u"cinq", u"six", u"sept", u"huit", u"neuf", u"dix", u"onze",
        u"douze", u"treize", u"quatorze", u"quinze", u"seize", u"dix-sept", u"dix-huit", u"dix-neuf"},
    {u"vingt", u"trente", u"quarante", u"cinquante", u"soixante", u"", u"quatre-vingts", u""},
    {u"", u" et un", u"-deux", u"-trois", u"-quatre", u"-cinq", u"-six", u"-sept", u"-huit", u"-neuf"},
    {{{1000000000, u"milliard"}, {1000000, u"million"}, {1000, u"mille"}, {100, u"cent"}}},
    {u"dixième", u"centième", u"millième", u"dix-millième", u"cent millième", u"millionième", u"dix-millionième",
        u"cent millionième"},
};

constexpr std::array<const char16_t*, 20> dutchOrdinalUnits = {
    u"nulste", u"eerste", u"tweede", u"derde", u"vierde", u"vijfde", u"zesde", u"zevende", u"achtste", u"negende",
    u"tiende", u"elfde", u"twaalfde", u"dertiende", u"veertiende", u"vijftiende", u"zestiende", u"zeventiende",
    u"achttiende", u"negentiende",
};
// clang-format on

constexpr int frenchId = 12;

const Language& LanguageOf(int languageId)
{
    return languageId == frenchId ? french : dutch;
}

QString Word(const char16_t* word)
{
    return ToQString(word);
}

// Writes a number below 100.
QString SmallWords(int number, const Language& language)
{
    const auto word = [](const auto& words, int place) { return Word(words[static_cast<std::size_t>(place)]); };
    if (number < 20)
        return word(language.units, number);
    const int ten = number / 10 - 2;
    const int unit = number % 10;
    const QString tenWord = word(language.tens, ten);
    if (tenWord.isEmpty())
        return word(language.tens, ten - 1) + ' ' + word(language.units, unit + 10);
    const QString compound = word(language.compounds, unit);
    return language.unitBeforeTens ? compound + tenWord : tenWord + compound;
}

QString Cardinal(qint64 number, const Language& language);

// Writes a count with its scale word, as in "twee duizend" or "deux cents". One hundred and one thousand are written
// without the count.
QString ScaledWords(qint64 count, const ScaleWord& scale, bool whole, const Language& language)
{
    const QString word = Word(scale.word);
    if (count == 1 && scale.value <= 1000)
        return word;
    const QString counted = Cardinal(count, language);
    if (scale.value != 100)
        return counted + ' ' + word;
    return counted + Word(language.hundredsSeparator) + word + (whole ? Word(language.hundredsPlural) : QString());
}

QString Cardinal(qint64 number, const Language& language)
{
    QStringList words;
    for (const ScaleWord& scale : language.scale) {
        if (number < scale.value)
            continue;
        const qint64 rest = number % scale.value;
        words += ScaledWords(number / scale.value, scale, rest == 0, language);
        number = rest;
    }
    if (number > 0 || words.isEmpty())
        words += SmallWords(static_cast<int>(number), language);
    return words.join(' ');
}

QString Signed(bool negative, const QString& words, const Language& language)
{
    return negative ? Word(language.minus) + words : words;
}

// A French ordinal ends in "ième" in place of the number's silent letters.
QString FrenchOrdinal(int number)
{
    if (number == 1)
        return QStringLiteral("premier");
    QString words = Cardinal(number, french);
    if (words.endsWith(QLatin1String("cinq")))
        words += 'u';
    else if (words.endsWith(QLatin1String("neuf")))
        words.replace(words.size() - 1, 1, 'v');
    else if (words.endsWith('e') || words.endsWith(QLatin1String("vingts")))
        words.chop(1);
    return words + QStringLiteral(u"ième");
}

QString DutchOrdinal(int number)
{
    return number < 20 ? Word(dutchOrdinalUnits[static_cast<std::size_t>(number)])
                       : Cardinal(number, dutch) + QStringLiteral("ste");
}

// A number split into its whole part and a count of parts, rounded to the nearest one.
struct Split
{
    Split(double number, qint64 parts)
    {
        constexpr double limit = 9e15;
        const double magnitude = std::fabs(number) < limit ? std::fabs(number) : std::isnan(number) ? 0 : limit;
        whole = static_cast<qint64>(magnitude);
        fraction = static_cast<qint64>((magnitude - std::floor(magnitude)) * static_cast<double>(parts) + 0.5);
        if (fraction == parts) {
            ++whole;
            fraction = 0;
        }
        negative = number < 0 && (whole || fraction);
    }

    qint64 whole;
    qint64 fraction;
    bool negative;
};

} // namespace

int LanguageIdFromLocale(const QLocale& locale)
{
    switch (locale.language()) {
    case QLocale::English: return 9;
    case QLocale::French: return frenchId;
    default: return 19;
    }
}

QCString NumberToWords(qint64 number, int languageId)
{
    const Language& language = LanguageOf(languageId);
    // The lowest number has no positive counterpart.
    const qint64 magnitude = number < 0 ? -std::max(number, -std::numeric_limits<qint64>::max()) : number;
    return Signed(number < 0, Cardinal(magnitude, language), language);
}

QCString NumberToOrdinal(int number, int languageId)
{
    if (number > 100)
        return QStringLiteral("NumberToOrdinal: Not Yes Supported");
    if (number < -100)
        return {};
    const int magnitude = std::abs(number);
    const QString words = languageId == frenchId ? FrenchOrdinal(magnitude) : DutchOrdinal(magnitude);
    return Signed(number < 0, words, LanguageOf(languageId));
}

QCString AmountToWords(double amount, int languageId)
{
    const Language& language = LanguageOf(languageId);
    const Split split(amount, 100);
    QString words = Cardinal(split.whole, language) + QStringLiteral(" euro");
    if (split.fraction)
        words += ' ' + Cardinal(split.fraction, language) + QStringLiteral(" cent");
    return Signed(split.negative, words, language);
}

QCString DecimalToWords(double number, int decimals, int languageId)
{
    const Language& language = LanguageOf(languageId);
    const int place = std::clamp(decimals, 0, 8);
    const Split split(number, static_cast<qint64>(std::pow(10, place) + 0.5));
    QString words = Cardinal(split.whole, language);
    if (split.fraction)
        words += Word(language.and_) + Cardinal(split.fraction, language) + ' '
                 + Word(language.fractions[static_cast<std::size_t>(place - 1)]);
    return Signed(split.negative, words, language);
}
