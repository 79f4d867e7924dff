#include "store/database/CController.h"

CController::CController()
{
    // BODY
}

CController::~CController()
{
    // BODY
}
