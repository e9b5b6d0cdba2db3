#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "foundation/Json.h"
#include "server/core/OperationTable.h"
#include "server/core/Store.h"

class RecordTest : public testing::Test {
 protected:
  RecordTest() {
    record->set("teams", parseJson(R"([{"name":"a"},{"name":"b"}])"));
    record->takeChanges();
  }

  Store store{":memory:"};
  Ref<Record> record = store.findOrMake("player", "1");
};

TEST_F(RecordTest, APathLeadsThroughAListWhichIsToldAsAWhole) {
  record->set("teams.1.name", "c");
  record->set("teams.2.name", "d");
  EXPECT_EQ(record->get("teams.1.name").asText(), "c");
  EXPECT_EQ(writeJson(record->takeChanges()), R"({"d":{"player":{"teams":[{"name":"a"},{"name":"c"},{"name":"d"}]}}})");
  record->erase("teams.0");
  EXPECT_EQ(writeJson(record->takeChanges()), R"({"d":{"player":{"teams":[{"name":"c"},{"name":"d"}]}}})");
}

TEST_F(RecordTest, APlaceThatAListLacksChangesNothing) {
  for (const char* path : {"teams.3.name", "teams.first", "teams.-1"})
    EXPECT_THROW(record->set(path, 1), std::out_of_range) << path;
  EXPECT_EQ(record->get("teams").size(), 2u);
  EXPECT_TRUE(record->takeChanges().isNothing());
}

TEST_F(RecordTest, WhatWasReadStaysAsItWas) {
  const Value& byPath = record->get("teams.0.name");
  const Value& byKeys = (*record)["teams"][1]["name"];
  record->set("teams.0.name", "x");
  record->set("teams.1.name", "y");
  record->erase("teams");
  EXPECT_EQ(byPath.asText() + byKeys.asText(), "ab");
}

TEST_F(RecordTest, OnlyARecordThatNobodyHoldsOrAsksForLeavesMemory) {
  const WeakRef<Record> idle = store.findOrMake("club", "idle"), asked = store.findOrMake("club", "asked");
  idle->set("name", "Owls");
  store.save();
  const WeakRef<Record> unsaved = store.findOrMake("club", "unsaved");
  unsaved->set("name", "Larks");
  for (int second = 0; second < 60; ++second) {
    store.findOrMake("club", "asked");
    store.letIdleOnesGo();
  }
  EXPECT_TRUE(idle.empty());
  EXPECT_TRUE(asked && unsaved);
  EXPECT_EQ(store.find("player", "1"), record);
  EXPECT_EQ(store.find("club", "idle")->get("name"), "Owls");
}

TEST(OperationTableTest, ASecondHandlerForAnOperationIsRefused) {
  const Operations topic = Operations().on(1, [](Call&) { return Value(); });
  const Operations* const twice[] = {&topic, &topic, nullptr};
  EXPECT_THROW(OperationTable{twice}, std::logic_error);
}

TEST(StoredEventsTest, EachIsKeptChangedAndErasedByItselfAlsoInAnOlderFile) {
  const std::string path = std::filesystem::temp_directory_path() / ("events_" + std::to_string(getpid()) + ".db");
  Database(path).execute(
      "create table record (kind text, id text, key text, value text, primary key (kind, id, key)) without rowid;"
      R"(insert into record values ('player', '1', 'activities', '{"A":{"n":1},"B":{"n":2},"C":{"n":3}}');)");
  const auto changeAndReopen = [&](auto change) {
    {
      Store store(path);
      change(*store.find("player", "1"));
      store.save({});
    }
    Store store(path);
    constexpr std::string_view kKeys[] = {"activities", "level"};
    const Value glanced = store.glance("player", "1", kKeys), all = store.find("player", "1")->getData();
    EXPECT_EQ(glanced, all);
    return writeJson(all);
  };

  EXPECT_EQ(changeAndReopen([](Record& player) {
              player.add("activities.A.n", 4);
              player.erase("activities.B");
              player.set("activities.D.n", 6);
            }),
            R"({"activities":{"A":{"n":5},"C":{"n":3},"D":{"n":6}}})");
  EXPECT_EQ(changeAndReopen([](Record& player) {
              player.erase("activities");
              player.set("level", 2);
            }),
            R"({"level":2})");
  for (const char* ending : {"", "-wal", "-shm"}) std::filesystem::remove(path + ending);
}
