// The townsfolk in the chat. They talk while a person is online to read it, and answer persons. The game itself posts
// news in the system channel, here called the office.

#include "database/DataReader.h"
#include "foundation/Lots.h"
#include "foundation/TimeUtil.h"
#include "server/features/social/chat/ChatRooms.h"
#include "server/features/social/friend/Friends.h"
#include "server/player/Inventory.h"
#include "server/player/Players.h"
#include "server/player/Shares.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr int kSendPacket = 42514, kOpenPacket = 42515, kChallenge = 42516, kAccept = 42518;
constexpr size_t kPacketOpeners = 3;

// Returns the `contentId` of a row of "ChatLine" for the channel. As far as possible, it is none of the lines last
// said.
std::string pickTownLine(int channelId, const std::vector<Value>& said = {}) {
  std::vector<std::string> keys;
  for (const auto& [id, line] : DataReader::getDataTable("ChatLine").entries())
    if (line["Channel"] == channelId) keys.push_back(line["Text"].asText());
  const size_t fewest = keys.size() / 2;
  for (auto line = said.rbegin(); line != said.rend() && keys.size() > fewest; ++line)
    std::erase(keys, (*line)["contentId"].asText());
  return Lots::pick(keys);
}

void sayTownLine(GameServer& server, const ChatRoom& room, const std::string& sender) {
  const std::vector<Value> said = ChatRooms::read(*server.findPlayer(sender), room);
  ChatRooms::post(server, room, {.sender = sender, .contentId = pickTownLine(room.type, said)});
}

// Posts news in the system channel, about something that is worth a visit.
void tellNews(const Record& reader) {
  const ChatRoom office{ChannelId::kSystem};
  ChatRooms::post(reader.getServer(), office,
                  {.contentId = pickTownLine(office.type, ChatRooms::read(reader, office))});
}

void welcomeFirstPlayer(Record& player) {
  const ChatRoom office{ChannelId::kSystem};
  if (ChatRooms::read(player, office).empty())
    ChatRooms::post(player.getServer(), office, {.contentId = "Announce_Welcome"});
}

// Returns a townsman of about the player's level, if possible one whom the player hasn't blocked. The weakest are left
// out, since they can't take a challenge yet.
std::string pickTownsman(const Record& near) {
  constexpr int64_t kLeastLevel = 16;
  const std::vector<std::string> rids = Townsfolk::drawNearLevel(std::max(near["level"].asInt(), kLeastLevel), 20);
  const auto heard =
      std::ranges::find_if(rids, [&](const std::string& rid) { return !Friends::hasBlocked(near, rid); });
  return heard == rids.end() ? rids.front() : *heard;
}

std::vector<std::string> findTownMembers(GameServer& server, const std::string& clubId) {
  const Ref<Record> club = server.getStore().find("club", clubId);
  const Value members = club ? club->get("members") : Value();
  std::vector<std::string> rids;
  for (const auto& [rid, member] : members.entries())
    if (Townsfolk::isOne(rid)) rids.push_back(rid);
  return rids;
}

// True each time a pause is over. The pause is drawn between `least` and `most` seconds, and first begins with the
// first call.
bool isTimeFor(GameServer& server, const std::string& what, int64_t least, int64_t most) {
  const Ref<Record> times = server.getStore().findOrMake("town", "talk");
  const Value due = (*times)[what];
  if (due && server.now() < due.asInt()) return false;
  times->set({what}, server.now() + Random::shared().random(least, most));
  return static_cast<bool>(due);
}

void talkInClub(GameServer& server, const std::string& clubId) {
  if (!isTimeFor(server, "club/" + clubId, 120, 360)) return;
  const std::vector<std::string> members = findTownMembers(server, clubId);
  if (members.empty()) return;
  const Ref<Record> packets = server.getStore().findOrMake("town", "redPackets");
  if (TimeUtil::isSameDay((*packets)[clubId].asInt(), server.now(), kGameDay))
    return sayTownLine(server, {ChannelId::kUnion, clubId}, Lots::pick(members));
  packets->set({clubId}, server.now());
  const Ref<Record> giver = server.findPlayer(Lots::pick(members));
  Inventory::give(*giver, "IM_RedPocket", 1);
  Townsfolk::askLater(server, giver->getId(), 0, kSendPacket, Value::map({{"itemId", "IM_RedPocket"}}));
}

void letTownTalk(GameServer& server) {
  const std::vector<std::string> online = server.getOnlinePlayers();
  if (online.empty()) return;
  if (isTimeFor(server, "world", 30, 90))
    sayTownLine(server, {ChannelId::kWorld}, pickTownsman(*server.findPlayer(Lots::pick(online))));
  if (isTimeFor(server, "news", 300, 900)) tellNews(*server.findPlayer(online.front()));
  if (isTimeFor(server, "pageant", 60, 180))
    sayTownLine(server, {ChannelId::kPageant}, pickTownsman(*server.findPlayer(Lots::pick(online))));
  if (isTimeFor(server, "challenge", 600, 600))
    Townsfolk::askLater(server, pickTownsman(*server.findPlayer(Lots::pick(online))), 0, kChallenge);
  for (const std::string& rid : online)
    if (const std::string clubId = Players::getClubId(*server.findPlayer(rid)); !clubId.empty())
      talkInClub(server, clubId);
}

void rushForPacket(GameServer& server, const Value& message) {
  std::vector<std::string> members = findTownMembers(server, message["roomId"].asText());
  for (size_t opened = 0; opened < kPacketOpeners && !members.empty(); ++opened) {
    const std::string rid = Lots::pick(members);
    std::erase(members, rid);
    Townsfolk::askLater(server, rid, Random::shared().random(4, 30), kOpenPacket,
                        Value::map({{"messageId", message["id"]}}));
  }
}

void answerFromTown(Record& sender, const Value& message) {
  GameServer& server = sender.getServer();
  if (message["type"] == MessageType::kRedPocket) return rushForPacket(server, message);
  if (Townsfolk::isOne(sender.getId())) return;
  if (message["roomType"] == ChannelId::kDateBattle)
    Townsfolk::askLater(server, pickTownsman(sender), Random::shared().random(12, 20), kAccept,
                        Value::map({{"messageId", message["id"]}}));
  if (message["roomType"] == ChannelId::kPrivate && Townsfolk::isOne(message["roomId"].text()))
    ChatRooms::writeLater(server, message["roomId"].asText(), sender.getId(), pickTownLine(ChannelId::kPrivate),
                          Random::shared().random(2, 5));
}

// Runs after the share that gives the veteran friends.
void giveVeteranConversations(Record& veteran) {
  GameServer& server = veteran.getServer();
  const Value friends = veteran["friends"];
  for (const auto& [rid, bond] : friends.entries().first(std::min<size_t>(2, friends.size()))) {
    ChatRooms::post(server, {ChannelId::kPrivate, veteran.getId()}, {.sender = rid, .contentId = "ChatLine_Veteran1"});
    ChatRooms::post(server, {ChannelId::kPrivate, rid}, {.sender = veteran.getId(), .contentId = "ChatLine_Veteran2"});
    sayTownLine(server, {ChannelId::kPrivate, veteran.getId()}, rid);
  }
  for (const auto& [rid, bond] : friends.entries().first(std::min<size_t>(4, friends.size())))
    sayTownLine(server, {ChannelId::kPageant}, rid);
  for (const auto& [rid, bond] : friends.entries().first(std::min<size_t>(14, friends.size())))
    sayTownLine(server, {ChannelId::kWorld}, rid);
}

}  // namespace

extern const Operations kTownTalkOperations =
    Operations()
        .on(ChatRooms::kSaid, answerFromTown)
        .on(Players::kCreated, welcomeFirstPlayer)
        .on(Shares::kVeteran, "conversations", Shares::kCompany + 1, giveVeteranConversations)
        .onTick(letTownTalk);
