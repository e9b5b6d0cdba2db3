// Written by CMake.
#include "tests/qel/gameplay/social/mailbox/MailboxTest.cpp"
