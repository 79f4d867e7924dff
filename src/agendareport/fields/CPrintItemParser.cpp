#include "agendareport/fields/CPrintItemParser.h"

#include "report/definitions/expressions/CPrintExpressionParse.h"

#include <algorithm>

namespace Zadeve {

namespace {

template<auto member> CPrintField Field(const ZnChar* name)
{
    return CPrintField::Make<member>(name);
}

struct CPrintParseStudent : CPrintItemParser
{
    explicit CPrintParseStudent(const CParts& parts)
        : CPrintItemParser(parts, ItemTp::Student,
            {Field<&CPrintedStudent::name>(u"Name"), Field<&CPrintedStudent::firstName>(u"FirstName"),
                Field<&CPrintedStudent::schoolClass>(u"Class")})
    {
    }
};

struct CPrintParseTeacher : CPrintItemParser
{
    explicit CPrintParseTeacher(const CParts& parts)
        : CPrintItemParser(parts, ItemTp::Teacher, {Field<&CPrintedTeacher::name>(u"FullName")})
    {
    }
};

struct CPrintParseDay : CPrintItemParser
{
    explicit CPrintParseDay(const CParts& parts)
        : CPrintItemParser(parts, ItemTp::Day, {Field<&CPrintedDay::date>(u"Date")})
    {
    }
};

struct CPrintParseHour : CPrintItemParser
{
    explicit CPrintParseHour(const CParts& parts)
        : CPrintItemParser(parts, ItemTp::Hour,
            {Field<&CPrintedHour::start>(u"Start"), Field<&CPrintedHour::end>(u"End"),
                Field<&CPrintedHour::displayText>(u"DefaultText"), Field<&CPrintedHour::roomNames>(u"RoomNames"),
                Field<&CPrintedHour::courseHour>(u"CourseHour"), Field<&CPrintedHour::course>(u"Course"),
                Field<&CPrintedHour::day>(u"Day"), Field<&CPrintedHour::hasError>(u"HasError"),
                Field<&CPrintedHour::hasInfos>(u"HasInfos")})
    {
    }
};

struct CPrintParseCourseHour : CPrintItemParser
{
    explicit CPrintParseCourseHour(const CParts& parts)
        : CPrintItemParser(parts, ItemTp::CourseHour, {Field<&CPrintedCourseHour::course>(u"Course")})
    {
    }
};

struct CPrintParseCourse : CPrintItemParser
{
    explicit CPrintParseCourse(const CParts& parts)
        : CPrintItemParser(parts, ItemTp::Course,
            {Field<&CPrintedCourse::teacher>(u"Teacher"), Field<&CPrintedCourse::subject>(u"Subject"),
                Field<&CPrintedCourse::classNames>(u"ClassNames")})
    {
    }
};

struct CPrintParseInfo : CPrintItemParser
{
    explicit CPrintParseInfo(const CParts& parts)
        : CPrintItemParser(parts, ItemTp::Info,
            {Field<&CPrintedInfo::text>(u"Text"), Field<&CPrintedInfo::category>(u"Category"),
                Field<&CPrintedInfo::start>(u"Start"), Field<&CPrintedInfo::end>(u"End"),
                Field<&CPrintedInfo::hasError>(u"HasError")})
    {
    }
};

struct CPrintParseInfoCategory : CPrintItemParser
{
    // "IsAcitivity" is misspelt on purpose: the schools' definitions spell it this way.
    explicit CPrintParseInfoCategory(const CParts& parts)
        : CPrintItemParser(parts, ItemTp::InfoCategory,
            {Field<&CPrintedInfoCategory::name>(u"Name"), Field<&CPrintedInfoCategory::inSurvey>(u"InSurvey"),
                Field<&CPrintedInfoCategory::isPrivate>(u"IsPrivate"),
                Field<&CPrintedInfoCategory::isActivity>(u"IsAcitivity")})
    {
    }
};

struct CPrintParseSubject : CPrintItemParser
{
    explicit CPrintParseSubject(const CParts& parts)
        : CPrintItemParser(parts, ItemTp::Subject, {Field<&CPrintedSubject::name>(u"Name")})
    {
    }
};

struct CPrintParseClass : CPrintItemParser
{
    explicit CPrintParseClass(const CParts& parts)
        : CPrintItemParser(parts, ItemTp::Class, {Field<&CPrintedClass::abbreviation>(u"Name")})
    {
    }
};

template<class... Parsers> void Add(std::vector<std::unique_ptr<CPrintItemParser>>& parsers, const CParts& parts)
{
    (parsers.push_back(std::make_unique<Parsers>(parts)), ...);
}

} // namespace

CExpressionHolder CPrintItemParser::ParseField(const ZnChar** position, const CExpressionHolder& object) const
{
    const ZnChar* next = *position;
    const QCString word = CPrintExpressionParse::ReadWord(&next);
    const auto field =
        std::find_if(m_fields.begin(), m_fields.end(), [&](const CPrintField& known) { return word == known.name; });
    if (field == m_fields.end())
        return {};

    CExpressionHolder node;
    if (const CPrintItemParser* parser = m_parts.Find(field->subObjectKind)) {
        node = new CPrintExpressionSubObject(object, *field);
        node->SetOwner(new CObjectParser(*parser));
        if (const ZnChar* member = next; CPrintExpressionParse::TakeMark(&member, '.')) {
            node = parser->ParseField(&member, node);
            next = member;
        }
    } else {
        node = new CPrintExpressionBase(object, *field);
    }
    if (node)
        *position = next;
    return node;
}

void CParts::RegisterPrintParsers()
{
    Add<CPrintParseStudent, CPrintParseTeacher, CPrintParseDay, CPrintParseHour, CPrintParseCourseHour,
        CPrintParseCourse, CPrintParseInfo, CPrintParseInfoCategory, CPrintParseSubject, CPrintParseClass>(m_parsers,
        *this);
}

const CPrintItemParser* CParts::Find(ItemTp kind) const
{
    const auto found =
        std::find_if(m_parsers.begin(), m_parsers.end(), [=](const auto& parser) { return parser->GetKind() == kind; });
    return found == m_parsers.end() ? nullptr : found->get();
}

ItemTp FindItemKind(const QString& word)
{
    static constexpr std::pair<const ZnChar*, ItemTp> kinds[] = {
        {u"Student", ItemTp::Student},
        {u"Teacher", ItemTp::Teacher},
        {u"Day", ItemTp::Day},
        {u"Hour", ItemTp::Hour},
        {u"CourseHour", ItemTp::CourseHour},
        {u"Course", ItemTp::Course},
        {u"Info", ItemTp::Info},
        {u"InfoCategory", ItemTp::InfoCategory},
        {u"Subject", ItemTp::Subject},
        {u"Class", ItemTp::Class},
    };
    for (const auto& [name, kind] : kinds) {
        if (QStringView(word) == QStringView(name))
            return kind;
    }
    return ItemTp::Unknown;
}

} // namespace Zadeve
