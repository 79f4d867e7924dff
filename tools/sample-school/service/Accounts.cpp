#include "sample-school/service/Accounts.h"

#include "sample-school/school/DataFile.h"

#include <algorithm>
#include <stdexcept>

namespace {

[[noreturn]] void Misunderstood(const QStringList& record)
{
    throw std::runtime_error(("Not understood in logins.txt: " + record.value(0)).toStdString());
}

// Returns the id of the student that a text like "4NWa 7" names: the seventh of that class in this school year.
int FindStudent(const QString& text, const SchoolTables& school)
{
    const QStringList words = text.split(' ');
    const QVector<SchoolPlan::Class>& classes = school.Plan().Classes();
    for (int i = 0; i < classes.size(); ++i) {
        if (classes.at(i).name != words.first())
            continue;
        const QVector<People::Student> students =
            school.Students().StudentsOf(i, Audience::Everybody, school.CurrentYear());
        return students.value(words.value(1).toInt() - 1).id;
    }
    return 0;
}

int FindTeacher(const QString& abbreviation, const SchoolTables& school)
{
    const QVector<SchoolPlan::Teacher>& teachers = school.Plan().Teachers();
    const auto found = std::find_if(teachers.begin(), teachers.end(),
        [&](const SchoolPlan::Teacher& teacher) { return teacher.abbreviation == abbreviation; });
    return found == teachers.end() ? 0 : int(found - teachers.begin()) + 1;
}

} // namespace

const char* const Accounts::SchoolAbbreviation = "demo";

Accounts::Accounts(const SchoolTables& school, const QString& loginCode) : m_loginCode(loginCode)
{
    for (const QStringList& record : ReadDataFile(school.Plan().Folder() + "/logins.txt"))
        m_accounts.append(Read(record, school));
}

Account Accounts::Read(const QStringList& record, const SchoolTables& school) const
{
    Account account{record.value(0), record.value(1), {}, {}};
    if (record.value(2) == "Teacher") {
        account.person = {TeacherType, FindTeacher(record.value(3), school)};
    } else {
        for (const QString& student : SplitList(record.value(3)))
            account.students.append(FindStudent(student, school));
        if (account.students.contains(0))
            Misunderstood(record);
        constexpr int firstUserId = 900;
        const bool isStudent = record.value(2) == "Student";
        account.person = isStudent ? Person{StudentType, account.students.first()}
                                   : Person{UserAccountType, firstUserId + m_accounts.size()};
    }
    if (account.person.id == 0)
        Misunderstood(record);
    return account;
}

Accounts::SignIn Accounts::Check(const RequestText& request) const
{
    if (request.Value("School").compare(SchoolAbbreviation, Qt::CaseInsensitive) != 0)
        return {nullptr, "21fUZ"};
    const QString code = request.Value("Code");
    if (!code.isEmpty())
        return code == m_loginCode ? SignIn{&SampleTeacher(), {}} : SignIn{nullptr, "LoginCodeUnknown"};
    for (const Account& account : m_accounts) {
        if (account.userName == request.Value("User") && account.password == request.Value("Password"))
            return {&account, {}};
    }
    return {nullptr, "WrongPassword"};
}
