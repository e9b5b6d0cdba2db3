// Tests what a cheater could make of the requests that the tests send. Each request is made again and again with
// changes that might pay, on a copy of the store from just before it. `CHEATS=200 ./test --sanitize` makes up to 200
// attempts with one request for each operation. The tests' log says which operations were tried:
//   grep -ah ^Cheated build-sanitize/Testing/Temporary/LastTest.log | sort -u
#include <gtest/gtest.h>

#include <cstdlib>
#include <ctime>
#include <optional>

#include "foundation/Clock.h"
#include "foundation/Format.h"
#include "server/core/Call.h"
#include "tests/everything/AllTables.h"
#include "tests/everything/KeptRequests.h"
#include "tests/support/Debts.h"
#include "tests/support/RandomMessages.h"
#include "tests/support/TestServer.h"

namespace {

// Knows which texts can stand for each other: ids of the same table, and what records hold in the same place.
class Lookalikes {
 public:
  void learn(const std::string& group, const std::string& text) {
    std::vector<std::string>& members = _members[group];
    if (members.size() >= kMost) return;
    members.push_back(text);
    std::vector<const std::vector<std::string>*>& groups = _groupsOf[text];
    if (std::ranges::count(groups, &members) == 0) groups.push_back(&members);
  }
  void learn(const std::string& group, const Value& tree) {
    for (const auto& [key, value] : tree.entries()) learn(group, key), learn(key, value);
    for (const Value& item : tree.items()) learn(group, item);
    if (tree.isText() || tree.isNumber()) learn(group, tree.asText());
  }

  // Returns a random text that can stand for this one, or "" if none is known.
  std::string pick(const std::string& text, RandomMessages& random) const {
    const auto groups = _groupsOf.find(text);
    return groups == _groupsOf.end() ? "" : random.pick(*random.pick(groups->second));
  }

 private:
  static constexpr size_t kMost = 1000;
  std::map<std::string, std::vector<std::string>> _members;
  std::map<std::string, std::vector<const std::vector<std::string>*>> _groupsOf;
};

const Lookalikes& findIdsOfTables() {
  static const Lookalikes ids = [] {
    Lookalikes all;
    for (const std::string& table : listAllTables())
      if (table != "DataFile" && table != "Text_EN")
        for (const std::string& id : DataReader::getKeysOfTable(table)) all.learn(table, id);
    return all;
  }();
  return ids;
}

struct Asked {
  int operation;
  Value params;
};
// The requests of all tests so far.
std::vector<Asked> gAsked;

class CheatTrial {
 public:
  explicit CheatTrial(const KeptRequest& request)
      : _request{request.operation, request.params},
        _server({.database = request.store}),
        _player(_server.player(request.rid)),
        _random(static_cast<uint64_t>(request.operation)) {
    Store& store = _server->getStore();
    Statement kinds = store.getDatabase().prepare("select distinct kind from record");
    while (kinds.next()) {
      const std::string kind(kinds.text(0));
      for (const std::string& id : store.findIds(kind)) _known.learn("all of " + kind, id);
    }
    _known.learn("rid", _player.getData());
    for (int i = 0; i < 3; ++i)
      if (const std::string rid = _known.pick(request.rid, _random); _server->findPlayer(rid))
        _known.learn("rid", _server.player(rid).getData());
    _server->catchUp();
  }

  KeptRequests::Effect run(int cheats) {
    // Fights take long, so all attempts together end after 5 ms of computing time for each of them.
    const std::clock_t end = std::clock() + cheats * CLOCKS_PER_SEC / 200;
    const std::optional<Gain> gain = attempt({_request});
    if (!gain) return KeptRequests::kRefused;
    expectNoSpring({_request});
    for (; cheats > 0 && std::clock() < end; --cheats) {
      std::vector<Asked> asked = {{_request.operation, change(_request.params)}};
      while (_random.oneIn(3)) asked.push_back(_random.oneIn(2) ? asked[0] : _random.pick(gAsked));
      attempt(asked);
      if (_random.oneIn(4)) expectNoSpring({_request, _random.pick(gAsked)});
    }
    return gain->empty() ? KeptRequests::kNone : KeptRequests::kPaid;
  }

 private:
  using Gain = std::map<std::string, int64_t>;

  // Makes the requests and undoes them, so that each attempt begins in the same state. Returns what they change in the
  // player's bag, or std::nullopt if one is refused.
  std::optional<Gain> attempt(const std::vector<Asked>& asked) {
    SCOPED_TRACE("the cheater asks " +
                 describe({asked.begin(), asked.begin() + std::min<ptrdiff_t>(std::ssize(asked), 5)}));
    std::optional<Gain> gain;
    _server->perform([&] {
      const Gain before = countItems();
      for (const Asked& next : asked) ask(next);
      gain = countItems();
      for (const auto& [id, count] : before) (*gain)[id] -= count;
      std::erase_if(*gain, [](const auto& item) { return item.second == 0; });
      throw Refusal{GS_NOT_ALLOWED};
    });
    return gain;
  }

  void ask(const Asked& asked) {
    _server->act(_player, asked.operation, asked.params);
    const std::vector<Ref<Record>>& changed = _server->getStore().getChanged();
    for (size_t i = 0; i < changed.size(); ++i) _server->followChanges(*changed[i]);
    for (const Ref<Record>& record : changed)
      EXPECT_TRUE(record->getKind() != "player" || findDebts(*record).empty())
          << "after operation " << asked.operation << ": " << findDebts(*record);
  }

  Gain countItems() const {
    Gain counts;
    const Value items = _player.get("bag.items");
    for (const auto& [id, item] : items.entries()) counts[id] = item["count"].asInt();
    return counts;
  }

  std::optional<Gain> repeat(const std::vector<Asked>& round, int times) {
    std::vector<Asked> asked;
    for (; times > 0; --times) asked.insert(asked.end(), round.begin(), round.end());
    return attempt(asked);
  }

  // Fails if the requests, repeated hundreds of times, pay on and on and cost nothing.
  void expectNoSpring(const std::vector<Asked>& round) {
    const auto costs = [](const auto& item) { return item.second < 0; };
    const std::optional<Gain> gain = repeat(round, 12);
    if (!gain || gain->empty() || std::ranges::any_of(*gain, costs)) return;
    const std::optional<Gain> half = repeat(round, 150), all = repeat(round, 300);
    EXPECT_TRUE(!all || all == half) << "the player pays nothing and gets more and more by " << describe(round);
  }

  static std::string describe(const std::vector<Asked>& asked) {
    std::string text;
    for (const auto& [operation, params] : asked)
      text += StringFormat("{} {}\n  ", operation, writeJson(params)).substr(0, 500);
    return text;
  }

  Value change(const Value& value) {
    if (value.isMap() && !value.empty()) return changeMap(value);
    if (value.isList() && !value.empty()) return changeList(value);
    if (_random.oneIn(8)) return _random.value(2);
    if (value.isNumber() && !_random.oneIn(3)) return changeNumber(value.asInt());
    const std::string text = value.asText();
    const std::string like = _random.oneIn(2) ? _known.pick(text, _random) : findIdsOfTables().pick(text, _random);
    return like.empty() ? _random.value(2) : Value(like);
  }

  Value changeNumber(int64_t number) {
    const int64_t near = std::clamp<int64_t>(number, -(1 << 30), 1 << 30);
    return _random.pick<int64_t>({0, -1, 1, near - 1, near + 1, near * 2, near * 10, 99, 1000, 100000, INT32_MAX,
                                  int64_t{1} << 53, INT64_MAX, -INT64_MAX});
  }

  Value changeMap(Value map) {
    const std::string key = map.entries()[_random.below(map.size())].key;
    if (!_random.oneIn(5)) return map.set(key, change(map[key]));
    const Value value = map[key];
    if (_random.oneIn(3)) map.erase(key);
    // Puts the value under another key, or under two. So a hero may stand twice in one team.
    const std::string other =
        _random.oneIn(2) ? map.empty() ? "1" : map.entries()[_random.below(map.size())].key : change(key).asText();
    return map.set(other, value);
  }

  Value changeList(Value list) {
    const size_t place = _random.below(list.size());
    if (_random.oneIn(3)) return list.add(list[place]);
    if (_random.oneIn(8)) return Value::list();
    list.edit(place) = change(list[place]);
    return list;
  }

  const Asked _request;
  TestServer _server;
  Record& _player;
  RandomMessages _random;
  Lookalikes _known;
};

struct StandingTime {
  StandingTime() { Clock::setManual(true); }
  ~StandingTime() { Clock::setManual(false); }
};

KeptRequests::Effect cheat(const KeptRequest& request) {
  gAsked.push_back({request.operation, request.params});
  // Time stands still, so that what comes back with time doesn't look like a gain.
  const StandingTime standing;
  return CheatTrial(request).run(std::atoi(std::getenv("CHEATS")));
}

const bool kCheatsInEveryTest =
    std::getenv("CHEATS") && KeptRequests::tryAfterEachTest("Cheated", KeptRequests::kNone, cheat);

}  // namespace
