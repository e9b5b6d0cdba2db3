#include "foundation/TimeUtil.h"
#include "qel/rules/ServerProtocol.h"
#include "tests/server/RoadTest.h"

using testing::ElementsAre;

namespace {

// Connects the game to a server that sends whatever the test wants.
class BadServerTest : public RoadTest {
 protected:
  BadServerTest() {
    connect(listener.getPort(), "any");
    heard.clear();
  }

  void accept(const Ref<MessageConnection>& connection) {
    line = connection;
    line->onMessage = [this](std::string_view message) {
      Value question = parseJson(message);
      if (question["seq"].asInt() <= 0)
        line->send(writeJson(Value::map({{"seq", question["seq"]}, {"resCode", 0}, {"data", loginData}})));
      else
        questions.push_back(question);
    };
  }

  Value loginData = Value::map({{"utcOffset", -3600}});
  std::vector<Value> questions;
  Ref<MessageConnection> line;
  MessageListener listener{0, false, [this](const Ref<MessageConnection>& connection) { accept(connection); }};
};

}  // namespace

TEST_F(BadServerTest, ALateAnswerStillCountsButIsNotTold) {
  send(10401);
  pass(14);
  EXPECT_TRUE(answers.empty());
  pass(2);
  ASSERT_EQ(answers.size(), 1u);
  EXPECT_EQ(answers[0].resCode, GS_TIMEOUT);
  EXPECT_FALSE(isWaiting());
  EXPECT_TRUE(agent()->isConnected());
  heard.clear();
  line->send(R"({"seq":1,"resCode":0,"d":{"player":{"gold":5}}})");
  pass(1);
  EXPECT_EQ(answers.size(), 1u);
  EXPECT_THAT(heard, ElementsAre(R"(EVT_SYNCHRONIZE_DIFF{"diff":{"player":{"gold":5}},"del":null})"));
}

TEST_F(BadServerTest, WhatIsNoAnswerIsPassedOver) {
  send(10401);
  send(10402);
  TestServer::travelUntil([&] { return questions.size() == 2; });
  for (const char* message :
       {"", "{", "[]", "null", "{}", R"({"seq":"1"})", R"({"seq":77,"resCode":0})", R"({"push":{}})",
        R"({"push":null,"seq":[]})", R"({"seq":2})", R"({"seq":1,"resCode":0,"data":[1]})", R"({"seq":1,"resCode":0})"})
    line->send(message);
  pass(1);
  ASSERT_EQ(answers.size(), 2u);
  EXPECT_EQ(answers[0].resCode, GS_SERVER_ERROR) << "an answer without a code must not count as a success";
  EXPECT_TRUE(answers[1].isSuccess());
}

TEST_F(BadServerTest, DaysGoByWhatTheLoginSaysAndWithoutItByTheUsual) {
  EXPECT_EQ(TimeUtil::remoteDate(0).hour, 23);
  loginData = {};
  connect(listener.getPort(), "any");
  EXPECT_EQ(TimeUtil::remoteDate(0).hour, 8);
}
