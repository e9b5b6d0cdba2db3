#include "qel/base/server/PushSystem.h"
#include "qel/base/server/WaitingHandler.h"
#include "qel/base/server/WaitingManager.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kServerModule =
    module("server").partOf("__startup__").singletons<PushSystem, WaitingManager>().classes<WaitingHandler>();
