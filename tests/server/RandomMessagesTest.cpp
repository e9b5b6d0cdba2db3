#include <filesystem>
#include <fstream>
#include <regex>
#include <sstream>

#include "database/DataReader.h"
#include "engine/net/HttpClient.h"
#include "foundation/Format.h"
#include "qel/rules/ServerProtocol.h"
#include "server/core/Operations.h"
#include "tests/server/RoadTest.h"
#include "tests/support/Debts.h"
#include "tests/support/RandomMessages.h"

// Neither the server nor the game may fall over, whatever the other sends. This sends more, and takes its time:
//   RANDOM_MESSAGES=100000 ./test --sanitize RandomMessages
class RandomMessagesTest : public RoadTest {
 protected:
  // Teaches `random` the fields that operations name in their code, and the ids of records that they look up.
  static void learnWhatOperationsRead(RandomMessages& random) {
    const std::regex field(R"re(call(?:\.(?:text|integer|list|map|record)\(|\[)[^)\]]*?"([A-Za-z]+)"[,)\]])re");
    for (const auto& file : std::filesystem::recursive_directory_iterator(SOURCE_DIR "/server/features")) {
      if (!file.is_regular_file()) continue;
      std::stringstream code;
      code << std::ifstream(file.path()).rdbuf();
      const std::string text = code.str();
      for (std::sregex_iterator found(text.begin(), text.end(), field), end; found != end; ++found)
        random.learnKey((*found)[1]);
    }
    for (const char* table : {"Item", "HeroBase", "PlayerHead", "StagePoint"})
      for (const std::string& id : DataReader::getKeysOfTable(table)) random.learnValue(id);
  }
};

TEST_F(RandomMessagesTest, TheServerAnswersThemAll) {
  std::vector<int> operations = {0, -1, 10001, ServerProtocol::kLogin, ServerProtocol::kHeartbeat, 77777};
  for (const Operations* const* topic = kAllOperations; *topic; ++topic)
    for (const Operations::Entry& entry : (*topic)->handlers) operations.push_back(entry.operation);

  TestServer server;
  RandomMessages random(1);
  learnWhatOperationsRead(random);
  Value access = server.givePlayer("Ann");
  Ref<MessageConnection> line;
  int sent = 0, answered = 0;
  auto open = [&] {
    line = MessageConnection::connect("127.0.0.1", server->getGamePort());
    line->onMessage = [&](std::string_view message) { answered += parseJson(message)["resCode"].isNumber(); };
    ASSERT_TRUE(TestServer::travelUntil([&] { return line->isOpen(); }));
    Value login = Value::map({{"token", access["token"]}, {"session", "s" + std::to_string(sent)}});
    line->send(writeJson(Value::map({{"op", ServerProtocol::kLogin}, {"seq", 0}, {"params", login}})));
    line->send(writeJson(Value::map({{"op", 10001}, {"seq", 1}, {"params", access}})));
    sent += 2;
  };
  open();
  for (int i = RandomMessages::count(2000); i > 0; --i) {
    if (!line->isOpen()) open();
    Value question = Value::map({{"op", random.pick(operations)}, {"seq", 1000000 - i}, {"params", random.value()}});
    if (random.oneIn(20)) question.set(random.oneIn(2) ? "op" : "seq", random.value());
    std::string message = writeJson(question);
    line->send(random.oneIn(4) ? random.damage(message) : message);
    ++sent;
    ASSERT_TRUE(TestServer::travelUntil([&] { return answered == sent || !line->isOpen(); }))
        << "no answer to " << message;
    answered = sent;
  }
  EXPECT_EQ(server.player(access["rid"].asText())["rid"], access["rid"]);
  EXPECT_EQ(findDebts(server.player(access["rid"].asText())), "");
}

TEST_F(RandomMessagesTest, TheWebApiAnswersThemAll) {
  std::vector<int> operations = {0, 77777};
  for (const Operations* const* topic = kAllOperations; *topic; ++topic)
    for (const Operations::WebEntry& entry : (*topic)->webHandlers) operations.push_back(entry.operation);
  TestServer server;
  RandomMessages random(4);
  learnWhatOperationsRead(random);
  for (int i = RandomMessages::count(300); i > 0; --i) {
    std::string body = StringFormat("opCode={}&params={}", random.pick(operations), writeJson(random.value()));
    if (random.oneIn(4)) body = random.damage(body);
    int status = 0;
    HttpClient::send({.url = server->getWebUrl(), .postBody = body, .onDone = [&](const HttpAnswer& answer) {
                        status = answer.status;
                      }});
    ASSERT_TRUE(TestServer::travelUntil([&] { return status != 0; })) << "no answer to " << body;
  }
}

TEST_F(RandomMessagesTest, TheGameGoesOnAfterThemAll) {
  RandomMessages random(2);
  Ref<MessageConnection> line;
  int64_t lastSeq = 0;
  MessageListener listener(0, false, [&](const Ref<MessageConnection>& connection) {
    line = connection;
    line->onMessage = [&](std::string_view message) {
      int64_t seq = parseJson(message)["seq"].asInt();
      lastSeq = std::max(lastSeq, seq);
      if (seq <= 0) line->send(writeJson(Value::map({{"seq", seq}, {"resCode", 0}})));
    };
  });
  connect(listener.getPort(), "any");
  agent()->startPushes();
  service->addPushHandler(7, [](int, const Value& push) { parseJson(writeJson(push)); });
  for (int i = RandomMessages::count(2000); i > 0; --i) {
    if (!agent()->hasOpenRequests()) send(10401);
    Value answer = Value::map(
        {{"seq", lastSeq}, {"resCode", 0}, {"data", random.value()}, {"d", random.value()}, {"del", random.value()}});
    if (random.oneIn(5)) answer.set(random.oneIn(2) ? "push" : "resCode", random.value());
    std::string message = writeJson(answer);
    line->send(random.oneIn(4) ? random.damage(message) : message);
    if (i % 10 == 0) pass(1);
    heard.clear();
  }
  size_t before = answers.size();
  send(10401);
  TestServer::travelUntil([&] { return lastSeq > 0 && agent()->hasOpenRequests(); });
  pass(1);
  line->send(writeJson(Value::map({{"seq", lastSeq}, {"resCode", 0}})));
  EXPECT_TRUE(TestServer::travelUntil([&] { return answers.size() > before; }));
  EXPECT_TRUE(agent()->isConnected());
}
