#pragma once

#include "model/backend/CCourseColorBackend.h"
#include "store/rows/CUploadedTableLite.h"

class CCourseColorLite : public Zadeve::CCourseColorBackend,
                         public CUploadedTableLite<Zadeve::CCourseColorRow, TableNumber::CourseColor>
{
public:
    using CUploadedTableLite::CUploadedTableLite;
    using CUploadedTableLite::WriteRow;

    bool LoadCourseColor(const Zadeve::CCourse& course, Zadeve::CCourseColor& color,
        const Zadeve::CUserNoQObject& user) override;
    [[nodiscard]] bool WriteRow(Zadeve::CCourseColor& color) override;
    [[nodiscard]] bool SaveModified(const Zadeve::CObjectCache<Zadeve::CCourseColor>& colors) override;
};
