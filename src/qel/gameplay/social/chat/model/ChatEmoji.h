#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "foundation/Value.h"

enum class ChatEmojiType { kImage = 0, kFlash = 0, kGif = 1 };

// A small picture. In a line it is written as its code, such as "[smile]".
class ChatEmoji : public Object {
 public:
  // Takes a record of the table "ChatEmoji".
  void synchronize(const Value& record);

  const std::string& getId() const { return _id; }
  const std::string& getCode() const { return _code; }
  const std::string& getText() const { return _text; }
  const std::string& getResName() const { return _resName; }
  ChatEmojiType getType() const { return _type; }
  int getWidth() const { return _width; }
  int getHeight() const { return _height; }
  std::optional<int> getOrder() const { return _order; }

 private:
  std::string _id, _code, _text, _resName;
  ChatEmojiType _type = ChatEmojiType::kImage;
  int _width = 0, _height = 0;
  std::optional<int> _order;
};

// All emojis that the player can choose, in the order in which they are shown.
class ChatEmojiPackage {
 public:
  using Map = std::map<std::string, Ref<ChatEmoji>, std::less<>>;

  // Adds records of "ChatEmoji", which come as a list or by id. Emojis without a place in the order are left out.
  void synchronize(const Value& records);

  const std::vector<Ref<ChatEmoji>>& getEmojiList() const { return _emojiList; }
  const Map& getEmojiMap() const { return _emojiMap; }
  const Map& getEmojiTextMap() const { return _emojiTextMap; }

 private:
  void add(const Value& record);

  std::vector<Ref<ChatEmoji>> _emojiList;
  Map _emojiMap, _emojiTextMap;
};
