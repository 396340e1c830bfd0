/*
 * Cancelling the update only lowers a shared flag.
 */
#include "core/start/system_controller.h"

void SystemController::CancelUpdate() { SystemVariable::showInAppUpdate = false; }
