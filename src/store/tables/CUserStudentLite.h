#pragma once

#include "model/backend/CUserStudentBackend.h"
#include "store/rows/CTableLite.h"

class CUserStudentLite : public Zadeve::CUserStudentBackend,
                         public CTableLite<Zadeve::CUserStudent, TableNumber::UserStudent>
{
public:
    using CTableLite::CTableLite;

    void LoadStudentsOfUser(QList<Zadeve::CStudent*>& students, const Zadeve::CUserNoQObject& user) override;
};
