#include "store/database/CExecuter.h"

void CExecuter::SetRunner(Runner)
{
    // BODY
}

void CExecuter::Execute(CSqlStatement)
{
    // BODY
}

void CExecuter::Dummy()
{
    // BODY
}

bool CExecuter::HasError()
{
    // BODY
    return false;
}

void CExecuter::ResetError()
{
    // BODY
}

void CExecuter::Run()
{
    // BODY
}

void CExecuter::Stop()
{
    // BODY
}
