#include "qel/gameplay/lobby/home/controller/HomeGifts.h"

#include <algorithm>
#include <map>

#include "qel/gameplay/clubs/battleChessPvp/controller/BattleChessPvpSystem.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/growth/study/StudyGroupSystem.h"
#include "qel/gameplay/heroes/hero/controller/HeroRedPoints.h"
#include "qel/gameplay/heroes/imprint/controller/NewSchoolImprintSystem.h"
#include "qel/gameplay/heroes/league/controller/SchoolLeagueSystem.h"
#include "qel/gameplay/heroes/sect/controller/SectSystem.h"
#include "qel/gameplay/social/chat/controller/ChatSystem.h"
#include "qel/gameplay/social/friend/controller/FriendSystem.h"
#include "qel/gameplay/trade/recruit/controller/RecruitSystem.h"
#include "qel/gameplay/trade/recruit/controller/SignetDrawSystem.h"
#include "vosk/Injector.h"

namespace {

using Question = bool (*)(Injector& injector);

template <class System>
System& get(Injector& injector) {
  return *injector.getInstance<System>();
}

const std::map<std::string_view, Question> kHasGift = {
    {"friends", [](Injector& game) { return get<FriendSystem>(game).getFriendModel()->canTakeAny(); }},
    {"games", [](Injector& game) { return get<BattleChessPvpSystem>(game).hasRedPoint(); }},
    {"hero", [](Injector& game) { return get<HeroRedPoints>(game).getIsCanComposeState(); }},
    {"imprints", [](Injector& game) { return get<RecruitSystem>(game).getSignetDrawSystem()->hasRedPoint(); }},
    {"pellira",
     [](Injector& game) {
       return get<ArtifactSystem>(game).hasLogRedPoint() || get<ArtifactSystem>(game).hasTourRedPoint();
     }},
    {"sect", [](Injector& game) { return get<SectSystem>(game).hasBoxReady(); }},
};

const std::map<std::string_view, Question> kCanRaise = {
    {"imprints", [](Injector& game) { return get<NewSchoolImprintSystem>(game).hasRedPointMain(); }},
    {"league", [](Injector& game) { return get<SchoolLeagueSystem>(game).hasRedPoint(); }},
    {"studyGroup", [](Injector& game) { return get<StudyGroupSystem>(game).hasRedPoint(); }},
};

bool ask(const std::map<std::string_view, Question>& questions, std::string_view entryId, Injector& injector) {
  const auto question = questions.find(entryId);
  return question != questions.end() && question->second(injector);
}

// Returns how many players wait for an answer to a friend request or a message, or "" if none does.
std::string countCallers(Injector& injector) {
  const Chat& chat = *get<ChatSystem>(injector).getChat();
  const auto callers =
      std::ranges::count_if(chat.getPartners(), [&](const std::string& rid) { return chat.hasUnread(rid); }) +
      get<FriendSystem>(injector).getFriendModel()->getFriendApplyCount();
  return callers > 0 ? std::to_string(callers) : "";
}

}  // namespace

bool HomeGifts::hasGift(std::string_view entryId) const { return ask(kHasGift, entryId, *getInjector()); }

void HomeGifts::describeEntry(std::string_view entryId, EntryState& state) {
  state.hasRedPoint = hasGift(entryId);
  state.hasArrow = ask(kCanRaise, entryId, *getInjector());
  if (entryId == "friends") state.mark = countCallers(*getInjector());
}
