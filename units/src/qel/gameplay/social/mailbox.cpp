// Written by CMake.
#include "src/qel/gameplay/social/mailbox/MailboxModule.cpp"
#include "src/qel/gameplay/social/mailbox/controller/MailboxSystem.cpp"
#include "src/qel/gameplay/social/mailbox/model/MailboxItem.cpp"
#include "src/qel/gameplay/social/mailbox/model/MailboxModel.cpp"
