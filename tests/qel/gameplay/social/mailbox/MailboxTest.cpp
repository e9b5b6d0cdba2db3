#include <gmock/gmock.h>

#include "foundation/Json.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/social/mailbox/controller/MailboxSystem.h"
#include "qel/rules/ActivityRules.h"
#include "server/world/Mail.h"
#include "tests/support/PlayingTest.h"

class MailboxTest : public PlayingTest {
 protected:
  MailboxTest() : PlayingTest(kVeteran) {}
  const MailboxModel& mails() { return system<MailboxSystem>().getMailboxModel(); }
};

TEST_F(MailboxTest, ReadingTakingAndDeletingEmptiesItAndTheDotGoes) {
  EXPECT_TRUE(isShown("entries.mail_btn.red_point"));
  tapAndWait("entries.mail_btn");
  ASSERT_GE(mails().getMailList().size(), 12u);
  EXPECT_EQ(text("main.letter.txt_title"), "Rules of the campus");
  tapAndWait("main.list.1.frame");
  takePicture("mailbox");
  const int64_t diamonds = count("IR_Diamond");
  tapAndWait("main.btn_all");
  pressBack();
  EXPECT_EQ(count("IR_Diamond"), diamonds + 280);
  EXPECT_EQ(ask(42553, Value::map({{"id", 1}})).resCode, GS_TAKEN_ALREADY);
  for (const char* row : {"1", "2"}) tapAndWait(std::string("main.list.") + row + ".frame");
  tapAndWait("main.btn_delete");
  EXPECT_TRUE(mails().getMailList().empty());
  takePicture("mailbox-empty");
  pressBack();
  EXPECT_FALSE(isShown("entries.mail_btn.red_point"));

  const Value words = Value::map({{"season", 3}, {"grade", "RTPK_Grade10"}});
  server->perform([&] { Mail::send(*server, rid(), {.configId = "LadderSeason", .customData = words}); });
  EXPECT_TRUE(playUntil([&] { return mails().getUnreadCnt() == 1; }));
  step(0.1);
  EXPECT_FALSE(isShown("entries.mail_btn.red_point")) << "a new letter without rewards must light no red dot";
  EXPECT_EQ(text("entries.mail_btn.mark.txt_mark"), "1");
  tapAndWait("entries.mail_btn");
  tapAndWait("main.list.0.frame");
  EXPECT_THAT(text("txt_words"), testing::HasSubstr("You ended season 3 of the ladder as Gold IV."));

  server->perform([&] {
    Mail::send(*server, rid(), {.configId = "Welcome", .rewards = "Mail_Welcome", .isPinned = true});
    EXPECT_TRUE(Mail::takeAll(player()).empty())
        << "taking all must leave a pinned letter's rewards until it was opened";
  });
}

TEST_F(MailboxTest, WhoReturnsAfterTwoMonthsFindsHisLettersButNoHundredOfThem) {
  server->shiftClock(60 * ActivityRules::kDaySeconds);
  logInAgain();
  std::map<std::string, int> kinds;
  const Value all = Mail::list(player());
  for (const auto& [id, mail] : all.entries()) ++kinds[mail["mailConfigId"].asText()];
  EXPECT_EQ(kinds["DailyTasks"], 1);
  EXPECT_LE(all.size(), 60u) << testing::PrintToString(kinds);
}

TEST_F(MailboxTest, MailsStandInOrderAndAreNeverDoubled) {
  MailboxModel model;
  model.synchroniz(parseJson(R"([
      {"id":1,"read":true},
      {"id":2,"read":true,"items":[{}],"receiveMailItems":false},
      {"id":4,"read":false,"sendTime":5},
      {"id":3,"sendTime":5},
      {"id":5,"sendTime":9},
      {"id":6,"read":true,"topStatus":2,"expireTime":1},
      {"id":7,"read":true,"topStatus":2,"expireTime":2}])"));
  model.synchronizMails(parseJson(R"({"3":{"id":3,"read":true},"8":{"id":8,"topStatus":2}})"));
  std::vector<int64_t> ids;
  for (const Ref<MailboxItem>& mail : model.getMailList()) ids.push_back(mail->getId());
  EXPECT_THAT(ids, testing::ElementsAre(7, 6, 5, 3, 4, 2, 1, 8));
}

TEST_F(MailboxTest, AClubsLetterBringsItsWritersWordsAsHeWroteThem) {
  server->shiftClock(60);
  server->perform([&] {
    Mail::send(*server, rid(), {.configId = "ClubMail", .content = "Boss at 8, ${rank} or not", .sender = "Bob"});
  });
  tapAndWait("entries.mail_btn");
  tapAndWait("main.list.1.frame");
  EXPECT_EQ(text("main.letter.txt_title"), Strings::get("Club_Text178"));
  EXPECT_EQ(text("main.letter.txt_sender"), "Bob");
  EXPECT_THAT(text("txt_words"), testing::EndsWith("\nBoss at 8, ${rank} or not"));
}

TEST_F(MailboxTest, ATitleNamesTheHeroOfTheLetter) {
  const auto mail = make<MailboxItem>();
  mail->synchroniz(parseJson(R"({"mailConfigId":"PageantMedal","customData":{"heroId":"H003"}})"));
  EXPECT_EQ(mail->getTitle(), "Pageant: Mei has won");
}

TEST_F(MailboxTest, AMailWithoutItsRecordKeepsItsRewardsInTheirOrder) {
  const auto mail = make<MailboxItem>();
  mail->synchroniz(parseJson(R"({"mailConfigId":"gone","receiveMailItems":false,"items":[{},
      {"rewardObject":{"code":"IR_Gold"}},{"rewardObject":{"code":"IM_Medal"}},{"rewardObject":{"code":"IR_Diamond"}}]})"));
  mail->sortItemReward();
  std::vector<std::string> codes;
  for (const Value& item : mail->getItems()) codes.push_back(item["rewardObject"]["code"].asText());
  EXPECT_THAT(codes, testing::ElementsAre("IR_Diamond", "IR_Gold", "IM_Medal", ""));
  EXPECT_EQ(mail->getTitle(), "A letter");
  EXPECT_TRUE(mail->hasRewardsLeft());
}
