#include "qel/gameplay/contests/friendpvp/controller/FriendPkSystem.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/contests/friendpvp/service/FriendPvpService.h"
#include "qel/gameplay/player/playerInfo/PlayerInfoConfig.h"
#include "qel/gameplay/player/playerInfo/controller/PlayerInfoSystem.h"
#include "qel/gameplay/player/playerInfo/model/PlayerShowInfo.h"
#include "qel/gameplay/shared/battle/BattleGate.h"
#include "qel/gameplay/shared/battle/BattleReplay.h"
#include "qel/gameplay/social/friend/controller/FriendSystem.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"

void FriendPkSystem::startAfterLogin() {
  const PlayerInfoSystem::CardButton spar{
      .name = "spar",
      .getText = whileAlive([this](const std::string&) {
        return _systemKeeper->isUnlock("Fight_RealTime") ? Strings::get("Friend_Battle_Spar") : "";
      }),
      .onClick = whileAlive([this](const std::string& rid) { tryEnter(rid); }),
  };
  _playerInfoSystem->addCardButton(spar);
  getInjector()->getInstance<FriendSystem>()->addFriendButton(spar);
}

bool FriendPkSystem::tryEnter(const Value& data, const Callback<void(Value)>&) {
  if (const auto unlock = _systemKeeper->isUnlock("Fight_RealTime"); !unlock) {
    dispatch(ShowTipEvent(unlock.tip));
    return false;
  }
  _playerInfoSystem->requestPlayerInfo(PlayerInfoShowEvn::kCommon, data.asText(), {},
                                       whileAlive([this](const Value& info) {
                                         const auto record = make<PlayerShowInfo>();
                                         record->sync(info);
                                         dispatch(PopupEvent("FriendPkTeamView", record));
                                       }));
  return true;
}

void FriendPkSystem::requestEnterBattle(const Ref<PlayerShowInfo>& record) {
  if (!mayBeginBattle(*this)) return;
  const auto showResult = whileAlive([this, record](BattleReplay& replay) {
    dispatch(PopupEvent("FriendPkResultView", Value::map({{"result", replay.hasWon()}, {"record", record}}), {}, 200));
  });
  const BattlePlace place{.battleConfigId = "Battle_Ladder",
                          .background = ConfigReader::getConfigValue("DateBattle_Scene").asText()};
  _service->requestSparring(
      record->getBasicInfo().getRid(), onSuccess([=, this](const Value& data) {
        BattleReplay::start(*this,
                            {.courses = Value::list({data["battleData"]}), .place = place, .onCourseEnd = showResult});
      }));
}
