#include "internet/CHttpExtractedFilesEnum.h"

#include "internet/CHttp.h"

CHttpExtractedFilesEnum::CHttpExtractedFilesEnum(const CHttp* http) : m_names(http->GetExtractedFiles()) {}

CHttpExtractedFilesEnum::~CHttpExtractedFilesEnum() = default;

bool CHttpExtractedFilesEnum::MoveToNext()
{
    if (m_next >= m_names.size())
        return false;
    m_current = m_names.at(m_next++);
    return true;
}

bool CHttpExtractedFilesEnum::Next(const ZnChar*& name)
{
    name = MoveToNext() ? m_current.GetWide() : nullptr;
    return name != nullptr;
}

bool CHttpExtractedFilesEnum::Next(const char*& name)
{
    name = MoveToNext() ? m_current.GetAnsi() : nullptr;
    return name != nullptr;
}
