// Two whole games, each in a process of its own, meet in the real-time modes. Their network has delays and breaks off.
//
//   LADDER_MATCHES=20     plays 20 matches on the ladder
//   LADDER_REAL_TIME=1    uses the program qel-server, in real time. Otherwise the server is in this process, and the
//                         three clocks go in step, as fast as they can.

#include <signal.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <deque>
#include <filesystem>
#include <fstream>
#include <set>

#include "engine/stage/Stage.h"
#include "foundation/Clock.h"
#include "foundation/Format.h"
#include "foundation/Json.h"
#include "foundation/Random.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/battle/core/BattleSimulator.h"
#include "qel/battle/interactor/RTPVPAgent.h"
#include "qel/battle/interactor/RTPVPBattleDirector.h"
#include "qel/battle/interactor/RTPVPController.h"
#include "qel/gameplay/clubs/battleChessPvp/controller/BattleChessPvpSystem.h"
#include "qel/gameplay/clubs/battleChessPvp/controller/BattleChessRTPVPController.h"
#include "qel/gameplay/contests/friendpvp/controller/FriendPvpSystem.h"
#include "qel/gameplay/contests/rtpvp/controller/LadderMatchSystem.h"
#include "qel/launch/login/controller/DirectLogin.h"
#include "tests/qel/gameplay/contests/rtpvp/RealTimePlay.h"
#include "tests/support/TestServer.h"

namespace {

// A connection whose messages take up to 150 ms each way, and which may break after some seconds. It does the same in
// each run.
class TroubledPipe : public MessagePipe {
 public:
  TroubledPipe(const std::string& address, int port, bool breaks) : _wire(MessageConnection::connect(address, port)) {
    if (breaks) _breaksAtMs = Clock::nowMs() + _random.random(1000, 25000);
    _wire->onOpened = [this] { later(_incoming, [this] { onOpened(); }); };
    _wire->onMessage = [this](std::string_view text) {
      later(_incoming, [this, kept = std::string(text)] { onMessage(kept); });
    };
    _wire->onClosed = [this](const std::string&) { _breaksAtMs = 0; };
    _timer = LuaScheduler::getInstance()->schedule([this](ScheduledTask*, double) { deliver(); });
  }
  ~TroubledPipe() override { TroubledPipe::close(); }

  bool isOpen() const override { return _wire->isOpen(); }
  void send(std::string_view text) override {
    later(_outgoing, [this, kept = std::string(text)] { _wire->send(kept); });
  }
  void close() override {
    _timer->stop();
    _wire->close();
  }

 private:
  using Letters = std::deque<std::pair<int64_t, Callback<void()>>>;

  void later(Letters& letters, Callback<void()> arrive) {
    letters.emplace_back(Clock::nowMs() + _random.random(10, 150), std::move(arrive));
  }
  void deliver() {
    const Ref<TroubledPipe> keep(this);
    if (Clock::nowMs() >= _breaksAtMs) return close(), onClosed("cut");
    for (Letters* letters : {&_outgoing, &_incoming})
      while (!_timer->isStopped() && !letters->empty() && letters->front().first <= Clock::nowMs()) {
        const Callback<void()> arrive = letters->front().second;
        letters->pop_front();
        arrive();
      }
  }

  Random _random{static_cast<uint64_t>(Random::shared().random(INT32_MAX))};
  int64_t _breaksAtMs = INT64_MAX;
  Ref<MessageConnection> _wire;
  Ref<ScheduledTask> _timer;
  Letters _incoming, _outgoing;
};

std::vector<std::string> readLines(const std::string& path) {
  std::vector<std::string> lines;
  std::ifstream file(path);
  for (std::string line; std::getline(file, line);) lines.push_back(line);
  return lines;
}

// One of the two games. It writes a line into its log when the player has logged in, and one for each match or round of
// auto chess.
class OneOfTwoGames : public RealTimePlay<GameTest> {
 protected:
  ~OneOfTwoGames() override { GameServerAgent::getInstance()->closeConnect(); }

  // From now on, the game tells its time before each frame, and waits until the others have come as far.
  void keepInStep() {
    const auto wait = [socket = orders["socket"].asInt32(), begin = beganAtMs](ScheduledTask*, double) {
      int64_t time = Clock::nowMs() - begin;
      if (write(socket, &time, sizeof time) < 0 || read(socket, &time, 1) <= 0) _exit(1);
    };
    LuaScheduler::getInstance()->schedule(wait);
  }
  void logIn() {
    bool isIn = false;
    logInDirectly(*game().getInjector(),
                  {"127.0.0.1", orders["port"].asInt32(), orders["rid"].asText(), orders["token"].asText()},
                  [&](bool success) { isIn = success; });
    ASSERT_TRUE(passUntil([&] { return isIn; }));
    GameConfigs::set("rtpvpNetDelayLimit", 100000);
    // A round of auto chess doesn't wait for a player who is away, so a break would lose the moves that were planned.
    const bool breaks = orders["mode"] != "chess";
    system<RTPVPAgent>().setConnector([breaks](const std::string& address, int port) -> Ref<MessagePipe> {
      return make<TroubledPipe>(address, port, breaks);
    });
  }
  // If the test wants this game to end at this moment, closes it and starts it anew. The game must lead back into the
  // match by itself.
  void endAt(std::string_view moment) {
    if (orders["endsAt"] != moment) return;
    GameServerAgent::getInstance()->closeConnect();
    allowHomePopups();
    restart({1136, 640});
    keepInStep();
    logIn();
  }
  void note(const std::string& line) {
    std::ofstream(orders["log"].asText(), std::ios::app) << line << '\n';
    const size_t own = readLines(orders["log"].asText()).size();
    ASSERT_TRUE(passUntil([&] { return readLines(orders["otherLog"].asText()).size() >= own; }, 60));
  }
  void playLadderMatch() {
    step(1);
    while (topView() != "RTPvpEntranceView") pressBack();
    step(1);
    tap("btn_challange");
    ASSERT_TRUE(comes("ladderBanpickView"));
    endAt("picks");
    ASSERT_TRUE(comes("ladderBanpickView"));
    pickToTheEnd();
    ASSERT_TRUE(comes("ladderEmbattleView"));
    tap("button_embattle");
    tap("button_battle");
    ASSERT_TRUE(comes("rtpvpBattle", 40));
    step(5);
    endAt("fight");
    ASSERT_TRUE(comes("rtpvpBattle", 40));
    fight();
    ASSERT_TRUE(comes("ladderResultView"));
    noteResult();
  }

  // Plays a friend battle. Both players invite each other at the same moment.
  void playFriendBattle() {
    const FriendPvp& room = *system<FriendPvpSystem>().getFriendPvp();
    system<FriendPvpSystem>().tryInvite(orders["otherRid"].asText());
    ASSERT_TRUE(passUntil([&] { return room.getGuestInfo().has_value(); }));
    const bool isHost = room.getHostId() == orders["rid"].asText();
    ASSERT_TRUE(comes(isHost ? "RTPvpEntranceView" : "FriendPvpView"));
    ASSERT_TRUE(passUntil([&] { return !isHost || room.getGuestState() == GuestState::kReady; }));
    step(1);
    tap(isHost ? "btn_start" : "btn_prepare");
    ASSERT_TRUE(battleComes());
    step(5);
    endAt("fight");
    // This machine sleeps or hangs, while the other one goes on.
    if (orders["endsAt"] == "hang") Stage::step(10);
    ASSERT_TRUE(battleComes());
    step(5);
    expectRightClock();
    fight();
    ASSERT_TRUE(comes("rtpvpResult"));
    noteResult();
  }

  // Plays the first rounds of an auto chess match. Both players buy a card a round and are ready. Both games note the
  // lives of all four players after each round.
  void playChessRounds() {
    system<BattleChessPvpSystem>().setPopupNewSeasonView();
    open("BattleChessPvpMainView");
    step(1);
    tap("main.btn_match");
    ASSERT_TRUE(comes("BattleChessPvpFightView", 60));
    auto& match = system<BattleChessRTPVPController>();
    const auto move = [&](std::string_view path) {
      tap(path);
      ASSERT_TRUE(passUntil([&] { return !match.isMoving(); }));
    };
    for (int round = 1; round <= 3; ++round) {
      tap("moves.btn_shop");
      move("main.shop.offer1.btn_buy");
      tap("main.shop.btn_close");
      move("hand.list.0.card");
      move("moves.btn_ready");
      ASSERT_TRUE(passUntil([&] { return match.getTable().round > round; }));
      step(1);
      std::multiset<std::string> lives;
      for (int seat = 1; seat <= 4; ++seat)
        lives.insert(text(StringFormat("player{}.txt_name", seat)) + text(StringFormat("player{}.txt_lives", seat)));
      note(testing::PrintToString(lives));
    }
  }

  void expectRightClock() {
    const auto& screen = dynamic_cast<BattleMainMediator&>(*scene().getViewMediator(scene().getTopView()));
    const BattleSimulator& battle = *system<RTPVPController>().getDirector()->getBattleSimulator();
    EXPECT_NEAR(double(screen.getLogicTime()), double(battle.getLogic().getLogicTime()), 100);
  }

  void noteResult() {
    const RTPVPController& battle = system<RTPVPController>();
    const Value& result = battle.getBattleFinishData();
    EXPECT_EQ(text("main.txt_title"), result["winner"] == orders["rid"] ? "Victory" : "Defeat");
    note(StringFormat("{} {} {}", result["winner"], result["reason"],
                      std::to_string(battle.getDirector()->getBattleSimulator()->getChecksum())));
    tap("main.btn_continue");
  }

  const int64_t beganAtMs = Clock::nowMs();
  const Value orders = parseJson(std::getenv("GAME_ORDERS") ? std::getenv("GAME_ORDERS") : "");
};

pid_t startProgram(const std::string& command) {
  const pid_t child = fork();
  if (child == 0) _exit(execl("/bin/sh", "sh", "-c", command.c_str(), nullptr));
  return child;
}

class TwoGames : public testing::Test {
 protected:
  struct Game {
    pid_t process;
    int socket;
    int64_t timeMs = 0;
  };
  TwoGames() {
    Clock::setManual(true);
    std::filesystem::create_directories(folder);
  }
  ~TwoGames() override {
    Clock::setManual(false);
    std::filesystem::remove_all(folder);
  }

  Game startGame(Value orders, const std::string& name, const std::string& otherName) const {
    int sockets[2];
    socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, sockets);
    const int inherited = dup(sockets[1]);
    orders.set("socket", inherited)
        .set("matches", matches)
        .set("log", folder + name)
        .set("otherLog", folder + otherName);
    const pid_t process = startProgram(StringFormat(
        "unset GTEST_TOTAL_SHARDS GTEST_SHARD_INDEX GTEST_OUTPUT; GAME_ORDERS='{}' exec {} --gtest_brief=1 "
        "--gtest_also_run_disabled_tests --gtest_filter=OneOfTwoGames.*",
        writeJson(orders), std::filesystem::read_symlink("/proc/self/exe").string()));
    close(inherited);
    close(sockets[1]);
    return {process, sockets[0]};
  }

  // Lets the game that is behind go on by a frame, until both games have ended. Everything else stands still meanwhile.
  void conduct(std::vector<Game> games) const {
    // Each game tells its time once before it waits.
    for (Game& game : games) EXPECT_GT(read(game.socket, &game.timeMs, sizeof game.timeMs), 0);
    const auto begin = std::chrono::steady_clock::now();
    const int64_t beginMs = Clock::nowMs();
    while (!games.empty()) {
      const auto game = std::ranges::min_element(games, {}, &Game::timeMs);
      if (isRealTime) std::this_thread::sleep_until(begin + std::chrono::milliseconds(game->timeMs));
      const int64_t passed = beginMs + game->timeMs - Clock::nowMs();
      Clock::step(passed);
      Network::poll();
      LuaScheduler::updateAll(static_cast<double>(passed) / 1000);
      Network::poll();
      if (send(game->socket, "", 1, MSG_NOSIGNAL) > 0 && read(game->socket, &game->timeMs, sizeof game->timeMs) > 0)
        continue;
      int status = 0;
      waitpid(game->process, &status, 0);
      EXPECT_EQ(status, 0) << "one of the two games has failed; its own messages stand above";
      close(game->socket);
      games.erase(game);
    }
  }

  // Plays a match, or as many on the ladder as LADDER_MATCHES says. Returns what both games have noted, which must be
  // the same. `annEndsAt` and `bobEndsAt` are the moments at which their games are closed; with "hang", a game stands
  // still for a while.
  std::vector<std::string> play(std::string_view mode, std::string_view annEndsAt = {},
                                std::string_view bobEndsAt = {}) const {
    auto place =
        std::make_unique<TestServer>(GameServerOptions{.database = isRealTime ? folder + "players.db" : ":memory:"});
    TestServer& server = *place;
    Value ann = server.givePlayer("Ann", {{"level", 20}}), bob = server.givePlayer("Bob", {{"level", 20}});
    for (const auto& [one, other] : {std::pair(&ann, bob["rid"].asText()), std::pair(&bob, ann["rid"].asText())}) {
      server->perform([&] { server.player((*one)["rid"].asText()).set({"friends", other, "close"}, 0); });
      one->set("port", server->getGamePort()).set("mode", mode).set("otherRid", other);
    }
    pid_t program = 0;
    if (isRealTime) {
      const int port = server->getGamePort();
      place = nullptr;
      program = startProgram(StringFormat(
          "exec " BUILD_DIR "/bin/qel-server --port {} --web-port 0 --database {}players.db", port, folder));
      std::this_thread::sleep_for(std::chrono::seconds(10));
    }
    conduct(
        {startGame(ann.set("endsAt", annEndsAt), "ann", "bob"), startGame(bob.set("endsAt", bobEndsAt), "bob", "ann")});
    if (program) kill(program, SIGTERM), waitpid(program, nullptr, 0);

    const std::vector<std::string> seen = readLines(folder + "ann");
    EXPECT_EQ(seen, readLines(folder + "bob"));
    for (const std::string& line : seen) EXPECT_EQ(line.find("difference"), line.npos);
    return seen;
  }

  const std::string folder = testing::TempDir() + "two_games_" + std::to_string(getpid()) + "/";
  const bool isRealTime = std::getenv("LADDER_REAL_TIME");
  const int matches = std::getenv("LADDER_MATCHES") ? std::atoi(std::getenv("LADDER_MATCHES")) : 1;
};

}  // namespace

TEST_F(OneOfTwoGames, DISABLED_IsPlayedForTwoGames) {
  if (!orders) GTEST_SKIP() << "only the tests of TwoGames start this one";
  keepInStep();
  logIn();
  note("in");
  if (orders["mode"] == "friends") return playFriendBattle();
  if (orders["mode"] == "chess") return playChessRounds();

  system<LadderMatchSystem>().tryEnter({});
  ASSERT_TRUE(comes("ladderNewSeasonView"));
  for (int match = 0; match < orders["matches"].asInt() && !HasFailure(); ++match) playLadderMatch();
}

TEST_F(TwoGames, SeeTheSameMatchesOverABadNetwork) {
  const std::vector<std::string> seen = play("ladder");
  EXPECT_EQ(std::ssize(seen), matches + 1);
  if (matches > 1)
    for (const std::string& line : seen) std::puts(line.c_str());
}

TEST_F(TwoGames, SeeTheSameFriendBattle) { EXPECT_EQ(play("friends").size(), 2u); }

TEST_F(TwoGames, ComeBackIntoTheirMatchWhenTheyWereClosed) {
  EXPECT_EQ(std::ssize(play("ladder", "picks", "fight")), matches + 1);
}

TEST_F(TwoGames, ComeBackIntoTheirFriendBattle) { EXPECT_EQ(play("friends", "fight").size(), 2u); }

TEST_F(TwoGames, SeeTheSameBattleThoughOneMachineHung) { EXPECT_EQ(play("friends", "hang").size(), 2u); }

TEST_F(TwoGames, SeeTheSameRoundsOfBattleChess) { EXPECT_EQ(play("chess").size(), 4u); }
