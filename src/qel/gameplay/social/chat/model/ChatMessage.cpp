#include "qel/gameplay/social/chat/model/ChatMessage.h"

#include <algorithm>

void ChatMessage::sync(const Value& data) {
  _id = data["id"].asInt(_id);
  _type = data["type"].asInt32(_type);
  _timeMs = data["time"].asInt(_timeMs);
  for (const auto& [key, member] :
       {std::pair{"sender", &_senderId}, {"content", &_content}, {"contentId", &_contentId}})
    if (data[key]) *member = data[key].asText();
  if (data["params"]) _params = data["params"];
  if (_type != MessageType::kRedPocket) return;
  _endTime = _params["endTime"].asInt();
  _shareCount = static_cast<size_t>(_params["count"].asInt());
  _shares.clear();
  for (const Value& share : _params["shares"].items())
    _shares.push_back({share["rid"].asText(), share["name"].asText(), share["amount"].asInt()});
}

bool ChatMessage::isOpenedBy(std::string_view rid) const {
  return std::ranges::find(_shares, rid, &Share::rid) != _shares.end();
}
