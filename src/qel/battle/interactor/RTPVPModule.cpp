/*
 * Registers the agent, controller and service as singletons, so that all users share one
 * connection.
 */
#include "qel/battle/interactor/RTPVPAgent.h"
#include "qel/battle/interactor/RTPVPController.h"
#include "qel/battle/interactor/RTPVPService.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kRTPVPModule =
    module("rtpvp").partOf("battle").singletons<RTPVPAgent, RTPVPController, RTPVPService>();
