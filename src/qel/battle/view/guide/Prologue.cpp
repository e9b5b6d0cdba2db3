#include "qel/battle/view/guide/Prologue.h"

#include <algorithm>

#include "engine/files/UserDefaults.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/battle/core/guide/GuideRecords.h"
#include "qel/battle/session/StageBattleSession.h"
#include "qel/battle/view/BattleMainMediator.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/rules/HeroTeam.h"
#include "qel/utils/Story.h"

namespace {

constexpr const char* kEnd = "prologue_end";
constexpr int kSeed = 1;

// Returns the point of the first boss, but with Tamsel, who has waited on the bridge in the story before the fight. He
// is strong enough to stand until the prologue's end.
Value makePoint() {
  return Value(ConfigReader::getRecordById("StagePoint", "M01P04"))
      .set("Id", "Prologue")
      .set("StageArmy", Value::list({"Army_Prologue"}))
      .set("EnemyFactor", 7)
      .set("Fierceness", 0.25)
      .set("EnemyName", "H051_Name")
      .set("PointHead", "Model_H051");
}

// However the fight ends, the login comes next, and the prologue isn't shown again.
class PrologueDelegate : public BattleDelegate {
 public:
  // Called if one side has fallen before the time was over.
  void onBattleFinished(BattleMainMediator& sender, const FinishRecord&) override {
    playStory(sender, kEnd, sender.whileAlive([this, &sender] { onLeavingBattle(sender); }));
  }
  void onLeavingBattle(BattleMainMediator& sender) override {
    UserDefaults::setFlag("prologue", true);
    sender.dispatch(SceneEvent(EVT_SWITCH_SCENE, "launchScene"));
  }
};

}  // namespace

GuideTask Prologue::main(GuideBattleBuilder& battle) {
  const auto tell = [&battle](const char* event, Value data = {}) {
    battle.addObjectEvent(kBRGuideLine, event, std::move(data));
  };
  const auto story = [&tell](const char* name) { tell("StartStory", Value::map({{"story", name}, {"pause", true}})); };
  const auto hint = [&tell](const char* name) {
    tell("StartStory", Value::map({{"story", name}, {"pause", true}, {"noMusic", true}}));
  };
  battle.newTimeline(kBRGuideLine, kGuideTimeline);
  tell("Prologue", true);
  tell("HideEmeryEnergyBar");
  tell("HideHCards");
  tell("TouchEnabled", false);

  for (const char* name : {"xuzhang_01", "xuzhang_01_02", "chapter2_1a"}) {
    story(name);
    co_await battle.sleepForTime(1);
  }
  tell("1v1Scene");
  co_await battle.waitBattleEvent(BattleEvent::kGoFighting);
  tell("ResumeCarmera");
  tell("Vibrate", Value::map({{"duration", 0.3}}));

  // Explain energy and cards.
  tell("ShowMode", Value::map({{"style", "energy"}}));
  co_await battle.sleepForTime(500);
  ShowModeRecord cards{.energyEffect = true};
  cards.speech.text = Strings::get("Prologue_Cards");
  tell(ShowModeRecord::kEvent, toValue(cards));
  tell("TouchEnabled", true);

  // The player begins with the cards of one hero, and gets those of the two others later.
  for (const char* hero : {"H002", "H003"}) tell("LockCard", Value::map({{"hero", hero}}));
  co_await battle.sleepForTime(12000);
  // The hint asks for a card of Mei, and points at the first card that the player can pay. Hers come first in the row,
  // and cost at most 3. None can be played while the enemy's combo runs, and for a while after the player's own.
  // Touches are off until the hint comes, or a quick player would spend the energy on another card.
  CommonBattleLogic& logic = battle.getBattleLogic();
  BattlePlayer& player = logic.getPlayerA();
  while (logic.getComboingPlayer() == &logic.getPlayerB() || player.isInComboCD()) co_await battle.sleepForTime(100);
  tell("TouchEnabled", false);
  for (const char* hero : {"H002", "H003"}) tell("UnLockCard", Value::map({{"hero", hero}}));
  player.changeEnergy(std::max(0., 3000 - player.getEnergy()));
  co_await battle.sleepForFrames(1);
  tell("TouchEnabled", true);
  hint("guide_2");
  co_await battle.sleepForTime(12000);
  hint("guide_3");

  co_await battle.sleepForTime(23000);
  tell("TimeScale", Value::map({{"timeScale", 0.4}}));
  tell("PlayMusic", Value::map({{"music", "Mus_Story_1"}}));
  co_await battle.sleepForTime(1500);
  tell("TimeScale", Value::map({{"timeScale", 1}}));
  story(kEnd);
  co_await battle.sleepForTime(1);
  tell("EnterLogin");
  co_return true;
}

void BeginPrologueCommand::execute(const Event&) {
  const Value team = makePlayerBattleData("you", "", {{"H001", 4, 20, 3}, {"H002", 5, 20, 3}, {"H003", 6, 20, 3}});
  auto battle = make<BattleSceneData>();
  const auto session = make<StageBattleSession>(
      Value::map({{"point", makePoint()}, {"playerData", team}, {"logicSeed", kSeed}, {"dataSeed", kSeed}}));
  session->buildAll();
  battle->session = session;
  battle->delegate = make<PrologueDelegate>();
  battle->background = "Scene_Bridge";
  battle->pauseButton = {.enabled = true};
  battle->autoButton = battle->skipButton = battle->speedButton = {.inVisible = true};
  const auto guide = make<GuideBattleLogic>(make<Prologue>());
  guide->attachTo(session->getBattleSimulator());
  battle->viewData = Value::map({{"guide", guide}, {"beginsDark", true}});
  dispatch(SceneEvent(EVT_SWITCH_SCENE, "battleScene", {}, battle->toValue()));
}
