#pragma once

#include <string>

class Chat;
class ChatEmoji;
class ChatMessage;

// Turns messages into text. Nothing that players typed is ever taken for markup.
namespace ChatText {

// Returns the words as markup that belongs inside a `<font>`. Emoji codes become pictures of `emojiSize` points.
std::string toMarkup(const Chat& chat, const ChatMessage& message, int emojiSize);
// Returns the emoji if the message consists of only that, else null.
const ChatEmoji* findLoneEmoji(const Chat& chat, const ChatMessage& message);
// Returns the link that a tap on the message opens; "" if there is none.
std::string getLink(const ChatMessage& message);

}  // namespace ChatText
