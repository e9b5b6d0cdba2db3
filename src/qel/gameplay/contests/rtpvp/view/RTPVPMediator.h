#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/rules/RealTimeRules.h"

struct BattleSceneData;
class RTPVPBattleSession;
class RTPVPController;

// Base of the screens from which a real-time battle begins. It opens the battle scene when the battle server has
// matched both players, and shows the errors that this server answers with.
class RTPVPMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  // Called when the match's data arrive. Builds the battle from them and opens it.
  virtual void enterBattleScene(const Event& event);
  // Opens the battle. `bgId` is the id of the constant that names the background.
  virtual void battleMatch(const Ref<RTPVPBattleSession>& session, std::string_view bgId);
  // Called with the battle's result, usually long after the screen has left the stage.
  virtual void battleShowResult(const Value& result);

  Ref<BattleSceneData> makeBattle(const Ref<RTPVPBattleSession>& session, std::string_view bgId);

  static constexpr std::string_view kDefaultBgId = "RealTimeFight_Background";
  Inject<RTPVPController> _controller{this};
  kRTBattleType _battleType = kRTBattleType::UnKnown;

 private:
  void onBattleFetched(const Event& event);
  void reqError(const Event& event);
  void reqLogicError(const Event& event);
};
