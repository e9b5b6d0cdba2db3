#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <fstream>

#include "database/DataReader.h"
#include "database/Database.h"
#include "tests/EveryTest.h"

using testing::ElementsAre;

namespace {

namespace fs = std::filesystem;

// Has a data folder of its own, packed by the same program as the game's.
class TablesTest : public testing::Test {
 protected:
  TablesTest() {
    fs::remove_all(folder);
    write("texts/en/item.csv", "Item_Potion,Red potion, strong\\nand sweet\nItem_Helmet,\"\"\"Iron\"\" helmet\"\n");
  }
  ~TablesTest() override {
    DataReader::setDBFilePath("");
    fs::remove_all(folder);
  }

  void write(const std::string& name, const std::string& content) {
    fs::create_directories((folder / "data" / name).parent_path());
    std::ofstream(folder / "data" / name) << content;
  }

  // Packs the tables. Returns the complaints, or "" if there are none. Then the tables can be read.
  std::string pack() {
    std::string database = (folder / "game.db").string();
    std::string command =
        std::string(BUILD_DIR "/bin/pack_data ") + (folder / "data").string() + " " + database + " 2>&1";
    std::string told;
    FILE* output = popen(command.c_str(), "r");
    char line[512];
    while (std::fgets(line, sizeof line, output)) told += line;
    pclose(output);
    if (told.empty()) DataReader::setDBFilePath(database);
    return told;
  }

  fs::path folder = fs::path(testing::TempDir()) / ("tables_test_" + std::to_string(getpid()));
};

}  // namespace

TEST_F(TablesTest, ATableIsReadAsItsFilesSay) {
  write("tables/Item.csv",
        "Id,Name,Price,Weight,IsSold,Rewards,Tags\n"
        "string,text,int,double,bool,array,ids:Item\n"
        "# potions\n"
        "102,Item_Potion,200,0.5,True,[{\"code\":\"IR_Gold\",\"amount\":3}],[102,103]\n"
        "103,Item_Helmet,,,true,,\n");
  write("tables/Item.event.csv", "Id,Price\nstring,int\nEvent_1,7\n");
  EXPECT_EQ(pack(), "data/tables/Item.csv:5: IsSold must be True or False, not \"true\"\n");
  write("tables/Item.csv",
        "Id,Name,Price,Weight,IsSold,Rewards,Tags\n"
        "string,text,int,double,bool,array,ids:Item\n"
        "102,Item_Potion,200,0.5,True,[{\"code\":\"IR_Gold\",\"amount\":3}],[102,103]\n"
        "103,Item_Helmet,,,False,,\n");
  ASSERT_EQ(pack(), "");

  const Value& potion = DataReader::getRecordById("Item", 102);
  EXPECT_EQ(potion["Rewards"][0]["code"].asText(), "IR_Gold");
  EXPECT_EQ(potion["Weight"].asNumber(), 0.5);
  EXPECT_TRUE(potion["IsSold"].isOn());
  EXPECT_EQ(&potion, &DataReader::getRecordById("Item", "102")) << "both ids must lead to the same record";
  EXPECT_TRUE(DataReader::getDataByNameIdAndKey("Item", 103, "Price").isNothing());
  EXPECT_EQ(DataReader::getDataByNameIdAndKey("Item", "Event_1", "Price").asInt(), 7);
  EXPECT_THAT(DataReader::getKeysOfTable("Item"), ElementsAre("102", "103", "Event_1"));
  EXPECT_EQ(DataReader::getDataTable("Item").size(), 3u);
  EXPECT_EQ(DataReader::getDataByNameIdAndKey("Text_EN", "Item_Potion", "Text").asText(),
            "Red potion, strong\nand sweet");
  EXPECT_EQ(DataReader::getDataByNameIdAndKey("Text_EN", "Item_Helmet", "Text").asText(), "\"Iron\" helmet");

  EXPECT_THAT(DataReader::getIdsByIdConditionStr("Item", "Price > ?", {10}), ElementsAre("102"));
  EXPECT_EQ(DataReader::getRecordsByConditionStr("Item", "Price = 7 or Price = ?", {"200"}).size(), 2u);
  EXPECT_EQ(DataReader::getRecordsByConditionStr("Item", "Id = ?", {"' or 1=1 --"}).size(), 0u);
}

TEST_F(TablesTest, TheServersFilesNameTheirTexts) {
  write("server/town.json", "{\"names\": [\"@Item_Helmet\"],\n \"slogan\": \"@Item_Potoin\"}");
  EXPECT_EQ(pack(), "data/server/town.json:2: no text \"Item_Potoin\"; did you mean \"Item_Potion\"?\n");
  write("server/town.json", "{\"names\": [\"@Item_Helmet\"]}");
  ASSERT_EQ(pack(), "");
  EXPECT_EQ(DataReader::getDataByNameIdAndKey("DataFile", "server/town", "Content")["names"][0].asText(),
            "\"Iron\" helmet");
}

TEST_F(TablesTest, AMissingRecordIsNothingAMissingTableAnError) {
  write("tables/Item.csv", "Id,Price\nstring,int\n1,5\n");
  ASSERT_EQ(pack(), "");
  EXPECT_TRUE(DataReader::getRecordById("Item", "Id").isNothing());
  EXPECT_TRUE(DataReader::getRecordById("Item", Value()).isNothing());
  EXPECT_TRUE(DataReader::getDataByNameIdAndKey("Item", 9, "Price").isNothing());
  EXPECT_FALSE(DataReader::getRecordById("Item", 1).has("Weight"));
  expectError("the table \"Item\" has no column \"Cost\"");
  auto messageOf = [](const Callback<void()>& function) {
    try {
      function();
    } catch (const std::exception& error) {
      return std::string(error.what());
    }
    return std::string();
  };
  EXPECT_EQ(messageOf([] { DataReader::requireRecordById("Item", 9); }),
            "[DataReader] No record: (table=\"Item\", id=\"9\")");
  EXPECT_EQ(messageOf([] { DataReader::requireDataByNameIdAndKey("Item", 1, "Cost"); }),
            "[DataReader] No record field: (table=\"Item\", id=\"1\", key=\"Cost\")");
  EXPECT_EQ(messageOf([] { DataReader::getRecordById("Itme", 9); }), "no such db table:Itme");
}

TEST_F(TablesTest, ReadsPackedTables) {
  std::string file = (folder / "packed.db").string();
  Database database(file);
  database.execute(
      "create table Hero (Id text, FenlockData text);"
      "insert into Hero values ('Id', 'Name#@#Skills'), ('DataType', 'string#@#array'), ('H001', 'Ann#@#[3,4]')");
  DataReader::setDBFilePath(file);
  const Value& hero = DataReader::getRecordById("Hero", "H001");
  EXPECT_EQ(hero["Skills"][1].asInt(), 4);
  EXPECT_EQ(hero.entries().back().key, "Id");
  EXPECT_EQ(hero["Id"].asText(), "H001");
}

struct ComplaintCase {
  const char* name;
  const char* file;
  const char* content;
  const char* complaint;
};

class ComplaintTest : public TablesTest, public testing::WithParamInterface<ComplaintCase> {};

TEST_P(ComplaintTest, NamesFileLineAndAWayOut) {
  write(GetParam().file, GetParam().content);
  EXPECT_EQ(pack(), GetParam().complaint);
}

INSTANTIATE_TEST_SUITE_P(
    Data, ComplaintTest,
    testing::Values(ComplaintCase{"UnknownText", "tables/Shop.csv", "Id,Name\nint,text\n\n1,Item_Potin\n",
                                  "data/tables/Shop.csv:4: no text \"Item_Potin\"; did you mean \"Item_Potion\"?\n"},
                    ComplaintCase{"UnknownRecord", "tables/Shop.csv", "Id,Next\nint,id:Shop\n1,2\n2,500\n",
                                  "data/tables/Shop.csv:4: no Shop \"500\"\n"},
                    ComplaintCase{"UnknownType", "tables/Shop.csv", "Id,Price\nint,integer\n",
                                  "data/tables/Shop.csv:2: column \"Price\" has the unknown type \"integer\"\n"},
                    ComplaintCase{"SameIdTwice", "tables/Shop.csv", "Id\nint\n1\n1\n",
                                  "data/tables/Shop.csv:4: \"1\" is there already, in data/tables/Shop.csv:3\n"},
                    ComplaintCase{"CellTooMany", "tables/Shop.csv", "Id,Price\nint,int\n1,1,000\n",
                                  "data/tables/Shop.csv:3: 3 cells for 2 columns; put cells with commas in quotes\n"},
                    ComplaintCase{"BrokenJson", "server/10001.json", "{\n\"a\" 1}",
                                  "data/server/10001.json:2: expected ':'\n"}),
    [](const auto& info) { return std::string(info.param.name); });
