#pragma once

#include <string>

class Chat;
class ChatEmoji;
class ChatMessage;

// What a message says. Nothing that came with it is ever taken for markup.
namespace ChatText {

// Without a font of its own; emoji codes become pictures of that size.
std::string toMarkup(const Chat& chat, const ChatMessage& message, int emojiSize);
// Null unless it is one emoji and nothing else.
const ChatEmoji* findLoneEmoji(const Chat& chat, const ChatMessage& message);
// What a tap on it opens; "" for nothing.
std::string getLink(const ChatMessage& message);

}  // namespace ChatText
