#pragma once

#include "sync/request/CDownload.h"

class CDownloadStudentPhoto : public CDownload
{
public:
    explicit CDownloadStudentPhoto(int student) : CDownload("photo"), m_student(student) {}

protected:
    void PrepareRequest(const CReadWindow* window, const CSyncIdentity& identity) override;

private:
    const int m_student;
};
