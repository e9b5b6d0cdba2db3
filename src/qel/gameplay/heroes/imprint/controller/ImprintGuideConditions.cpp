#include "qel/gameplay/heroes/imprint/controller/ImprintGuideConditions.h"

#include "qel/gameplay/heroes/imprint/controller/NewSchoolImprintSystem.h"
#include "qel/gameplay/lobby/guide/controller/GuideSystem.h"
#include "qel/gameplay/social/mailbox/controller/MailboxSystem.h"

void ImprintGuideConditions::userInject() {
  _guideSystem->registerCondition("guide_first_signets", whileAlive([this] {
                                    return _imprintSystem->getBagList().empty() &&
                                           _imprintSystem->getJumpSlotIndex(1) == 0 && _mailboxSystem->hasRedPoint();
                                  }));
}
