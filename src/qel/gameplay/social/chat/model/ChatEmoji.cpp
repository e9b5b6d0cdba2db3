#include "qel/gameplay/social/chat/model/ChatEmoji.h"

#include <algorithm>

#include "qel/base/text/Strings.h"

void ChatEmoji::synchronize(const Value& record) {
  _id = record["Id"].asText();
  _code = "[" + _id + "]";
  if (!record["Text"].text().empty()) _text = Strings::get(record["Text"].text());
  _resName = record["ResName"].asText();
  _type = static_cast<ChatEmojiType>(record["Type"].asInt32());
  _width = record["Width"].asInt32();
  _height = record["Height"].asInt32();
  if (!record["DisplayOrder"].asText().empty()) _order = record["DisplayOrder"].asInt32();
}

void ChatEmojiPackage::synchronize(const Value& records) {
  for (const Value& record : records.items()) add(record);
  for (const auto& [id, record] : records.entries()) add(record);
  std::ranges::stable_sort(_emojiList, {}, [](const Ref<ChatEmoji>& emoji) { return emoji->getOrder(); });
}

void ChatEmojiPackage::add(const Value& record) {
  auto emoji = make<ChatEmoji>();
  emoji->synchronize(record);
  if (!emoji->getOrder()) return;
  _emojiList.push_back(emoji);
  _emojiMap[emoji->getCode()] = emoji;
  _emojiTextMap[emoji->getText()] = emoji;
}
