#include <gmock/gmock.h>

#include "engine/nodes/Text.h"
#include "engine/stage/Stage.h"
#include "foundation/EventDispatcher.h"
#include "foundation/Log.h"
#include "vosk/BaseViewMediator.h"
#include "vosk/Command.h"
#include "vosk/CommandMap.h"
#include "vosk/GameContext.h"
#include "vosk/MediatorMap.h"
#include "vosk/View.h"

DEFINE_EVENT(EVT_KNOCK);

namespace {

std::string gSteps;

class DoorMediator : public BaseViewMediator {
 public:
  void onRegister() override {
    gSteps += "register ";
    static constexpr ButtonHandler<DoorMediator> kBtnHandlers[] = {{"frame.hndle", &DoorMediator::onOpen}};
    mapButtonHandlers(kBtnHandlers);
    setText("frame.handle", "never nothing");
  }
  void adjustLayout(const LayoutFrame& frame) override { gSteps += std::to_string(int(frame.width)) + " "; }
  void onRemove() override { gSteps += "remove "; }
  void onDispose() override {
    gSteps += "dispose ";
    BaseViewMediator::onDispose();
  }
  void onOpen() {}
};

struct KnockCommand : Command {
  void execute(const Event& event) override { gSteps += "command" + event.getData().asText() + " "; }
};

struct VoskTest : testing::Test {
  VoskTest() {
    Stage::open({StageBack::kNone});
    gSteps.clear();
    setLogSink([this](LogLevel, std::string_view line) { log += std::string(line) + "\n"; });
    context->startup();
    injector->injectInto(context.get());
    context->mapView("doorView", {}, [] { return Ref<Object>(make<DoorMediator>()); });
  }
  ~VoskTest() override {
    Stage::getNotificationNode()->removeAllChildren();
    context->shutdown();
    injector->dispose();
    Stage::close();
    setLogSink({});
  }
  void onKnock() { gSteps += "listener "; }

  std::string log;
  Ref<Injector> injector = make<Injector>();
  Ref<EventDispatcher> events = make<EventDispatcher>();
  Ref<GameContext> context = make<GameContext>(injector.get(), events.get());
};

}  // namespace

TEST_F(VoskTest, AViewHasItsMediatorAsSoonAsItIsOnTheStageAndLosesItWhenItLeaves) {
  Ref<Node> door = injector->createView("doorView"), frame = make<Node>();
  frame->setName("frame");
  frame->addChild(make<Node>());
  frame->getChildren()[0]->setName("handle");
  door->addChild(frame);

  MediatorMap* map = context->getMediatorMap();
  Stage::getNotificationNode()->addChild(door);
  EXPECT_NE(map->retrieveMediator<DoorMediator>(door.get()), nullptr);
  // What the layout lacks is logged with its place in the code, and the game goes on.
  EXPECT_THAT(log, testing::AllOf(
                       testing::StartsWith("tests/vosk/MediatorMapTest.cpp:"),
                       testing::HasSubstr(": no Node \"frame.hndle\" in \"doorView\"; did you mean \"frame.handle\"?"),
                       testing::HasSubstr(": \"frame.handle\" in \"doorView\" is a Node, not a Text")));

  Ref<DoorMediator> second = make<DoorMediator>();
  map->registerMediator(door.get(), second.get());
  door->removeFromParent();
  EXPECT_EQ(map->size(), 0u);
  EXPECT_EQ(gSteps, "register remove dispose register remove dispose ");
}

TEST_F(VoskTest, AViewInsideAViewFillsItsParentUnlessAFrameIsGiven) {
  struct House : BaseViewMediator {
    void onRegister() override {
      getView()->setContentSize({300, 200});
      LayoutFrame frame{{0, 0, 50, 50}};
      addSubLayer(getInjector()->createView("doorView"));
      addSubLayer(getInjector()->createView("doorView"), 0, &frame);
    }
  };
  context->mapView("houseView", {}, [] { return Ref<Object>(make<House>()); });
  Stage::getNotificationNode()->addChild(injector->createView("houseView"));
  EXPECT_EQ(gSteps, "register 300 register 50 ");
}

TEST_F(VoskTest, CommandsRunBeforeListenersAndOneShotsOnce) {
  events->addEventListener(EVT_KNOCK, {this, &VoskTest::onKnock}, -1000);
  context->getCommandMap()->mapEvent<KnockCommand>(EVT_KNOCK, true);
  events->dispatchEvent(Event(EVT_KNOCK, 1));
  events->dispatchEvent(Event(EVT_KNOCK, 2));
  context->getCommandMap()->mapEvent<KnockCommand>(EVT_KNOCK);
  events->dispatchEvent(Event(EVT_KNOCK, 3));
  EXPECT_EQ(gSteps, "command1 listener listener command3 listener ");
}
