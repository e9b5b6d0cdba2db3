// Written by CMake.
#include "src/qel/gameplay/social/chat/view/ChatMainMediator.cpp"
#include "src/qel/gameplay/social/chat/view/ChatReportPlayerMediator.cpp"
#include "src/qel/gameplay/social/chat/view/ChatShareEnterWidget.cpp"
#include "src/qel/gameplay/social/chat/view/DateBattleToastWidget.cpp"
#include "src/qel/gameplay/social/chat/view/HomeChatChannelMediator.cpp"
#include "src/qel/gameplay/social/chat/view/HomeChatMessageWidget.cpp"
