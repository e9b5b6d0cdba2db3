// Written by CMake.
#include "src/qel/gameplay/social/mailbox/view/MailboxMediator.cpp"
