#include "qel/gameplay/clubs/club/view/popups/ClubAuditLimitTipMediator.h"

#include "qel/assets/widgets/AmountWidget.h"
#include "qel/gameplay/clubs/club/controller/ClubSystem.h"

namespace {

constexpr int64_t kCombatStep = 1000;

}  // namespace

void ClubAuditLimitTipMediator::enterWithData(const Value& data) {
  ClubPopupMediator::enterWithData(data);
  bindForm("Club_Audit_RuleTitle", bind(&ClubAuditLimitTipMediator::onClickOk));
  bindChoices(3, data["auditType"].asInt32());
  const ClubAuditCondiRecord& rule = _clubSystem->getClubInfoOj()->getAuditCondition();
  _level = bindWidget<AmountWidget>("main.limits.level", {.least = 0, .most = data["level"].asInt()});
  _level->setAmount(rule.getLevel());
  _combat = bindWidget<AmountWidget>("main.limits.combat", {.least = 0, .most = data["combat"].asInt() / kCombatStep});
  _combat->setAmount(rule.getCombat() / kCombatStep);
  closeOnNews();
}

void ClubAuditLimitTipMediator::onClickOk() {
  _clubSystem->requestSetAudit(static_cast<ClubAuditType>(getChoice()), _level->getAmount(),
                               _combat->getAmount() * kCombatStep, whileAlive([this] { close(); }));
}
