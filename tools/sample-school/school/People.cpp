#include "sample-school/school/People.h"

#include "sample-school/school/DataFile.h"
#include "sample-school/school/Dice.h"

#include <algorithm>

namespace {

constexpr int BeginnersAYear = 150;

int IdOf(int firstYear, int number)
{
    return firstYear % 100 * 1000 + number;
}

} // namespace

People::People(const SchoolPlan& plan)
{
    for (const QStringList& record : ReadDataFile(plan.Folder() + "/names.txt"))
        (record.value(0) == "first" ? m_firstNames : m_familyNames) += SplitList(record.value(1));
    for (int year = 0; year <= YearsAtSchool; ++year)
        m_classesOfYear.append(plan.ClassesOfYear(year));
}

People::Student People::StudentOf(int id) const
{
    return {id, m_familyNames.at(Throw(m_familyNames.size(), quint64(id), 1)),
        m_firstNames.at(Throw(m_firstNames.size(), quint64(id), 2))};
}

bool People::IsStudent(int id) const
{
    return id % 1000 >= 1 && id % 1000 <= BeginnersAYear;
}

QVector<int> People::Beginners(int schoolYear) const
{
    QVector<int> ids;
    for (int number = 1; number <= BeginnersAYear; ++number)
        ids.append(IdOf(schoolYear, number));
    return ids;
}

QVector<People::Student> People::StudentsOf(int schoolClass, Audience audience, int schoolYear) const
{
    QVector<Student> students;
    for (int year = 1; year <= YearsAtSchool; ++year) {
        const QVector<int>& classes = m_classesOfYear.at(year);
        const int place = classes.indexOf(schoolClass);
        for (int number = place + 1; place >= 0 && number <= BeginnersAYear; number += classes.size()) {
            const int id = IdOf(schoolYear - year + 1, number);
            if (IsAmong(audience, id))
                students.append(StudentOf(id));
        }
    }
    std::sort(students.begin(), students.end(), [](const Student& a, const Student& b) {
        return std::tie(a.name, a.firstName, a.id) < std::tie(b.name, b.firstName, b.id);
    });
    return students;
}

int People::ClassOfStudent(int id, int schoolYear) const
{
    const int year = schoolYear - FirstYearOf(id) + 1;
    if (!IsStudent(id) || year < 1 || year > YearsAtSchool)
        return -1;
    const QVector<int>& classes = m_classesOfYear.at(year);
    return classes.at((id % 1000 - 1) % classes.size());
}

bool People::IsAmong(Audience audience, int id)
{
    const bool tookSecond = id % 5 < 2;
    return audience == Audience::Everybody || (audience == Audience::SecondChoice) == tookSecond;
}
