#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/rules/RealTimeRules.h"

struct BattleSceneData;
class RTPVPBattleSession;
class RTPVPController;

// Base of the screens from which a real-time battle begins: it turns the battle server's match into the battle scene,
// and tells of that server's refusals.
class RTPVPMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  // The battle is fetched from the match's data, which carry its kind and the season's rule too.
  virtual void enterBattleScene(const Event& event);
  // `bgId` is the constant that names the background.
  virtual void battleMatch(const Ref<RTPVPBattleSession>& session, std::string_view bgId);
  // At the battle's end. The screen has long left the stage by then.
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
