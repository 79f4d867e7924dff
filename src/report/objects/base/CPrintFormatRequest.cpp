#include "report/objects/base/CPrintFormatRequest.h"

#include <QTextCursor>

CPrintFormatScope::CPrintFormatScope(CPrintFormatRequest& request, bool shared)
    : m_request(request), m_previous(request.scope)
{
    if (!shared)
        request.scope = this;
}

void CPrintFormatScope::InsertFragments(QTextCursor& cursor)
{
    for (const CPrintTextFragment& fragment : m_fragments)
        cursor.insertText(fragment.text, fragment.format);
    ClearFragments();
}
