// Makes every request that the server knows, as a veteran who cheats and has read the server's code. The parameters
// nearly make sense. This tries more of them:
//   RANDOM_MESSAGES=100000 ./test --sanitize CheaterTest
#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>
#include <sstream>

#include "database/DataReader.h"
#include "server/core/Operations.h"
#include "tests/everything/CutRequests.h"
#include "tests/support/Debts.h"
#include "tests/support/RandomMessages.h"
#include "tests/support/WorldTest.h"

namespace {

// A parameter that an operation reads. `kind` is "integer", "text", "list", "map" or "record". `table` is the table of
// a "record", and "" for the other kinds.
struct ReadField {
  std::string kind, name, table;
};

std::vector<ReadField> findFieldsReadIn(const std::filesystem::path& folder) {
  static const std::regex reading(R"re(\.(integer|text|list|map|record)\((?:"(\w+)", )?"(\w+)"[,)])re");
  // Finds the names of parameters that are passed to another function, which reads them.
  static const std::regex passing(R"re("([a-z]\w*(Id|Uid))"\))re");
  std::vector<ReadField> fields = {{"record", "heroId", "HeroBase"}};
  for (const auto& file : std::filesystem::directory_iterator(folder)) {
    std::ifstream code(file.path());
    for (std::string line; file.is_regular_file() && std::getline(code, line);) {
      if (line.find("all.") != std::string::npos)
        for (std::sregex_iterator found(line.begin(), line.end(), reading), end; found != end; ++found)
          fields.push_back({(*found)[1], (*found)[3], (*found)[2]});
      else if (std::smatch found; line.find("d\")") != std::string::npos && std::regex_search(line, found, passing))
        fields.push_back({"text", found[1]});
    }
  }
  return fields;
}

class CheaterTest : public WorldTest {
 protected:
  struct Target {
    int operation;
    std::string folder;
    std::vector<Value> accepted;
  };

  // Finds all operations and the parameters that each folder reads. `kAllOperations` has the same order as the files.
  void readTheCode() {
    std::set<std::string> files;
    for (const auto& file : std::filesystem::recursive_directory_iterator(SOURCE_DIR "/server"))
      if (file.path().filename() != "Operations.cpp" && file.path().string().ends_with("Operations.cpp"))
        files.insert(file.path());
    const Operations* const* topic = kAllOperations;
    for (const std::filesystem::path file : files) {
      const std::string folder = file.parent_path();
      if (!_fields.contains(folder)) _fields[folder] = findFieldsReadIn(folder);
      for (const Operations::Entry& entry : (*topic++)->handlers) targets.push_back({entry.operation, folder});
    }
  }

  // Notes what the server's data holds, so that it can be sent: values under their own names, and keys, which are often
  // ids.
  void learn(const Value& tree, const std::string& name = {}) {
    for (const auto& [key, value] : tree.entries()) {
      if (_seenIds.insert(key).second) _ids.emplace_back(key);
      learn(value, key);
    }
    for (const Value& item : tree.items()) learn(item, name);
    if (name.empty()) return;
    std::vector<Value>& values = _valuesByName[name];
    if (values.size() < 50 && std::ranges::count(values, tree) == 0) values.push_back(tree);
  }

  Value makeUpParameters(const Target& target) {
    if (!target.accepted.empty() && random.oneIn(3))
      return random.oneIn(3) ? random.pick(target.accepted) : random.twist(random.pick(target.accepted));
    Value params = Value::map();
    for (const ReadField& field : _fields[target.folder])
      if (!params.has(field.name) || random.oneIn(2)) params.set(field.name, makeUp(field));
    return params;
  }

  void cheat(int requests) {
    readTheCode();
    learn(server.player(rid).getData());
    for (; requests > 0 && !HasFailure(); --requests) {
      Target& target = targets[random.below(targets.size())];
      const Value params = makeUpParameters(target);
      const auto [code, data] = server->ask(rid, target.operation, params);
      ASSERT_NE(code, GS_SERVER_ERROR) << "operation " << target.operation << " fails with " << writeJson(params);
      if (random.oneIn(1000)) server->shiftClock(kHour * static_cast<int64_t>(random.below(30)));
      if (code != GS_SUCCESS) continue;
      if (target.accepted.size() < 20) {
        target.accepted.push_back(params);
        learn(data);
      }
      ASSERT_EQ(findDebts(server.player(rid)), "")
          << "after operation " << target.operation << " with " << writeJson(params);
    }
  }

  const std::string rid = person("veteran").getId();
  RandomMessages random{3};
  std::vector<Target> targets;

 private:
  Value makeUp(const ReadField& field) {
    if (random.oneIn(30)) return random.value(2);
    if (field.kind == "record" && !field.table.empty()) return pickRecordId(field.table);
    if (field.kind == "list" || field.kind == "map") return makeUpCollection(field);
    if (field.kind == "text" && random.oneIn(4)) return pickOwn(random.oneIn(2) ? "bag.items" : "develop.heroes");
    for (const std::string& name : {field.name, std::string(field.name.ends_with("Uid") ? "uid" : "id")})
      if (const std::vector<Value>& seen = _valuesByName[name];
          !seen.empty() && !random.oneIn(3) && (name == field.name || field.kind == "text"))
        return random.pick(seen);
    return field.kind == "integer" ? Value(random.below(random.oneIn(4) ? 100 : 4)) : random.pick(_ids);
  }

  Value pickOwn(std::string_view path) {
    const Value owned = server.player(rid).get(path);
    return owned.entries()[random.below(owned.size())].key;
  }

  // Returns the id of a random record, preferably of one that the player has to do with.
  Value pickRecordId(const std::string& table) {
    const auto records = DataReader::getDataTable(table).entries();
    for (int tries = 4;; --tries)
      if (const std::string& id = records[random.below(records.size())].key; tries == 0 || _seenIds.contains(id))
        return id;
  }

  Value makeUpCollection(const ReadField& field) {
    Value collection = field.kind == "list" ? Value::list() : Value::map();
    // If a list or map of this name was seen before, such as a team, it is sent again, sometimes with a change.
    const std::vector<Value>& seen = _valuesByName[field.name];
    if (const Value known = seen.empty() ? Value() : random.pick(seen); known.getKind() == collection.getKind())
      return random.oneIn(3) ? random.twist(known) : known;
    for (size_t count = random.below(4); count > 0; --count) {
      const Value id = random.oneIn(3) ? random.pick(_ids) : pickOwn(random.oneIn(2) ? "bag.items" : "develop.heroes");
      if (collection.isList())
        collection.add(id);
      else if (random.oneIn(2))
        collection.set(id.asText(), random.oneIn(3) ? random.value(3) : Value(count));
      else
        collection.set(std::to_string(count), id);
    }
    return collection;
  }

  std::map<std::string, std::vector<ReadField>> _fields;
  std::map<std::string, std::vector<Value>> _valuesByName;
  std::set<std::string> _seenIds;
  std::vector<Value> _ids;
};

}  // namespace

TEST_F(CheaterTest, BreaksNothingAndOwesNothing) {
  cheat(RandomMessages::count(3000));
  if (std::getenv("RANDOM_MESSAGES")) {
    std::string refused;
    for (const Target& target : targets)
      if (target.accepted.empty()) refused += " " + std::to_string(target.operation);
    std::printf("Of %zu operations, the cheater never got past the checks of:%s\n", targets.size(), refused.c_str());
  }
}

TEST_F(CheaterTest, GetsNothingTwiceByCuttingTheLine) {
  CutRequests requests;
  cheat(400);
  EXPECT_GE(requests.expectEachHappensOnce(), 5) << "too few of the cheater's requests have changed the player's bag";
}
