#include "report/objects/states/CPrintBackupStateID.h"

namespace {

std::atomic<unsigned> lastNumber{0};

} // namespace

CPrintBackupStateID::CPrintBackupStateID() : m_number(++lastNumber) {}

int NextBackupClassNumber()
{
    static std::atomic<int> last{0};
    return ++last;
}
