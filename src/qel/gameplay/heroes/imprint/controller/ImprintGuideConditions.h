#pragma once

#include "vosk/Injectable.h"

class GuideSystem;
class MailboxSystem;
class NewSchoolImprintSystem;

// Tells the guide whether the player's first signets still lie in the mail.
class ImprintGuideConditions : public Injectable {
 protected:
  void userInject() override;

 private:
  Inject<GuideSystem> _guideSystem{this};
  Inject<MailboxSystem> _mailboxSystem{this};
  Inject<NewSchoolImprintSystem> _imprintSystem{this};
};
