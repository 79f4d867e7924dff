#pragma once

#include "sample-school/protocol/RequestText.h"
#include "sample-school/school/Person.h"
#include "sample-school/school/SchoolTables.h"

#include <optional>

struct Account
{
    QString userName;
    QString password;
    Person person;
    QVector<int> students; // The students whose agendas a student or a user account may see.

    bool MaySee(int student) const { return person.IsTeacher() || students.contains(student); }
};

// Knows who can sign in, from the file "logins.txt" of the data folder.
class Accounts
{
public:
    static constexpr int SchoolId = 4711;
    static const char* const SchoolAbbreviation;

    struct SignIn
    {
        const Account* account; // Null when the sign-in is refused.
        QByteArray refusal;
    };

    // The login code stands for the sample teacher, without a password.
    Accounts(const SchoolTables& school, const QString& loginCode);

    const Account& SampleTeacher() const { return m_accounts.first(); }

    // Checks the school, user name, password and login code that every request holds.
    SignIn Check(const RequestText& request) const;

private:
    Account Read(const QStringList& record, const SchoolTables& school) const;

    QVector<Account> m_accounts;
    QString m_loginCode;
};
