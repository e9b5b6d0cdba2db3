// Written by CMake.
#include "server/features/social/mailbox/MailboxOperations.cpp"
