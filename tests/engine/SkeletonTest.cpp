/*
 * Plays skeleton animations frame by frame and checks which events and endings are told, in which
 * order and at which frame. The fixture writes a small model with two animations, puts its figure
 * on the scene and collects the calls of both handlers in one list. A model without a file gets a
 * shared figure, whose blows can be moved to other frames. Model data is kept between figures, so
 * it is forgotten before and after a test.
 */
#include <gmock/gmock.h>

#include "engine/anim/Skeleton.h"
#include "engine/anim/SkeletonData.h"
#include "tests/engine/StageTest.h"
#include "tests/engine/TemporaryFolder.h"

using testing::ElementsAre;

namespace {

class SkeletonTest : public StageTest {
 protected:
  SkeletonTest() {
    SkeletonFiles::forgetAll();
    Files::write("asset/anim/H001.xml", R"(
<Skeleton fps="30">
  <Bone name="body" at="0,90"/>
  <Bone name="arm" up="body" at="10,0"/>
  <Anim name="stand" frames="10"><Pose f="0" body="0"/><Pose f="5" body="0 0,4"/><Pose f="10" body="0"/></Anim>
  <Anim name="skill1" frames="20"><Event f="12" name="hit" text="{}"/></Anim>
</Skeleton>)");
    // The file is written as .xml but asked for as .skel, the ending that callers use.
    figure = Skeleton::create("asset/anim/H001.skel");
    scene->addChild(figure);
    figure->addCompleteHandler([this](const std::string& animation) { calls.push_back(animation); });
    figure->addEventHandler([this](const SkeletonEvent& event) {
      // The frame is read from the figure inside the handler, so the tests also check what the
      // figure says at that moment.
      calls.push_back(event.name + "@" + std::to_string(figure->getCurrentFrame()));
    });
  }
  ~SkeletonTest() override { SkeletonFiles::forgetAll(); }

  // One step is one frame of the model at normal speed, as both run at 30 frames a second.
  void pass(int frames) {
    for (int i = 0; i < frames; ++i) Stage::step(1.0 / 30);
  }

  TemporaryFolder folder;
  Ref<Skeleton> figure;
  std::vector<std::string> calls;
};

}  // namespace

TEST_F(SkeletonTest, TellsEventsAndTheEndOnceAPass) {
  figure->addEvent("skill1", 5, "sound", "{}");
  figure->addEvent("skill1", 99, "late", "{}");
  figure->play("skill1");
  pass(30);
  // The animation has 20 frames, so the event set for frame 99 is told at the last one, 19, before
  // the end. Ten more frames pass without a repeat, as the animation doesn't loop.
  EXPECT_THAT(calls, ElementsAre("sound@5", "hit@12", "late@19", "skill1"));
  calls.clear();
  figure->clearEvents("skill1");
  figure->addEvent("skill1", 3, "mine", "{}");
  figure->play("skill1", true, 2);
  figure->setSpeed(2);
  pass(20);
  // clearEvents also removed the "hit" that came from the file. From frame 2, 20 steps at double
  // speed reach frame 42, which passes two ends and frame 3 twice (3 and 23). Steps go from 2 to
  // 4, yet the event still reports frame 3.
  EXPECT_THAT(calls, ElementsAre("mine@3", "skill1", "mine@3", "skill1"));
}

TEST_F(SkeletonTest, AHandlerMayPlayTheNextAnimation) {
  figure->addCompleteHandler([this](const std::string& animation) {
    if (animation == "skill1") figure->play("stand", true);
  });
  // Starts two frames before the end, so the handler soon replaces the animation from inside the
  // call that reports its end.
  figure->play("skill1", false, 18);
  pass(5);
  EXPECT_EQ(figure->getAnimation(), "stand");
  EXPECT_TRUE(figure->isPlaying());
  figure->stopAt("stand", 4);
  pass(5);
  EXPECT_EQ(figure->getCurrentFrame(), 4);
}

TEST_F(SkeletonTest, AnUnknownAnimationEndsAtOnce) {
  // A leading minus and a number at the end don't keep a name from being found.
  EXPECT_TRUE(figure->hasAnimation("-skill1_3"));
  EXPECT_FALSE(figure->hasAnimation("fly"));
  figure->play("fly", true);
  pass(5);
  // An unknown animation ends once even when it is asked to loop; otherwise code waiting for its
  // end would hang.
  EXPECT_THAT(calls, ElementsAre("fly"));
}

TEST_F(SkeletonTest, ModelsWithoutAFileHaveEveryAnimation) {
  EXPECT_FALSE(Skeleton::exists("asset/anim/H777.skel"));
  Ref<Skeleton> other = Skeleton::create("asset/anim/H777.skel");
  for (const char* name : {"stand", "run", "attack", "skill1", "skill2", "skill3", "skill4", "skill5", "skill6",
                           "skill7", "hurt1", "hurt2", "down", "getup", "win"})
    EXPECT_GT(other->getFrameCount(name), 10) << name;
}

TEST_F(SkeletonTest, TheSharedFigureStrikesWhenItIsTold) {
  auto strikingAt = [](std::vector<int> frames) {
    Ref<Skeleton> fighter = Skeleton::create("asset/anim/H777.skel");
    fighter->strikeAt("skill1", std::move(frames));
    return fighter;
  };
  // Shows one fighter alone at one frame and returns the bytes of the screenshot, so equal results
  // mean equal poses. The same file is written again by the next call.
  auto picture = [&](const Ref<Skeleton>& fighter, int frame) {
    scene->removeAllChildren();
    scene->addChild(fighter);
    fighter->setPosition(300, 100);
    fighter->stopAt("skill1", frame);
    EXPECT_TRUE(Stage::saveScreenshot(folder.path("strike.png")));
    return Files::readText("strike.png").value();
  };
  constexpr int kDrawnBlow = 14;
  const Ref<Skeleton> twice = strikingAt({9, 39});
  // Moving the last blow from frame 14 to 39 must lengthen the animation by just those 25 frames.
  EXPECT_EQ(twice->getFrameCount("skill1") - strikingAt({})->getFrameCount("skill1"), 39 - kDrawnBlow);
  const std::string blow = picture(strikingAt({}), kDrawnBlow);
  // The texts are compared inside EXPECT_TRUE so that a failure doesn't print the bytes of two
  // images.
  EXPECT_TRUE(picture(twice, 9) == blow);
  EXPECT_FALSE(picture(twice, 24) == blow);
  EXPECT_TRUE(picture(twice, 39) == blow);

  figure->strikeAt("skill1", {50});
  EXPECT_EQ(figure->getFrameCount("skill1"), 20) << "a figure that has a file must keep the blows of that file";
}
