#include "foundation/Json.h"
#include "qel/gameplay/social/community/controller/ZTOperationSystem.h"
#include "tests/support/PlayingTest.h"

class CommunityTest : public PlayingTest {};

TEST_F(CommunityTest, AButtonLeadsToTheNewsAndItsDotComesBackTheNextDay) {
  tap("entries.more");
  tap("entries.community");
  const int64_t diamonds = count("IR_Diamond");
  tapAndWait("main.buttons.community.sign");
  EXPECT_EQ(topView(), "getRewardView");
  EXPECT_EQ(count("IR_Diamond"), diamonds + 50);
  logInAgain();
  EXPECT_FALSE(system<ZTOperationSystem>().hasRedPoint());
  server->shiftClock(86400);
  EXPECT_TRUE(playUntil([&] { return system<ZTOperationSystem>().hasRedPoint(); }));
  tap("entries.more");
  tap("entries.community");
  tapAndWait("main.buttons.community.sign");
  EXPECT_EQ(topView(), "newsView");
}

TEST_F(CommunityTest, OnlyKnownKindsWithSafeLinksGetAButtonUntilTheyEnd) {
  system<ZTOperationSystem>().syncData(parseJson(R"([
      {"buttonId":"good","type":3,"url":"https://example.org"},
      {"type":"3","url":"file:///etc/passwd"},
      {"type":"3","url":"http://example.org"},
      {"type":6,"url":"view://newsView"},
      {"type":5,"url":"view://newsView","endTime":1}])"));
  const std::vector<ZTOperationItem> shown = system<ZTOperationSystem>().getShown();
  ASSERT_EQ(shown.size(), 1u);
  EXPECT_EQ(shown[0].getButtonId(), "good");
}

TEST_F(CommunityTest, TheCommunityRewardComesOnce) {
  const int64_t diamonds = count("IR_Diamond");
  EXPECT_EQ(ask(10031).resCode, GS_SUCCESS);
  EXPECT_EQ(ask(10031).resCode, GS_TAKEN_ALREADY);
  EXPECT_EQ(count("IR_Diamond"), diamonds + 50);
}
