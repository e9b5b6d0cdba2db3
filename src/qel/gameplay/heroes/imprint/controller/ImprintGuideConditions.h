#pragma once

#include "vosk/Injectable.h"

class GuideSystem;
class MailboxSystem;
class NewSchoolImprintSystem;

// Provides the guide's condition "guide_first_signets": the player's first signet pieces still lie in the mail.
class ImprintGuideConditions : public Injectable {
 protected:
  void userInject() override;

 private:
  Inject<GuideSystem> _guideSystem{this};
  Inject<MailboxSystem> _mailboxSystem{this};
  Inject<NewSchoolImprintSystem> _imprintSystem{this};
};
