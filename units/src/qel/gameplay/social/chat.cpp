// Written by CMake.
#include "src/qel/gameplay/social/chat/ChatModule.cpp"
#include "src/qel/gameplay/social/chat/controller/ChatShareSystem.cpp"
#include "src/qel/gameplay/social/chat/controller/ChatSystem.cpp"
#include "src/qel/gameplay/social/chat/model/Chat.cpp"
#include "src/qel/gameplay/social/chat/model/ChatChannel.cpp"
#include "src/qel/gameplay/social/chat/model/ChatEmoji.cpp"
#include "src/qel/gameplay/social/chat/model/ChatMessage.cpp"
