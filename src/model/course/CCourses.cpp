#include "model/course/CCourses.h"

namespace Zadeve {

void CCourses::Add(CCourse* course)
{
    RestrictTo(*course);
    m_courses.append(course);
}

} // namespace Zadeve
