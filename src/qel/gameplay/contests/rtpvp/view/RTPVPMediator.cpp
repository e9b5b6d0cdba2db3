/*
 * Turns a match from the battle server into a running battle scene. One event carries match data
 * that the controller makes into a session, another carries a session directly, and both paths end
 * in battleMatch(), which builds the scene data with makeBattle() and switches scenes. The
 * delegate made on the way brings the result back to battleShowResult(). The listeners are mapped
 * in enterWithData(), so this class hears no match or error before that has run.
 */
#include "qel/gameplay/contests/rtpvp/view/RTPVPMediator.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/battle/interactor/RTPVPBattleDirector.h"
#include "qel/battle/interactor/RTPVPController.h"
#include "qel/battle/interactor/RTPVPEvents.h"
#include "qel/battle/interactor/RTPVPService.h"
#include "qel/battle/session/RTPVPBattleSession.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/gameplay/contests/rtpvp/controller/RTPVPDelegate.h"
#include "qel/gameplay/player/setting/controller/SettingSystem.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"

void RTPVPMediator::enterWithData(const Value& data) {
  QelAreaViewMediator::enterWithData(data);
  mapEventListener(EVT_RTPVP_REQ_ERROR, &RTPVPMediator::reqError);
  mapEventListener(EVT_RTPVP_LOGIC_ERROR, &RTPVPMediator::reqLogicError);
  mapEventListener(EVT_RTPVP_BATTLE_SCENE, &RTPVPMediator::onBattleFetched);
  mapEventListener(EVT_RTPVP_BATTLE_MATCH, &RTPVPMediator::enterBattleScene);
}

void RTPVPMediator::enterBattleScene(const Event& event) {
  battleMatch(_controller->fetchBattleData(event.getData()), kDefaultBgId);
}

void RTPVPMediator::onBattleFetched(const Event& event) {
  // An event whose data hold no session object is ignored, and the screen stays as it is.
  if (auto* session = event.getData()["battleSession"].asObject<RTPVPBattleSession>())
    battleMatch(Ref<RTPVPBattleSession>(session), kDefaultBgId);
}

Ref<BattleSceneData> RTPVPMediator::makeBattle(const Ref<RTPVPBattleSession>& session, std::string_view bgId) {
  // The callback holds a counted reference to this mediator instead of a bare pointer, so
  // battleShowResult() can still run after the screen has gone. That call is virtual, so a
  // subclass that overrides it gets the result.
  const auto delegate =
      make<RTPVPDelegate>(_controller->getRtpvpService()->fetchRid(), *_controller,
                          [self = Ref<RTPVPMediator>(this)](const Value& result) { self->battleShowResult(result); });
  auto battle = make<BattleSceneData>();
  battle->session = session;
  battle->director = _controller->getDirector();
  battle->delegate = delegate;
  battle->mainPlayerId = delegate->getMainPlayerId();
  battle->mainView = "rtpvpBattle";
  battle->background = ConfigReader::getConfigValue(bgId).asText();
  battle->roleBarMode = getInjector()->getInstance<SettingSystem>()->getSettingModel()->getBattleLifeIndex();
  battle->showOtherTarget = true;
  battle->enemyEnergyVisible = session->getBattleConfig().isRivalEnergyVisible();
  return battle;
}

void RTPVPMediator::battleMatch(const Ref<RTPVPBattleSession>& session, std::string_view bgId) {
  const Ref<BattleSceneData> battle = makeBattle(session, bgId);
  const bool hasSouls = getInjector()->getInstance<SystemKeeper>()->isUnlock("Hero_Soul").isUnlocked;
  battle->loadingList = LoadingTask::getRealBattleLoadingList({}, {}, hasSouls);
  dispatch(SceneEvent(EVT_SWITCH_SCENE, "battleScene", {}, battle->toValue()));
}

void RTPVPMediator::battleShowResult(const Value& result) {
  dispatch(PopupEvent("rtpvpResult", Value::map({{"isPass", result}})));
}

void RTPVPMediator::reqError(const Event& event) { dispatch(ShowTipEvent(Strings::get("REQ_FAIL", event.getData()))); }

void RTPVPMediator::reqLogicError(const Event& event) {
  const std::string code = event.getData()["resCode"].asText();
  // A code that has a text is shown as that text. Any other code is shown as it came, so an error
  // without a text still gives a tip.
  dispatch(ShowTipEvent(Strings::has(code) ? Strings::get(code) : code, {.duration = 0.35f}));
}
