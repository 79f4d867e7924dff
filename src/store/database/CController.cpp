#include "store/database/CController.h"

CController::CController() : m_thread([this] { m_executer.Run(); }) {}

CController::~CController()
{
    m_executer.Stop();
    m_thread.join();
}
