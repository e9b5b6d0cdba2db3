#include "qel/base/systems/LoginTurn.h"
#include "qel/gameplay/social/mailbox/controller/MailboxSystem.h"
#include "qel/gameplay/social/mailbox/service/MailboxService.h"
#include "qel/gameplay/social/mailbox/view/MailboxMediator.h"
#include "vosk/ModuleRecord.h"

extern const ModuleRecord kMailboxModule = module("mailbox")
                                               .singletons<MailboxSystem>()
                                               .pushes<MailboxSystem>()
                                               .startsAfterLogin<MailboxSystem>("MailBox_System")
                                               .inTurn(LoginTurn::kMail)
                                               .classes<MailboxService>()
                                               .view<MailboxMediator>("mailboxView", "asset/ui/mailbox/main.csb")
                                               .linked("MailBox_System");
