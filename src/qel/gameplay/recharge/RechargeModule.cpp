/*
 * Registers two shared systems with a service for each. `PayOffSystem` is the one listed for
 * server pushes, while `RechargeAndVipSystem` is tied to the player's recharge data and to the
 * resets of the membership and the month card.
 */
#include "qel/gameplay/recharge/controller/RechargeAndVipSystem.h"
#include "qel/gameplay/recharge/payment/PayOffService.h"
#include "qel/gameplay/recharge/payment/PayOffSystem.h"
#include "qel/gameplay/recharge/service/RechargeService.h"
#include "qel/gameplay/reset/ResetId.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kRechargeModule = module("recharge")
                                                .singletons<PayOffSystem, RechargeAndVipSystem>()
                                                .classes<PayOffService, RechargeService>()
                                                .pushes<PayOffSystem>()
                                                .playerParts<RechargeAndVipSystem>({"player.recharge"})
                                                .resets<RechargeAndVipSystem>({ResetId::kMember, ResetId::kMonthCard});
