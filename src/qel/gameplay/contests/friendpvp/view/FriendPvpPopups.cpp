#include "qel/gameplay/contests/friendpvp/view/FriendPvpPopups.h"

#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/base/scene/SceneNames.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/friendpvp/controller/FriendPvpSystem.h"
#include "qel/gameplay/contests/rtpvp/model/LadderGrade.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"

namespace {

Value describeHeadOf(const Value& player) {
  return Value::map({{"id", player["headImg"]}, {"frameId", player["headFrame"]}, {"level", player["level"]}});
}

}  // namespace

void FriendPvpInviteMediator::enterWithData(const Value& invitation) {
  QelPopupViewMediator::enterWithData(invitation);
  _invitation = invitation;
  bindFrame(Strings::get("FriendPvp_Invitation"));
  if (const Ref<IconWidget> head = IconFactory::createPlayerIcon(describeHeadOf(invitation)))
    ui::putInto(child("main.head"), head, 0.9f);
  setText("main.txt_name", invitation["nickname"].asText());
  setText("main.txt_grade", LadderGrade(invitation["grade"].asInt32()).getName());
  bindWidget<TwoLevelViceButton>("main.btn_decline",
                                 {.text = Strings::get("FriendPvp_Decline"), .onClick = [this] { close(); }});
  bindWidget<TwoLevelMainButton>("main.btn_accept", {.text = Strings::get("DateBattle_Accept"), .onClick = [this] {
                                                       close(Value::map({{"accept", true}}));
                                                     }});
  const int64_t now = GameServerAgent::remoteTimestamp();
  _secondsLeft = static_cast<int>(invitation["endsAt"].asInt(now + FriendPvpSystem::kInvitationSeconds) - now);
  tick();
  getView()->schedule(whileAlive([this](float) { tick(); }), 1);
}

void FriendPvpInviteMediator::tick() {
  setText("main.txt_seconds", std::to_string(std::max(_secondsLeft, 0)));
  if (_secondsLeft-- == 0) close();
}

void FriendPvpInviteMediator::close(const Value& data) {
  if (!isClosing() && _invitation["roomId"]) _friendPvpSystem->answerInvitation(_invitation, data["accept"].isOn());
  QelPopupViewMediator::close(data);
}

BattleReport RTPVPResultMediator::makeContent(const Value& data) {
  const Value &result = data["isPass"], &rival = result["rival"];
  const Player& player = *_developSystem->getPlayer();
  BattleReport report{.hasWon = result["winner"] == player.getRid()};
  if (!result["winner"].isOn()) {
    report.title = Strings::get("FriendPvp_NoWinner");
    report.note = Strings::get("FriendPvp_NoWinnerWhy");
  } else if (rival) {
    report.own = {
        player.getNickName(), "",
        Value::map({{"id", player.getHeadId()}, {"frameId", player.getHeadFrame()}, {"level", player.getLevel()}})};
    report.rival = {rival["nickname"].asText(), "", describeHeadOf(rival)};
  }
  if (data["wasAway"].isOn()) report.note = Strings::get("FriendPvp_EndedAway");
  report.rewards = result["rewards"];
  if (report.note.empty() && report.rewards.empty()) report.note = Strings::get("FriendPvp_Friendly");
  if (isBattleScene(getCurrentSceneMediator()->getViewName()))
    report.onClose = _friendPvpSystem->bind(&FriendPvpSystem::leaveBattle);
  // Heartbeats keep the room open while the player looks at the result.
  getView()->schedule(whileAlive([this](float) { _friendPvpSystem->requestHeartBeat(); }), 10);
  return report;
}
