// Written by CMake.
#include "src/qel/gameplay/social/chat/view/lines/ChatBubbles.cpp"
#include "src/qel/gameplay/social/chat/view/lines/ChatHomeMessageWidget.cpp"
#include "src/qel/gameplay/social/chat/view/lines/ChatPaneWidget.cpp"
#include "src/qel/gameplay/social/chat/view/lines/ChatText.cpp"
