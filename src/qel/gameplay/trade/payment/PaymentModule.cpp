#include "qel/gameplay/trade/payment/PayOffService.h"
#include "qel/gameplay/trade/payment/PayOffSystem.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kPaymentModule =
    module("payment").singletons<PayOffSystem>().classes<PayOffService>().pushes<PayOffSystem>();
