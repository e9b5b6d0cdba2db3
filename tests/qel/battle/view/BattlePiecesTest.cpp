#include "engine/anim/Skeleton.h"
#include "engine/nodes/Actions.h"
#include "engine/stage/Stage.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/BattleViewEvents.h"
#include "qel/battle/view/behavior/BattleBehaviorNodes.h"
#include "qel/battle/view/behavior/BehaviorNodeFactory.h"
#include "qel/battle/view/cards/RoleListWidget.h"
#include "qel/battle/view/field/BattleRoleModel.h"
#include "qel/battle/view/field/CoordMapper.h"
#include "tests/support/GameTest.h"

// Tests the pieces of the battle scene without a battle.
class BattlePiecesTest : public GameTest {
 protected:
  BattlePiecesTest() { context = make<BattleViewContext>(); }

  Ref<BattleRoleModel> makeFighter(const std::string& id, int cell) {
    UnitDescription unit{
        .id = id, .figure = "H001", .proto = "H001", .model = "Model_H001", .side = 1, .hp = 100, .hpMax = 100};
    unit.pos = {-1.0, (cell - 1) / 3 + 1.0, (cell - 1) % 3 + 1.0};
    return make<BattleRoleModel>(context.get(), unit);
  }

  Ref<BattleViewContext> context;
};

TEST(CoordMapperTest, PointsOfTheFieldLieOnTheScreenAndBack) {
  PerspectiveCoordMapper eye(1136, 400, 2, 3);
  TrapezoidCoordMapper flat(1136, 400, 2);
  struct Point {
    const CoordMapper& mapper;
    float nx, ny, x, y, scale, depth;
  };
  for (const Point& p :
       {Point{eye, 0.5f, 0.5f, 243.43f, 228.57f, 0.857f, 12.5f}, Point{eye, -1, 1, -426, 400, 0.75f, 17},
        Point{flat, 0.5f, 0.5f, 213, 200, 1, 400213}, Point{flat, -1, 1, -284, 400, 1, 600284}}) {
    const CoordMapper::ViewPoint view = p.mapper.norm2view(p.nx, p.ny);
    EXPECT_NEAR(view.x, p.x, 0.01);
    EXPECT_NEAR(view.y, p.y, 0.01);
    EXPECT_NEAR(view.scale, p.scale, 0.001);
    EXPECT_NEAR(view.depth, p.depth, 0.5);
    const Vec2 field = p.mapper.view2norm(view.x, view.y);
    EXPECT_NEAR(field.x, p.nx, 1e-4);
    EXPECT_NEAR(field.y, p.ny, 1e-4);
  }
}

TEST_F(BattlePiecesTest, TimersAndActionsKeepTheBattlesPace) {
  int calls = 0;
  auto node = make<Node>();
  Stage::getRunningScene()->addChild(node);
  auto after = [&](double seconds) {
    calls = 0;
    node->setPosition(0, 0);
    Ref<Action> move = context->pace(act::moveBy(1, {100, 0}));
    node->runAction(move);
    Ref<ScheduledTask> call = context->callWithDelay(1, [&] { ++calls; });
    step(seconds);
    call->stop();
    node->stopAllActions();
    return std::pair(calls, static_cast<int>(node->getPosition().x + 0.5f));
  };
  EXPECT_EQ(after(0.6), std::pair(0, 60));
  context->setTimeScale(2);
  EXPECT_EQ(after(0.6), std::pair(1, 100));
  // Each pause has to be taken back by its owner.
  context->pause("menu");
  context->pause("guide");
  context->resume("menu");
  EXPECT_EQ(after(3), std::pair(0, 0));
  context->resume("guide");
  EXPECT_EQ(after(0.6), std::pair(1, 100));
  context->dispose();
  EXPECT_FALSE(context->callWithDelay(1, [] {}));
}

TEST_F(BattlePiecesTest, AFigureStrikesWhenItsSkillDoes) {
  const Value& model = ConfigReader::getRecordById("BattleModel", "Model_H001");
  auto hitsOf = [&](std::string_view animation, const RoleFactory::PerformedSkill& skill) {
    Ref<Skeleton> figure = Skeleton::create("asset/anim/H001.skel");
    std::vector<int> hits;
    figure->addEventHandler([&](const SkeletonEvent& event) {
      if (event.name.starts_with("hit"))
        hits.push_back(event.frame);
      else
        EXPECT_FALSE(ConfigReader::getRecordById("Sound", event.text).isNothing()) << event.text;
    });
    Stage::getRunningScene()->addChild(figure);
    RoleFactory::bindSkillTimeline(animation, model, figure.get(), skill);
    figure->play("skill1");
    step(2);
    figure->removeFromParent();
    return hits;
  };
  EXPECT_EQ(hitsOf("skill1", {"card1"}), (std::vector{9, 39}));
  EXPECT_EQ(hitsOf("skill1", {"regular", "S_H018_0"}), (std::vector{9, 30}));
  EXPECT_EQ(hitsOf("skill1", {"regular", "S_H023_0", "mainT"}), (std::vector{13, 34, 36, 38}));
  EXPECT_EQ(hitsOf("skill1", {"regular"}), (std::vector{9, 21, 30}));
  EXPECT_EQ(hitsOf("skill1:M001_skill1", {"card1"}), (std::vector{9, 22}));
}

TEST_F(BattlePiecesTest, ATreeRunsItsKnownStepsInOrder) {
  std::string told;
  BehaviorNodeFactory factory;
  factory.addActionCreator("wait", [&](const BehaviorNodeFactory&, const Value& data) {
    return make<BattleDelayBehaviorNode>(make<EmptyBehaviorNode>(), data["ms"].asNumber(), context.get());
  });
  auto say = [&](const char* word) {
    return Value::map({{"type", "call"},
                       {"callback", Value::Function([&told, word](const Value&) { return told += word, Value(); })}});
  };
  Ref<BaseBehaviorNode> tree = factory.createAction(
      Value::map({{"type", "seq"},
                  {"subActions", Value::list({say("a"), Value::map({{"type", "unheard of"}}),
                                              Value::map({{"type", "wait"}, {"ms", 500}}), say("b")})}}));
  tree->run(nullptr, [&](BehaviorResult) { told += "."; });
  step(0.4);
  EXPECT_EQ(told, "a");
  step(0.2);
  EXPECT_EQ(told, "ab.");
  tree = factory.createAction(Value::map(
      {{"type", "seq"}, {"subActions", Value::list({Value::map({{"type", "wait"}, {"ms", 500}}), say("c")})}}));
  tree->run(nullptr, {});
  tree->abort();
  step(1);
  EXPECT_EQ(told, "ab.");
}

TEST_F(BattlePiecesTest, BuffsOfAGroupEndTogetherAndLeaveNothing) {
  Ref<BattleRoleModel> fighter = makeFighter("a", 1);
  fighter->addBuff({.id = "b1",
                    .endTime = 5,
                    .display = Value::list({"AtkUp", "DefUp"}),
                    .effects = {{.name = "DAZED", .counter = 1}},
                    .group = "g"});
  fighter->addBuff({.id = "b2",
                    .endTime = 8,
                    .display = "AtkUp",
                    .effects = {{.name = "DAZED", .counter = 2}, {.name = "Shield", .val = 50}},
                    .group = "g"});
  EXPECT_EQ(fighter->getBuffEndTime("b1"), 8);
  EXPECT_EQ(fighter->getMaxEndTimeByDisplay("DefUp"), 8);
  fighter->clrBuff({.id = "b2", .effects = {{.name = "DAZED", .counter = 1}, {.name = "Shield", .val = 0}}});
  EXPECT_EQ(fighter->getBuffEndTime("b1"), 8);
  EXPECT_TRUE(fighter->hasBuffStatus("DAZED"));
  EXPECT_EQ(fighter->getShieldValue(), 0);
  fighter->clrBuff({.id = "b1", .effects = {{.name = "DAZED", .counter = 0}}});
  EXPECT_FALSE(fighter->hasBuffStatus("DAZED"));
}

struct SkipCase {
  int mode, wait;
  bool isEnabled, isHidden, isLocked;
};

TEST_F(BattlePiecesTest, SkippingFollowsTheBattlesConfiguration) {
  for (const SkipCase& skip : {SkipCase{1, 0, true, false, false},
                               {1, 5, true, false, true},
                               {1, -1, false, true, true},
                               {0, 5, false, true, false}}) {
    auto battle = make<BattleSceneData>();
    battle->setupButtons(Value::map({{"IsSkip", Value::map({{"SkipMode", skip.mode}, {"SkipTime", skip.wait}})}}));
    EXPECT_EQ(battle->skipButton.enabled, skip.isEnabled);
    EXPECT_EQ(battle->skipButton.inVisible, skip.isHidden);
    EXPECT_EQ(battle->skipButton.locked, skip.isLocked);
  }
}

class RoleListTest : public BattlePiecesTest {
 protected:
  RoleListTest() {
    view = make<Node>();
    for (const char* name : {"frame", "touchFrame"}) {
      auto part = make<Node>();
      part->setName(name);
      view->addChild(part);
    }
    Stage::getRunningScene()->addChild(view);
    list = make<RoleListWidget>(view.get(), context.get());
  }
  ~RoleListTest() override { list->dispose(); }

  RolePlusWidget* add(const std::string& id, int cell, int cards = 1) {
    RolePlusWidget* widget = list->refreshSkillCards(makeFighter(id, cell), 0);
    FillSCardRecord record{.size = cards};
    for (int i = 1; i <= cards; ++i)
      record.cards.push_back(
          {i, SkillCardInfo{.id = id + std::to_string(i), .actor = id, .rawCost = 2000, .cost = 2000}});
    widget->fillCards(record);
    return widget;
  }
  // Returns the fighters that are shown, from left to right.
  std::string row() const {
    std::map<float, std::string> places;
    list->visitPlusWidget([&](RolePlusWidget& widget) {
      if (widget.getView()->isVisible()) places[widget.getView()->getPosition().x] = widget.getRoleId();
    });
    std::string ids;
    for (const auto& [x, id] : places) ids += id;
    return ids;
  }

  Ref<Node> view;
  Ref<RoleListWidget> list;
};

TEST_F(RoleListTest, SixFightersStandInTheOrderOfTheirPlaces) {
  for (int cell : {4, 5, 1, 2, 3, 6}) add(std::string(1, static_cast<char>('0' + cell)), cell);
  step(1);
  EXPECT_EQ(row(), "654321");
  add("7", 7);
  step(1);
  EXPECT_EQ(row(), "765432");
  // The seventh fighter appears as soon as there is room.
  list->removeRole("6", false);
  step(1);
  EXPECT_EQ(row(), "754321");
  // A fighter who comes back before the row has closed up keeps the cards.
  list->removeRole("5", false);
  list->refreshSkillCards(Ref<BattleRoleModel>(&list->getRoleWidget("5")->getDataModel()), 0);
  step(1);
  EXPECT_EQ(row(), "754321");
  // Two fighters go, the second one while the row is still closing up behind the first.
  list->removeRole("7", false);
  step(0.1);
  list->removeRole("5", false);
  EXPECT_TRUE(list->getRoleWidget("5"));
  step(1);
  EXPECT_FALSE(list->getRoleWidget("5"));
  EXPECT_EQ(row(), "4321");
}

TEST_F(RoleListTest, CardsAskForEnergyAndForAClearHead) {
  RolePlusWidget* fighter = add("a", 1);
  step(1);
  SkillCardWidget* card = fighter->getCard(1);
  auto energy = [&](double points) { context->dispatch(Event(EVT_BATTLE_ENERGY_CHANGED, points)); };
  energy(1.9);
  EXPECT_FALSE(card->isEnergyEnough());
  energy(2);
  EXPECT_TRUE(card->isEnergyEnough());
  BattleRoleModel& model = fighter->getDataModel();
  model.addBuff({.id = "numb", .effects = {{.name = "NUMBED", .counter = 1}}});
  model.addBuff({.id = "seal", .effects = {{.name = "CARD_SEALED", .counter = 1, .sealedCards = {{"another", 1}}}}});
  fighter->refreshBuffState();
  energy(2);
  EXPECT_FALSE(card->isEnergyEnough());
  EXPECT_FALSE(card->isBuffLocked());
  model.addBuff({.id = "seal", .effects = {{.name = "CARD_SEALED", .counter = 2, .sealedCards = {{"a1", 1}}}}});
  fighter->refreshBuffState();
  EXPECT_TRUE(card->isBuffLocked());
  // A card that is used disappears when the battle says so, but not before its animation has ended.
  card->willBeUsed();
  card->setStatus("used");
  EXPECT_TRUE(card->getView()->isVisible());
  step(0.5);
  EXPECT_FALSE(card->getView()->isVisible());
  EXPECT_FALSE(list->hasAvailableSkill(1));
}
