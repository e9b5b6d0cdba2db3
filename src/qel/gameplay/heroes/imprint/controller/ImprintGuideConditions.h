#pragma once

#include "vosk/Injectable.h"

class GuideSystem;
class MailboxSystem;
class NewSchoolImprintSystem;

// Provides the guide's condition "guide_first_signets": the player has no signet pieces yet, but mail that may bring
// the first ones.
class ImprintGuideConditions : public Injectable {
 protected:
  void userInject() override;

 private:
  Inject<GuideSystem> _guideSystem{this};
  Inject<MailboxSystem> _mailboxSystem{this};
  Inject<NewSchoolImprintSystem> _imprintSystem{this};
};
